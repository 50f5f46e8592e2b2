using Pimm.Core.Events;
using Pimm.Engine.Input;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.LineUp;

/// <summary>
/// The last stop before every battle: the player's heroes take their places, opposite those they will meet. The way on from here is
/// in TeamToPrepareScript.Battle.cs.
/// </summary>
/// <remarks>
/// A line-up has nine places, three for each group. Group 0 stands in front: the player's row 2, the opponent's row 0. Whoever is alone
/// in a row has its middle place, two have the outer ones.
/// </remarks>
public sealed partial class TeamToPrepareScript : Component
{
    private const int Groups = 3;

    /// <summary>More of them would lie over the jobs beside them, so they get smaller.</summary>
    private const int FullSizeRewards = 8;

    private const int Fight = 781, ReadyToFight = 783, LineUpTitle = 1517, Save = 1527;

    /// <summary>"{0} more can come along".</summary>
    private const int MoreCanCome = 94103;

    /// <summary>"{0}: {1}", and what stands in front of a boss's name.</summary>
    private const int NameAndMore = 97900, Boss = 90209;

    private const float UntilListStands = 0.1f;

    /// <summary>From one of the opponent's rows to the next, in units: with three of them and with two.</summary>
    private const float RowDistance = 158, FewRowsDistance = 196;
    private const float AloneScale = 1.6f;

    /// <summary>From the river to the middle of the player's side. Where nobody is seen beyond it, the river lies farther to the right.</summary>
    private const float SideDistance = 310, DefenceDistance = 400, LineOfDefence = 324;

    /// <summary>How high over the bridge stands that more can come along: above the sign between both sides, or in its place.</summary>
    private const float OverSign = 150, OverBridge = -20;

    /// <summary>Both strengths side by side, in units, and the least part that one of them takes.</summary>
    private const float StrengthWidth = 360, LeastShare = 0.36f;

    public ZqGridScript? mGrid;
    public UITabList? mCampTap;

    /// <summary>From the back to the front.</summary>
    public List<TeamRowScript> mWeRow = [];

    /// <summary>From the front to the back.</summary>
    public List<TeamRowScript> mEnemyRow = [];

    public SceneObject? mNoHeroObj;
    public Label? mLabelWeFightValue;

    /// <summary>Says that there are places left, and heroes for them.</summary>
    public Label? mLabelMore;
    public Label? mLabelEnemyFightValue;

    /// <summary>Beside the opponent's, each as wide as that side is strong.</summary>
    public Sprite? mOwnShare;
    public Label? mLabelLevelName;
    public Template? mRoleInUIPrefab;

    /// <summary>Lights up the row under a figure that is being carried.</summary>
    public Widget? mEffect;

    public SceneObject? mVSObj;
    public SceneObject? EnemyFightIconObj;
    public SceneObject? mRewardRoot;
    public Widget? mRewardGrid;
    public Template? mBagItemPrefab;
    public Label? mLabelSave;
    public Label? mTitle;
    public SceneObject? mBattleBtnObj;

    /// <summary>Points at somebody who can still come along, until the next touch.</summary>
    public SceneObject? mFinger;
    public Sprite? mSaveIcon;

    /// <summary>The river between both sides, and all that stands beside it.</summary>
    public SceneObject? mLine;
    public SceneObject? mOwnRows;

    /// <summary>The ground under all of them, a piece of the area where they will fight.</summary>
    public SceneObject? mGround;

    private readonly List<TankItemInfo> mTankItemInfos = [];
    private readonly List<TankItemInfo> mFilterTankItemInfos = [];
    private readonly List<TankItemInfo> _enemies = [];
    private int _theirStrength;
    private (SceneObject? Cell, double Time) _clicked;
    private int mRolePosType = -1;
    private int mPVELevelID;
    private enSaveCommanderType mSaveCommanderType;
    private ArenaTeamInfo mData = new();
    private string mLockRace = "";

    /// <summary>False while a lesson wants the figures to stay.</summary>
    [NotAValue]
    public bool mIsSceneRoleClick { get; set; } = true;

