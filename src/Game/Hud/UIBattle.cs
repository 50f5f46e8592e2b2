using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Startup;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>
/// The player's controls in a battle. The other parts of this class: what the room says, the player's ways out and the
/// lesson, and the end.
/// </summary>
public sealed partial class UIBattle : ZqSingleton<UIBattle>, IBattleScreen, IReconnects
{
    private const float SecondsBeforeStart = 0.1f;
    private const float PlateScale = 0.7f;

    /// <summary>The plate over a tank, and where all plates stand.</summary>
    public Template? mHeadName;
    public SceneObject? mRoot;

    /// <summary>What players say.</summary>
    public UIEmojiChatItem? mEmojiChatItem;

    /// <summary>Offers to get a lost connection back.</summary>
    public SceneObject? mReLoginObj;

    /// <summary>Gives a level up.</summary>
    public SceneObject? mExitPvEBtnObj;

    /// <summary>Goes with the end of the battle.</summary>
    public SceneObject? mTopRightPanel;

    /// <summary>Has a level played by itself, or no longer, and says that it is so.</summary>
    public SceneObject? mDelegateBtnObj;
    public SceneObject? mDelegateBtnOffObj;
    public SceneObject? mDelegateObj;

    public SceneObject? mBattleBossDemage;

    /// <summary>Tells that a side is about to win.</summary>
    public LastSeconds? mLastSeconds;

    /// <summary>What players can say to each other. Robots don't listen.</summary>
    public SceneObject? mTalkObj;

    /// <summary>Who is best, where everybody fights for himself. What can be said stands there, too.</summary>
    public Template? mRankPanel;

    /// <summary>The hand of cards, where the battle deals some.</summary>
    public SceneObject? mCardDeck;

    /// <summary>What works on the player's hero, where he has only one.</summary>
    public SceneObject? mBuffsObj;

    /// <summary>Points at the ball, or at the boss.</summary>
    public BattleEnemyArrowScript? mFarArrow;

    /// <summary>How many look on; there while somebody does. A ranking says it itself.</summary>
    public SceneObject? mWatchersObj;
    public Label? mWatchersLabel;

    /// <summary>Nothing stands in it for long.</summary>
    public Widget? mFree;

    private UITime? _clock;
    private bool _hasRanking;

    public UITime? mTime => _clock.IfExists() ?? (_clock = Object.GetBelow<UITime>(hidden: true));

    [NotAValue]
    public (Vector2 Low, Vector2 High) FreeOfPanels =>
        mFree.Exists() ? (ShareAt(mFree.Corner), ShareAt(mFree.Corner + mFree.Extent)) : (Vector2.Zero, Vector2.One);

    /// <summary>Cards play themselves.</summary>
    [NotAValue]
    public bool bIsDelegate { get; private set; }

    /// <summary>Screens that fill the window hide the controls below them.</summary>
    public void SetmBattleRoot(bool isShow)
    {
        if (Object.Child("Panel") is { } still && Object.Child("Panel_Dy") is { } moving)
        {
            (still.Active, moving.Active) = (isShow, isShow);
        }
    }

    public INamePlate? CreateHeadName(string strName, RoomSide iSide, TankActor tankActor)
    {
        if (tankActor.mNPCType == (int)enNPCType.emNPCTypeGas || mHeadName is null || !mRoot.Exists())
        {
            return null;
        }

        var plate = mHeadName.Create(mRoot);
        (plate.Active, plate.LocalScale) = (false, new Vector3(PlateScale));
        if (!tankActor.mLocalPlayer)
        {
            // The player's own plate lies over all others.
            plate.Index = 0;
        }

        if (plate.Has<UIName>(out var name))
        {
            name.SetHandleID(tankActor.GetHandle());
            name.SetSide(iSide);
            name.SetDisplay(tankActor, bLocal: false);
        }

        return plate.Get<INamePlate>();
    }

    public void StartTime(int iTime, bool bOverTimeGame) => mTime.IfExists()?.StartTime(iTime, bOverTimeGame);

    public void SetSuperSkillMaskState(bool isShowMask) => CommanderManager.GetInstanceWithoutCreate()?.SetSuperSkillMaskState(isShowMask);