    /// <summary>The heroes who defend in the arena are being chosen.</summary>
    public bool IsDefence => mSaveCommanderType == enSaveCommanderType.enSaveCommanderType_Arena;

    private static void TellGuide()
    {
        GuideManager.GuideStepFinish(enGuide.GuideBattle1, 1);
        GuideManager.GuideStepFinish(enGuide.GuideBattle2, 3);
    }

    /// <summary>No battle follows where no level is named: the line-up is only kept.</summary>
    private bool IsFight => mPVELevelID != 0;

    private bool IsForeign => mSaveCommanderType >= enSaveCommanderType.enSaveCommanderType_baseCircleArray;

    private IEnumerable<RoleInUIScript> Figures =>
        mWeRow.SelectMany(row => row.GetElementList()).Select(element => element.Get<RoleInUIScript>()).OfType<RoleInUIScript>();

    /// <summary>How many places are left for heroes whom the player has. Foreign lands don't let all of them in.</summary>
    private int StillToCome => Math.Min(KnownNumbers.LineUpHeroes, mTankItemInfos.DistinctBy(hero => hero.mTankID).Count()) - Figures.Count();

    /// <param name="iPVELevelID">Below 0 for the arena; 0 only keeps the line-up.</param>
    /// <param name="data">The opponent in the arena.</param>
    /// <param name="lockRace">The peoples that a foreign land lets in, with '#' between them.</param>
    public void Open(int iPVELevelID, enSaveCommanderType saveCommanderType, ArenaTeamInfo? data, string lockRace)
    {
        (mPVELevelID, mSaveCommanderType, mData, mLockRace) = (iPVELevelID, saveCommanderType, data ?? new(), lockRace);
        mVSObj.IfExists()?.Active = IsFight;
        EnemyFightIconObj.IfExists()?.Active = IsFight;
        Say(mLabelSave, IsFight ? Fight : Save);
        mSaveIcon.IfExists()?.Image = IsFight ? "battle" : "check";
        Say(mTitle, IsFight ? ReadyToFight : LineUpTitle);
        mLine.IfExists()?.LocalPosition = new Vector3(IsFight ? 0 : LineOfDefence, 0, 0);
        mLabelMore.IfExists()?.Object.LocalPosition = new Vector3(0, IsFight ? OverSign : OverBridge, 0);
        mOwnShare.IfExists()?.Image = IsFight ? "side_blue" : "badge_blue";
        if (mOwnRows.Exists())
        {
            mOwnRows.LocalPosition = mOwnRows.LocalPosition with { X = IsFight ? -SideDistance : -DefenceDistance };
        }

        ShowRewards();

        mTankItemInfos.Clear();
        mTankItemInfos.AddRange(Own.Heroes?.GetTankItemInfoList(-1, -1).Where(hero => hero.mIsGet && IsLetIn(hero)) ?? []);
        EmptyRows(mWeRow);
        EmptyRows(mEnemyRow);
        ShowOpponent();
        PlaceSaved();
        if (mCampTap.Exists())
        {
            mCampTap.SetTabList(Enumerable.Range(0, mCampTap.mListItem.Length));
            mCampTap.SetDisplay(mRolePosType + 1, OnRoleTabStateChange);
        }
        else
        {
            ShowList();
        }

        ShowStrength();
        After(UntilListStands, TellGuide);
    }

    /// <summary>Where a cell of the list stands, for lessons that point at it.</summary>
    public Vector3 GetPrepareHeroItemPos(int index) => mGrid.IfExists()?.GetData(index)?.Object.Position ?? Vector3.Zero;

    /// <summary>Which cell of the list shows a hero; 0 if none does. Whom the chosen job leaves out is shown again, with all others.</summary>
    public int IndexOf(int tank)
    {
        if (!mFilterTankItemInfos.Exists(hero => hero.mTankID == tank))
        {
            ShowAllJobs();
        }

        return Math.Max(mFilterTankItemInfos.FindIndex(hero => hero.mTankID == tank), 0);
    }