    /// <summary>Lets cards play themselves, from a certain level on.</summary>
    public void OnDelegateBtnClick()
    {
        var level = PlayerFactory.GetInstance().GetGlobalInt(enGlobal.KEY_LEVEL_PVEHOST);
        if (Own.Info?.mPlayerLevel < level)
        {
            Feedback.Warn(LocManager.GetInstance().Format(AutoPlayOpensAt, level));
            return;
        }

        bIsDelegate = !bIsDelegate;
        ShowDelegate();
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_BATTLE_ROBOT_PLAY, bIsDelegate);
    }

    protected override void Created()
    {
        BattleStage.Screen = this;
        LoginManager.Battle = this;
        UIRootCacheManager.GetInstance().BottomShown.Add(SetmBattleRoot, this);
        this.Listen(OnRecvPackage);
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_TEAM_QUEUE, OnQueued);
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUIT_TEAMQUEUE, (_, _) => OnQueueLeft());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUIT_MISCQUEUE, (_, _) => OnQueueLeft());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUIT_ONEPKONEQUEUE, (_, _) => OnQueueLeft());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUIT_ROOM, (_, args) => OnRoomClosed(args));
        this.Listen(GlobalEventDef.EVENT_PLAYERLEVEL_CHANGE, (_, _) => OnPlayerLevel());
        this.Listen(GlobalEventDef.EVENT_PIMM_BACKPLAY_FINISH, (_, _) => After(SecondsAfterReplay, BackArena, realTime: true));
        this.Listen(GlobalEventDef.EVENT_FIGHT_COUNTDOWN, OnCountdown);
    }

    protected override void FirstFrame()
    {
        var game = CurrentGame.Now;
        if (HeroSkillControlScript.GetInstanceWithoutCreate() is { } heroes && (game.mIsPlayback || game.mPVELevelID == KnownNumbers.ArenaLevel))
        {
            heroes.OnBtnHidden();
            if (!game.mIsPlayback)
            {
                heroes.OnShowSkipBtn();
            }
        }

        game.mIsFight = true;
        GameManager.GetInstance().mGameOver = false;
        After(SecondsBeforeStart, StartGame, realTime: true);
        MapStyle.GetInstanceWithoutCreate()?.InitMap();
        mExitPvEBtnObj.IfExists()?.Active = game.mPVEFight || !game.mIsGuideBattle || game.Kind is { PlaysCards: true };
        var isAmongPlayers = game is { mPVEFight: false, mIsGuideBattle: false, mIsPlayback: false };
        var hasRanking = isAmongPlayers && game.Kind is { BringsLineUp: false };
        mTalkObj.IfExists()?.Active = isAmongPlayers && !hasRanking && !game.mWatch;
        _hasRanking = hasRanking;
        if (hasRanking && mTopRightPanel.Exists())
        {
            mRankPanel?.Create(mTopRightPanel).Ensure<BattleRanking>();
        }

        mBuffsObj.IfExists()?.Active = game is { mPVEFight: false, Kind: { BringsLineUp: false } };
        ShowFarArrow(game.mFightRule);
        ShowDelegate();
        ShowCards();
        ShowWatchers();
        if (game.mWatch)
        {
            ShowStands();
        }

        mBattleBossDemage.IfExists()?.Active = PVEFactory.GetInstance().PvELevelItem(game.mPVELevelID) is { Kind: enPVEType.emPVETeamBoss };
        if (game.mIsGuideBattle && HasCards)
        {
            DoBattleGuideStep(FirstLesson);
        }

        // While the battle was still being built, the server may have ended it, or a friend may have left.
        TankActorManager.mCacheMsgList?.FindAll(static message => message.iCmd is GAMECMD.CMD_GAME_FINISH or GAMECMD.CMD_ERROR_MSG).ForEach(OnRecvPackage);
    }

    private Vector2 ShareAt(Vector2 corner) => Interface.ToScreen(mFree!.Object.ToWorld(new Vector3(corner, 0))) / new Vector2(Screen.Width, Screen.Height);

    private static string Text(int id) => LocManager.GetInstance().GetText(id) ?? "";

    /// <summary>Behind the cover memory is given back, and everything stands still. What had begun before would miss its first beats.</summary>
    private static void StartGame()
    {
        if (Cells.Ints(SceneFactory.GetInstance().GetSceneItem(CurrentGame.Now.mMapID)?.mBGMID ?? "") is { Length: > 0 } pieces)
        {
            ZqAudioSgl.GetInstance().PlayBGM((enSound)pieces[Chance.Range(0, pieces.Length)], loop: true);
        }

        if (!CurrentGame.Now.mIsGuide && PlayerFactory.GetInstance().GetRuleItem((int)CurrentGame.Now.mFightRule) is { mStartAudio.Length: > 0 } rule)
        {
            ZqAudioSgl.GetInstance().PlayUISoundEffect(rule.mStartAudio);
        }
    }

    internal static bool HasCards => CurrentGame.Now.Kind is { PlaysCards: true };

    private void ShowCards()
    {
        if (mCardDeck.Exists() && HasCards && !CurrentGame.Now.mWatch)
        {
            mCardDeck.Active = true;
            HeroSkillControlScript.GetInstanceWithoutCreate()?.MakeRoomForCards();
            mCardDeck.GetBelow<DraskCommanderScript>()?.SetDisplay();
        }
    }

    private void ShowWatchers()
    {
        // The controls may be there before the player is.
        var player = TankActorManager.GetLocalPlayer()?.mLocalPlayerBase ?? TankActorManager.mScJoinMsg?.scFastJoinGame?.playerInfo;
        var count = player?.iGameSpectatorCnt ?? 0;
        mWatchersObj.IfExists()?.Active = count > 0 && !_hasRanking;
        mWatchersLabel.IfExists()?.Text = $"{count}";
    }

    /// <summary>Two kinds of battles are about somebody or something that can get out of sight.</summary>
    private void ShowFarArrow(RoomGameRule rule)
    {
        if (mFarArrow.Exists())
        {
            mFarArrow.Object.Active = rule is RoomGameRule.enRoomGameRule_Soccer or RoomGameRule.enRoomGameRule_BossFight;
            mFarArrow.SetTarget(rule == RoomGameRule.enRoomGameRule_Soccer
                ? enBattleEnemyArrowType.enBattleEnemyArrowType_Soccer
                : enBattleEnemyArrowType.enBattleEnemyArrowType_Boss);
        }
    }

    /// <summary>Only battles with cards have something that could play itself.</summary>
    private void ShowDelegate()
    {
        var isOffered = CurrentGame.Now.m_bClientGame && HasCards;
        mDelegateBtnObj.IfExists()?.Active = isOffered && !bIsDelegate;
        mDelegateBtnOffObj.IfExists()?.Active = isOffered && bIsDelegate;
        mDelegateObj.IfExists()?.Active = isOffered && bIsDelegate;
    }
}