    private void ShowAllJobs()
    {
        if (mRolePosType != -1)
        {
            mRolePosType = -1;
            mCampTap.IfExists()?.SetDisplay(0, OnRoleTabStateChange);
        }
    }

    public bool IsChosen(int tank) => Figures.Any(figure => figure.TankInfo?.mTankID == tank);

    /// <summary>Where a hero stands in the rear row.</summary>
    public Vector3 GetRemoteGuideRolePos(int iRoleID) =>
        mWeRow is [var rear, ..] && rear.GetElementList().Find(element => element.Get<RoleInUIScript>()?.TankInfo?.mTankID == iRoleID) is { } figure
            ? figure.Position
            : Vector3.Zero;

    public Vector3 GetFrontRowPos() => mWeRow is [.., var front] ? front.Object.Position : Vector3.Zero;

    public void OnTotalRestraintInfoClick() => Pimm_TotalRestraintInfoSgl.GetInstance().Open();

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_PIMM_ROLE_ARMY_SAVE, (_, args) =>
        {
            // Another one can still be on its way when this screen opens.
            if (args is enSaveCommanderType saved && saved == mSaveCommanderType)
            {
                HandleRoleArmySaveEvent();
            }
        });
        this.Listen(message =>
        {
            if (message.iCmd == GAMECMD.CMD_SAVE_COMMANDER_TANK && message.scSaveCommanderTank is not { iResult: 0 })
            {
                HandleRefusal();
            }
        });
        mCampTap.IfExists()?.onTabDelegate = static _ => TellOfMove();
        if (mGrid.Exists())
        {
            mGrid.onSetCell += HandleSetCell;
            mGrid.onCellClick += HandleCellClick;
        }
    }

    protected override void EachFrame()
    {
        if (Pointer.WasPressed)
        {
            mFinger.IfExists()?.Active = false;
        }
    }

    private static void Say(Label? label, int text) => label.IfExists()?.Text = LocManager.GetInstance().GetText(text);

    private static void EmptyRows(List<TeamRowScript> rows)
    {
        foreach (var row in rows)
        {
            while (row.GetElementList().Count > 0)
            {
                row.RemoveElement(0);
            }
        }
    }

    private bool IsLetIn(TankItemInfo hero) =>
        !IsForeign || mLockRace.Length == 0
        || Cells.Ints(mLockRace).Contains(TankFactory.GetInstance().GetTankItem(hero.mTankID)?.mRaceType ?? 0);

    private void ShowRewards()
    {
        var isStage = mSaveCommanderType == enSaveCommanderType.enSaveCommanderType_Normal;
        var rewards = isStage && PVEFactory.GetInstance().PvELevelItem(mPVELevelID) is { } level ? StageRewards.OfNextWin(level) : [];
        mRewardRoot.IfExists()?.Active = rewards.Count > 0;
        StageRewards.Show(rewards, mBagItemPrefab, mRewardGrid, rewards.Count > FullSizeRewards ? 0.5f : 0.6f);
    }

    /// <summary>The line-up of the last time. Who has none yet begins with the best heroes.</summary>
    private void PlaceSaved()
    {
        var saved = Own.Heroes?.GetFightArmyInfoList(SavedAs()) ?? [];
        if (GuideManager.IsRunning(enGuide.GuideBattle2) && !saved.Exists(static hero => hero.mTankID == GuideHeroes.Countess))
        {
            // The lesson leaves the front to the hero whom the player is about to choose.
            foreach (var hero in saved.Where(static hero => hero.mTankID is GuideHeroes.Boulder or GuideHeroes.Comet))
            {
                AddFigure(mWeRow[hero.mTankID == GuideHeroes.Boulder ? 1 : 0], hero);
            }
        }
        else
        {
            for (var place = 0; place < saved.Count && place < KnownNumbers.LineUpPlaces; place++)
            {
                if (saved[place].mTankID > 0 && IsLetIn(saved[place]))
                {
                    AddFigure(mWeRow[Groups - 1 - place / Groups], saved[place]);
                }
            }
        }

        // Who is about to learn how to choose begins with nobody.
        if (mSaveCommanderType != enSaveCommanderType.enSaveCommanderType_Arena && !Figures.Any() && !GuideManager.IsRunning(enGuide.GuideBattle1, 1))
        {
            var best = mTankItemInfos.OrderByDescending(TankSystem.ValueOf)
                .DistinctBy(hero => hero.mTankID);
            foreach (var hero in best.Take(KnownNumbers.LineUpHeroes))
            {
                // Who can take a hit goes in front, who heals stays behind.
                var wanted = mWeRow[Math.Clamp(Groups - 1 - hero.iHeroPos / 2, 0, Groups - 1)];
                AddFigure(wanted.bCheckCapacity() ? wanted : FreeRow(), hero);
            }
        }
    }

    /// <summary>Who has never defended anything begins the lesson with those who attack.</summary>
    private enSaveCommanderType SavedAs()
    {
        if (!IsDefence || !GuideManager.IsRunning(enGuide.GuideArena, 4))
        {
            return mSaveCommanderType;
        }

        GuideManager.GuideStepFinish(enGuide.GuideArena, 4);
        return enSaveCommanderType.enSaveCommanderType_Normal;
    }

    /// <summary>The rear fills up first.</summary>
    private TeamRowScript? FreeRow() => mWeRow.Find(row => row.bCheckCapacity());

    private void ShowOpponent()
    {
        _enemies.Clear();
        var level = PVEFactory.GetInstance().PvELevelItem(mPVELevelID < 1 ? KnownNumbers.ArenaLevel : mPVELevelID);
        if (mGround.Exists())
        {
            mGround.DestroyChildren();
            Templates.Create($"Meeting{Math.Max(level?.mMapStyle ?? 1, 1)}", mGround);
        }

        if (!IsFight)
        {
            return;
        }

        if (mPVELevelID < 0)
        {
            var team = FacingTeam();
            for (var place = 0; place < team.Count; place++)
            {
                AddEnemy(place, team[place], 0);
            }

            ShowTheirStrength(GameTool.CalculateTotleFightValue(team.Where(hero => hero.mTankID > 0)));
            mLabelLevelName.IfExists()?.Text = mData.name;
        }
        else if (level is not null)
        {
            var robot = PVEFactory.GetInstance().PveRobotItem(level.mRobotID);
            var enemies = HeroCells.EnemiesOf(level.mID);
            var value = 0;
            for (var place = 0; place < enemies.Count && place < KnownNumbers.LineUpPlaces; place++)
            {
                if (enemies[place] is { } enemy)
                {
                    value += GameTool.RobotFightValue(enemy);
                    AddEnemy(place, enemy, LightOf(robot, enemy.mTankID));
                }
            }

            ShowTheirStrength(level.Kind == enPVEType.emPVETeamBoss ? level.mLevelFightValue : value);
            NameLevel(level, robot);
        }

        SpreadEnemies();
    }

    /// <summary>Where only some of their rows are taken, these share the room. Whoever is alone stands in the middle and is seen larger.</summary>
    private void SpreadEnemies()
    {
        var taken = mEnemyRow.FindAll(static row => row.GetElementList().Count > 0);
        var (distance, scale) = (taken.Count == Groups ? RowDistance : FewRowsDistance, _enemies.Count == 1 ? AloneScale : 1);
        for (var i = 0; i < taken.Count; i++)
        {
            var up = _enemies.Count == 1 ? taken[i].GetElementList()[0].LocalPosition.Y * scale : 0;
            taken[i].Object.LocalPosition = new Vector3((i - (taken.Count - 1) / 2f) * distance, -up, 0);
            taken[i].Object.LocalScale = new Vector3(scale);
        }
    }

    private void ShowTheirStrength(int value)
    {
        _theirStrength = value;
        mLabelEnemyFightValue.IfExists()?.Text = GameTool.Grouped(value);
    }

    /// <summary>A player's team seen from its front: those who stand nearest to their own opponents come first.</summary>
    private List<TankItemInfo> FacingTeam()
    {
        var team = mData.tankList.ToList();
        if (team.Count == KnownNumbers.LineUpPlaces && PVEFactory.GetInstance().PveRobotItem(mData.mUUID.ToLowerInvariant()) is null)
        {
            for (var i = 0; i < Groups; i++)
            {
                (team[i], team[i + 2 * Groups]) = (team[i + 2 * Groups], team[i]);
            }
        }

        return team;
    }

    private void NameLevel(Rows.PvELevelItem level, Rows.PvERobotItem? robot)
    {
        var texts = LocManager.GetInstance();
        // In stages of clans, and against bosses of foreign lands, the opponent is one with a name.
        if (level.Kind is not (enPVEType.emPVETeamBoss or enPVEType.emPVEExoticBoss))
        {
            mLabelLevelName.IfExists()?.Text = PVEFactory.TitleOf(level.mAreaId, PVEFactory.GetInstance().GetAreaIndex(level.mID));
        }
        else if ((TankFactory.GetInstance().GetTankSkinItemByID(robot?.mSkin ?? 0)?.mNameLocID
            // On a foreign shore it is the first of those who stand there.
            ?? TankFactory.GetInstance().GetTankItem(robot?.mID ?? _enemies.FirstOrDefault()?.mTankID ?? 0)?.mNameLocID) is { } name)
        {
            mLabelLevelName.IfExists()?.Text = texts.Format(NameAndMore, texts.GetText(Boss), texts.GetText(name));
        }
    }

    /// <summary>The level of the creature that an opponent's hero brings.</summary>
    private static int LightOf(Rows.PvERobotItem? robot, int tank) =>
        Cells.Ints(robot?.mPimmLight ?? "").Chunk(2).FirstOrDefault(pair => pair.Length == 2 && pair[0] == tank) is [_, var level] ? level : 0;

    private void AddEnemy(int place, TankItemInfo enemy, int light)
    {
        if (enemy.mTankID > 0 && mEnemyRow.ElementAtOrDefault(place / Groups) is { } row && MakeFigure(row, enemy, light) is { } figure)
        {
            row.SetTeamRowPos(place % Groups, figure.Object);
            _enemies.Add(enemy);
        }
    }

    private bool AddFigure(TeamRowScript? row, TankItemInfo hero)
    {
        if (row is null || !row.bCheckCapacity() || MakeFigure(row, hero, 0) is not { } figure)
        {
            return false;
        }

        figure.Moved = HandleDragCallBack;
        figure.ShowMatchup(Matchup.Against(hero, _enemies));
        return row.addRole(figure.Object);
    }

    private RoleInUIScript? MakeFigure(TeamRowScript row, TankItemInfo hero, int light)
    {
        var figure = mRoleInUIPrefab?.Create(row.Object)?.Get<RoleInUIScript>();
        if (figure is not null)
        {
            figure.mIsFriend = row.bIsFriend;
            figure.Clicked = HandleSceneRoleClickCallBack;
            figure.SetDisplay(hero, light);
        }

        return figure;
    }

    private void OnRoleTabStateChange(int iIndex, UITabListItem tabItem, bool bSelected, int iSelectIndex)
    {
        tabItem.mSprite.IfExists()?.Image = bSelected ? "btn_class_filter_on" : "btn_class_filter";
        if (bSelected)
        {
            mRolePosType = iIndex - 1;
            ShowList();
        }
    }

    /// <summary>Says what "Add heroes" means, as the lessons do, to whoever doesn't read.</summary>
    private void PointAtNextHero()
    {
        if (StillToCome <= 0)
        {
            // Whoever is quick has filled the last place meanwhile.
            return;
        }

        mFinger.IfExists()?.Active = true;
        mFinger.IfExists()?.JumpTo(GetPrepareHeroItemPos(mFilterTankItemInfos.FindIndex(hero => !IsChosen(hero.mTankID))));
    }

    private void ShowList()
    {
        mFilterTankItemInfos.Clear();
        mFilterTankItemInfos.AddRange(mTankItemInfos.Where(hero => mRolePosType == -1 || hero.iHeroPos == mRolePosType));
        mNoHeroObj.IfExists()?.Active = mFilterTankItemInfos.Count == 0;
        mGrid.IfExists()?.SetCount(mFilterTankItemInfos.Count, bResetMode: true);
    }

    private void HandleSetCell(ZqBaseCellScript cell)
    {
        if (cell is PrepareHeroItemScript item && mFilterTankItemInfos.ElementAtOrDefault(cell.Index) is { } hero)
        {
            item.SetDisPlay(hero, -1, true);
            MarkCell(item, hero);
        }
    }

    /// <summary>A hero fights once: whoever is like one in the line-up has to wait.</summary>
    private void MarkCell(PrepareHeroItemScript cell, TankItemInfo hero)
    {
        var isIn = Figures.Any(figure => figure.TankInfo?.mTankUUID == hero.mTankUUID);
        cell.SetSelectState(isIn);
        cell.SetLock(!isIn && Figures.Any(figure => figure.TankInfo?.mTankID == hero.mTankID), spends: false);
    }

    private void MarkCells()
    {
        foreach (var cell in mGrid.IfExists()?.GetListData().OfType<PrepareHeroItemScript>() ?? [])
        {
            if (cell.GetTankItemInfo() is { } hero)
            {
                MarkCell(cell, hero);
            }
        }
    }

    /// <summary>Whoever clicks twice on everything would send each hero away again with the second click.</summary>
    private void HandleCellClick(int row, int col, SceneObject obj)
    {
        if (obj.Get<PrepareHeroItemScript>() is { } cell && cell.GetTankItemInfo() is { } hero
            && (obj != _clicked.Cell || Clock.RealNow - _clicked.Time > Gestures.DoubleTapSeconds))
        {
            Choose(cell, hero);
            _clicked = (obj, Clock.RealNow);
        }
    }

    private void Choose(PrepareHeroItemScript cell, TankItemInfo hero)
    {
        if (cell.GetLock())
        {
            Feedback.Warn(PrepareHeroItemScript.SameHero);
        }
        else if (cell.GetSelectState())
        {
            TakeOut(Figures.First(figure => figure.TankInfo?.mTankUUID == hero.mTankUUID));
        }
        else if (Figures.Count() < KnownNumbers.LineUpHeroes && AddFigure(FreeRow(), hero))
        {
            MarkCells();
            ShowStrength();
            GuideManager.GuideStepFinish(enGuide.GuideBattle1, 3);
            GuideManager.GuideStepFinish(enGuide.GuideBattle1, 2);
            GuideManager.GuideStepFinish(enGuide.GuideBattle2, 4);
        }
    }

    private void TakeOut(RoleInUIScript figure)
    {
        if (figure.Object.Parent.IfExists()?.Get<TeamRowScript>() is { } row)
        {
            row.RemoveElement(row.GetElementList().IndexOf(figure.Object));
            MarkCells();
            ShowStrength();
            TellOfMove();
        }
    }

    private static void TellOfMove()
    {
        foreach (var told in GuideManager.GetInstance().HeroesMoved)
        {
            told();
        }
    }

    private void HandleSceneRoleClickCallBack(TankItemInfo hero, TeamRowScript? row, RoleInUIScript figure)
    {
        if (!mIsSceneRoleClick)
        {
            return;
        }

        if (row is { bIsFriend: true })
        {
            TakeOut(figure);
        }
        else
        {
            HeroCells.Explain(hero, figure.Object.Position, figure.Object);
        }
    }

    private void HandleDragCallBack(TeamRowScript? row, bool isEnd)
    {
        MarkPlaces();
        if (!mEffect.Exists())
        {
            return;
        }

        mEffect.Object.Active = !isEnd && row is not null;
        if (row is not null && mEffect.Object.Parent != row.Object)
        {
            mEffect.Object.SetParent(row.Object, keepWorld: false);
            mEffect.Object.LocalPosition = Vector3.Zero;
        }
    }

    /// <summary>Once all are chosen, a place is free only for whoever is being carried, out of another row.</summary>
    private void MarkPlaces()
    {
        var isFull = Figures.Count() >= KnownNumbers.LineUpHeroes;
        var carried = Figures.FirstOrDefault(static figure => figure.IsDragged);
        mWeRow.ForEach(row => row.SetOpen(!isFull || (carried is not null && carried.Object.Parent != row.Object)));
    }

    private void ShowStrength()
    {
        MarkPlaces();
        List<TankItemInfo> chosen = [.. Figures.Select(figure => figure.TankInfo).OfType<TankItemInfo>()];
        var strength = chosen.Sum(TankSystem.ValueOf);
        mLabelWeFightValue.IfExists()?.Text = GameTool.Grouped(strength);
        if (IsFight)
        {
            // Each number needs its room.
            var share = Math.Clamp(strength / Math.Max((float)strength + _theirStrength, 1), LeastShare, 1 - LeastShare);
            mOwnShare.IfExists()?.Width = share * StrengthWidth;
            EnemyFightIconObj.IfExists()?.Get<Widget>()?.Width = (1 - share) * StrengthWidth;
        }

        // A lesson has its own idea of who comes along.
        var more = StillToCome;
        mLabelMore.IfExists()?.Text = more > 0 && GuideManager.GetInstance().IsIdle ? LocManager.GetInstance().Format(MoreCanCome, more) : "";
    }
}

[Screen("TeamToPrepare", enFuncName.enFuncName_TeamToPrepare, hidesBottom: true)]
public sealed class TeamToPrepareSgl : ScreenSgl<TeamToPrepareSgl, TeamToPrepareScript>
{
    /// <summary>Says that a line-up needs at least one hero.</summary>
    internal const int NobodyChosen = 365;

    private const int OpensAtLevel = 2335;

    private TeamToPrepareScript? Script => mPrefaObj.IfExists()?.Get<TeamToPrepareScript>();

    /// <summary>Shows the line-up for a battle, or says which level the player needs for it.</summary>
    /// <inheritdoc cref="TeamToPrepareScript.Open"/>
    public void Open(
        int iLevel,
        enSaveCommanderType saveCommanderType = enSaveCommanderType.enSaveCommanderType_Normal,
        ArenaTeamInfo? data = null,
        string lockRace = "")
    {
        if (PVEFactory.GetInstance().PvELevelItem(iLevel) is { mOpenLevel: var needed }
            && Own.Info is { mPlayerLevel: > 0 and var level } && level < needed)
        {
            Feedback.Warn(LocManager.GetInstance().Format(OpensAtLevel, needed));
            return;
        }

        ShowOnTop()?.Open(iLevel, saveCommanderType, data, lockRace);
    }

    public Vector3 GetPrepareHeroItemPos(int index) => Script.IfExists()?.GetPrepareHeroItemPos(index) ?? Vector3.Zero;

    /// <inheritdoc cref="TeamToPrepareScript.IndexOf"/>
    public int IndexOf(int tank) => Script.IfExists()?.IndexOf(tank) ?? 0;

    /// <inheritdoc cref="TeamToPrepareScript.IsDefence"/>
    public bool IsDefence => Script.IfExists()?.IsDefence == true;

    public bool IsChosen(int tank) => Script.IfExists()?.IsChosen(tank) == true;

    public Vector3 GetRemoteGuideRolePos(int iRoleID) => Script.IfExists()?.GetRemoteGuideRolePos(iRoleID) ?? Vector3.Zero;

    public Vector3 GetFrontRowPos() => Script.IfExists()?.GetFrontRowPos() ?? Vector3.Zero;

    public Vector3 GetBattleBtnPos() => Script.IfExists()?.mBattleBtnObj.IfExists()?.Position ?? Vector3.Zero;

    public void SetSecneRoleClick(bool value) => Script.IfExists()?.mIsSceneRoleClick = value;
}
