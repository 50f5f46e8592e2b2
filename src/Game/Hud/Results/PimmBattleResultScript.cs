using System.Globalization;
using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Rankings;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>
/// The end of every battle: won or lost, what it has brought, and the level that the player has reached. Its buttons lead
/// home, to the next level, or into the same battle again.
/// </summary>
public sealed partial class PimmBattleResultScript : Component
{
    private const int New = 2380, MoreRoom = 90211, GaveUp = 96091, Damage = 98309, LastDamage = 98661;

    /// <summary>Of coins that are counted.</summary>
    private const enSound Counting = (enSound)118;

    private const float SecondsBetweenRewards = 0.15f, SecondsBeforeRewards = 0.5f, SecondsToAppear = 0.25f;

    public SceneObject? mVictoryObj;
    public SceneObject? mDefeatObj;
    public Label? mVictoryTitle;

    /// <summary>Nobody has won, which isn't a defeat.</summary>
    public Label? mDefeatTitle;

    /// <summary>One for each kind of page.</summary>
    public List<SceneObject> mContexts = [];

    /// <summary>What every battle has.</summary>
    public SceneObject? mBattleObj;

    /// <summary>The ways on: home, into the same battle, to the next one, and from a new level back to the battle.</summary>
    public Button? mBtnObj;

    /// <summary>A part of the game has opened there.</summary>
    public SceneObject? mHomeDot;
    public Label? mLabelHome;
    public Sprite? mIconHome;
    public Button? mOnceAgainObj;
    public SceneObject? mNextObj;
    public SceneObject? mLevelBtnObj;

    /// <summary>The player's level and what it still needs; only where battles bring experience.</summary>
    public DraskResultExpProgressScript? mExpProgress;

    /// <summary>How a duel has ended: its score, or who has given up.</summary>
    public Label? mDuelScore;

    /// <summary>The chests that a boss of the clan has lost, and the damage that they stand for.</summary>
    public SceneObject? mBossObj;
    public Label? mLabelBossChests;
    public Label? mLabelBossDamage;

    public Grid? mRewardRoot;
    public Template? mRewardItemPrefab;
    public SceneObject? mNoRewardObj;

    /// <summary>The chest to which medals fly.</summary>
    public DraskBattleChestItemScript? mDraskBattleChestItem;

    /// <summary>Both players of a fight in the arena, and the points that went from one to the other.</summary>
    public SceneObject? mArenaObj;
    public UITextureInfo? mTextureHead;
    public UITextureInfo? mTextureHead2;
    public Label? mLabelLevel;
    public Label? mLabelLevel2;
    public Label? mLabelname;
    public Label? mLabelname2;
    public Label? mLabelScore;
    public Label? mLabelScore2;

    public NewFlagsScript? mNewFlags;

    public Label? mLabelCurrentLevel;
    public SceneObject? mUnlockNewMap;

    /// <summary>The cell of a part of the game.</summary>
    public Template? mFunctionPrefab;

    /// <summary>What opens with the level.</summary>
    public SceneObject? mUnLockGrid;
    public Label? mLabelUnLockFunctionDes;

    private readonly Stack<Pimm_Battle_ResultData> mTask = [];
    private UIResultTip mType;
    private bool _isCounted;

    /// <summary>The battle has opened a door of the hall, and there the player goes.</summary>
    private bool isUnLockNewFunction;

    private static Rows.PvELevelItem? Level => PVEFactory.GetInstance().PvELevelItem(CurrentGame.Now.mPVELevelID);

    public void Open(Pimm_Battle_ResultData page)
    {
        UIMessageBoxSgl.PopHidden();
        UIAIMessageBoxSgl.Hidden();
        mTask.Push(page);
        SetDisplay(page);
    }

    /// <summary>Says what the chest is for. It opens in the hall.</summary>
    public void OnBattleChestClick()
    {
        if (mDraskBattleChestItem.Exists())
        {
            const int BattleChest = 2931, HowItFills = 2932, IsFull = 97901;
            var (texts, panel) = (LocManager.GetInstance(), Object.Get<Panel>());
            var hint = mDraskBattleChestItem.IsResting ? DraskBattleChestItemScript.NextComesLater : mDraskBattleChestItem.IsFull ? IsFull : HowItFills;
            InfoShowSgl.GetInstance().Open(
                texts.GetText(BattleChest) + "\n" + texts.GetText(hint),
                mDraskBattleChestItem.Object.Position,
                0,
                (panel?.SortingOrder ?? 0) + 2,
                (panel?.Depth ?? 0) + 1);
        }
    }

    private static void Show(SceneObject? part, bool isShown) => part.IfExists()?.Active = isShown;

    private static void Play(enSound sound) => ZqAudioSgl.GetInstance().PlayUISoundEffect(sound);

    private void SetDisplay(Pimm_Battle_ResultData page)
    {
        var isFirst = mType == UIResultTip.UIResultTip_None;
        mType = page.type;
        for (var i = 0; i < mContexts.Count; i++)
        {
            Show(mContexts[i], (int)mType == i + 1);
        }

        Show(mVictoryObj, mType == UIResultTip.UIResultTip_Win);
        Show(mDefeatObj, mType == UIResultTip.UIResultTip_Loss);
        mDefeatTitle.IfExists()?.TextId = (int)(
            page.resultData?.result?.iGameResult == enGameResule.enGameResule_Draw ? enLanguage.KEY_EVEN : enLanguage.KEY_LOSE);
        SeenPlayer.Name(mType == UIResultTip.UIResultTip_Win ? mVictoryTitle : mDefeatTitle, page.resultData?.result);
        var isBattle = mType != UIResultTip.UIResultTip_Up;
        Show(mBattleObj, isBattle);
        Show(mLevelBtnObj, !isBattle);
        if (mType == UIResultTip.UIResultTip_Up)
        {
            ShowNewLevel(page.newLevel);
        }
        else
        {
            ShowBattle(page.resultData ?? new(), isFirst);
        }

        ShowWaysOn(isBattle, page.resultData?.result);
    }

    private void ShowBattle(CMD_GAME_FINISH_SC finish, bool isFirst)
    {
        if (isFirst)
        {
            FriendsRoom.Remember(finish);
            ZqAudioSgl.GetInstance().PlayFanfare(mType == UIResultTip.UIResultTip_Win ? enSound.KEY_HERO_WIN : enSound.KEY_HERO_LOSS);
        }

        Show(mArenaObj, CurrentGame.Now.mArenaFight);
        var isDuel = CurrentGame.Now is { mPVELevelID: 0, mArenaFight: false, Kind.IsDuel: true };
        Show(mExpProgress.IfExists()?.Object, !CurrentGame.Now.mArenaFight && (!isDuel || finish.result?.iAddExp > 0));
        if (isDuel)
        {
            ShowDuel(finish);
        }

        ShowBoss(finish.result);
        if (_isCounted)
        {
            return;
        }

        // Coming back from a new level counts nothing twice.
        _isCounted = true;
        var result = finish.result ?? new();
        if (CurrentGame.Now.mArenaFight)
        {
            ShowArena(finish);
        }
        else
        {
            ShowExperience(finish, result.iAddExp);
        }

        ShowRewards(result, finish.memberList.Exists(member => member.strUUID == Own.Info?.mUUID && member.iGetValiantPoint > 0));
        Own.Profile?.WinMedals(CurrentGame.Now.mFightRule, result.iMedalCount);
        mNewFlags.IfExists()?.Show(finish, result.iWithoutRoom == enPrizeWithoutRoom.enPrizeWithoutRoom_None ? mNoRewardObj : null);
        if (mType == UIResultTip.UIResultTip_Loss)
        {
            ShowAdvice();
        }
    }

    /// <summary>Stars are for towers. Without cards it counts who was beaten.</summary>
    private void ShowDuel(CMD_GAME_FINISH_SC finish)
    {
        var quitter = finish.memberList.Find(member => member.bHasGivenUp && (CurrentGame.Now.mWatch || member.strUUID != Own.Info?.mUUID));
        var (own, other) = (ScoreOf(isOwn: true), ScoreOf(isOwn: false));
        Show(mDuelScore.IfExists()?.Object, CurrentGame.Now.mWatch || quitter is not null || own + other > 0);
        mDuelScore.IfExists()?.Text = quitter is null
            ? string.Create(CultureInfo.InvariantCulture, $"{own} : {other}")
            : LocManager.GetInstance().Format(GaveUp, UIRichText.Plain(quitter.strPlayerName));

        int ScoreOf(bool isOwn) => finish.memberList.Find(member => member.strUUID == SeenPlayer.Account == isOwn) is { } member
            ? UIBattle.HasCards ? member.iScore : member.iKillCount
            : 0;
    }

    /// <summary>Counts the chests that were paid: a boss has only so many a day.</summary>
    private void ShowBoss(PlayerGameResult? result)
    {
        var portion = Level is { Kind: enPVEType.emPVETeamBoss, mFightTeamHp: var chest } ? chest : 0;
        Show(mBossObj, portion > 0);
        var chests = ChestsAfter(result?.segment);
        mLabelBossChests.IfExists()?.Text = string.Create(CultureInfo.InvariantCulture, $"x{chests - ChestsAfter(result?.oldSegment)}");
        mLabelBossDamage.IfExists()?.Text = LocManager.GetInstance().Format(
            chests < ClanRules.ChestsOfBoss ? Damage : LastDamage, GameTool.Grouped(result?.iBossDamage ?? 0), GameTool.Grouped(portion));

        static int ChestsAfter(AccountSegment? progress) =>
            progress?.lstGamePVEData.Find(boss => boss.iGamePVENodeID == CurrentGame.Now.mPVELevelID)?.iChests ?? 0;
    }

    private void ShowExperience(CMD_GAME_FINISH_SC finish, int gained)
    {
        if (Own.Info is not { } profile)
        {
            return;
        }

        var own = finish.memberList.Find(member => member.strUUID == profile.mUUID);
        var (level, experience) = own is null ? (profile.mPlayerLevel, profile.mCurPlayerExp) : (own.iPlayerLV, own.iPlayerEXP);
        var total = PlayerFactory.GetInstance().GetTotalExpByLevelAndCurExp(Math.Max(1, level), experience);
        mExpProgress.IfExists()?.PlayAnimation(Math.Max(0, total - gained), total, null);
        isUnLockNewFunction = OpensDoor(level, profile);
    }

    /// <summary>One battle can be worth several levels.</summary>
    private static bool OpensDoor(int level, PlayInfoData profile)
    {
        for (var reached = profile.mPlayerLevel + 1; reached <= level; reached++)
        {
            if (PlayerFactory.GetInstance().GetExpItem(reached)?.mOpenFuncID > 0)
            {
                return true;
            }
        }

        return false;
    }

    private void ShowArena(CMD_GAME_FINISH_SC finish)
    {
        foreach (var member in finish.memberList)
        {
            var isOwn = member.strUUID == Own.Info?.mUUID;
            (isOwn ? mTextureHead : mTextureHead2).IfExists()?.SetDisplay(PlayerFactory.GetInstance().GetHeadPortraitIcon(member.iHeadID));
            (isOwn ? mLabelname : mLabelname2).IfExists()?.Text = member.strPlayerName;
            if (isOwn)
            {
                DraskUpSeasonLevelSgl.Tell(Own.Info!.mSeasonPoints, member.iValiantPoint);
                Own.Info.mSeasonPoints = member.iValiantPoint;
                ShowPoints(mLabelScore, member.iValiantPoint, member.iGetValiantPoint);
                ShowPoints(mLabelScore2, member.iPeerValiantPoint, member.iPeerGetValiantPoint);
                ShowLevel(mLabelLevel, member.iPlayerLV);
                ShowLevel(mLabelLevel2, member.iPeerPlayerLV);
                TellLevel(member.iPlayerLV, Own.Info);
            }
        }
    }

    private static void ShowLevel(Label? label, int level) =>
        label.IfExists()?.Text = LocManager.GetInstance().Format(enLanguage.KEY_ROLEDETAIL_LEVEL, level);

    /// <summary>Without a bar that fills, nobody else tells of a level that was reached here.</summary>
    private void TellLevel(int level, PlayInfoData profile)
    {
        if (level > profile.mPlayerLevel)
        {
            isUnLockNewFunction = OpensDoor(level, profile);

            // Who hears it reckons from the old level.
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_PLAYERLEVEL_CHANGE, null);
            profile.mPlayerLevel = level;
        }
    }

    private static void ShowPoints(Label? label, int points, int gained)
    {
        if (label.Exists())
        {
            label.Text = GameTool.Grouped(points) + (gained == 0 ? "" : string.Create(CultureInfo.InvariantCulture, $"  {gained:+0;-0}"));
            label.Color = gained switch { > 0 => Color.FromBytes(139, 224, 102), < 0 => Color.FromBytes(255, 106, 90), _ => label.Color };
        }
    }

    /// <param name="bringsPoints">In the arena they are what one fights for.</param>
    private void ShowRewards(PlayerGameResult result, bool bringsPoints)
    {
        var rewards = BattleRewards.Of(result);
        BattleRewards.SayMissing(mNoRewardObj, result, rewards.Count == 0 && !bringsPoints && !CurrentGame.Now.mWatch, mType == UIResultTip.UIResultTip_Win);
        foreach (var (i, reward) in rewards.Index())
        {
            if (!mRewardRoot.Exists() || mRewardItemPrefab?.Create(mRewardRoot.Object).Get<DraskBagItemScript>() is not { } cell)
            {
                return;
            }

            cell.SetDisPlay(reward);
            var delay = SecondsBeforeRewards + (i * SecondsBetweenRewards);
            var tween = cell.Object.Ensure<TweenScale>();
            (tween.From, tween.To, tween.Duration, tween.Delay, tween.Easing) = (Vector3.Zero, Vector3.One, SecondsToAppear, delay, Easing.Overshoot);
            tween.Restart();
            if (reward.mOwnCount > 1)
            {
                var count = cell.mLabelName!.Object.Ensure<DraskNumAnimationScript>();
                (count.mLabelDraskNum, count.mTime) = (cell.mLabelName, 0.7f);
                count.PlayAnimation(0, reward.mOwnCount, delay, Counting, isInteger: true);
            }

            if (reward is { mEnShopType: enShopItemType.enShopItemType_Item, mID: KnownNumbers.Medal })
            {
                FillChest(cell.Object, result.iMedalCount, delay + SecondsToAppear);
            }
        }
    }

    /// <summary>The medals fly on into the chest that they fill.</summary>
    private void FillChest(SceneObject medals, int count, float delay)
    {
        if (!mDraskBattleChestItem.Exists() || Own.Info is not { mChestList: [var chest, ..] } profile)
        {
            return;
        }

        var place = mDraskBattleChestItem;
        place.Object.Active = true;
        place.SetDisplay(chest, 0, profile.mMedalCount);
        After(delay, () =>
        {
            if (medals.IsShown && ItemFactory.GetInstance().GetItem(KnownNumbers.Medal) is { } item)
            {
                UICommonGoldAnimationSgl.GetInstance().Open(
                    enTypeCommonGoldAnimation.enTypeCommonGoldAnimation_Item,
                    count,
                    medals.Position,
                    place.Object.Position,
                    onOneFinish: place.addProgress,
                    artName: item.mSmallArtID);
            }
        });
    }

    private void ShowNewLevel(int level)
    {
        Play(enSound.KEY_lvup_1);
        if (PlayerFactory.GetInstance().GetExpItem(level) is not { } row)
        {
            return;
        }

        mLabelCurrentLevel.IfExists()?.Text = row.mID.ToString(CultureInfo.InvariantCulture);
        Show(mUnlockNewMap, row.mOpenAreaNum > 0);
        var hasFunction = row.mOpenFuncID > 0 && PlayerFactory.GetInstance().GetFunctionOpenItem(row.mOpenFuncID) is not null;
        mLabelUnLockFunctionDes.IfExists()?.Text = hasFunction ? LocManager.GetInstance().GetText(New)
            : PlayerFactory.GetInstance().GetExpItem(level - 1) is { } before
                ? LocManager.GetInstance().Format(MoreRoom, row.mHeroBagLimit - before.mHeroBagLimit, row.mPimmBagLimit - before.mPimmBagLimit)
                : "";
        if (hasFunction)
        {
            // The hall opens the new door before the server has told the new level.
            Own.Info?.mPlayerLevel = level;
        }

        mUnLockGrid.IfExists()?.DestroyChildren();
        if (hasFunction && mUnLockGrid.Exists())
        {
            mFunctionPrefab?.Create(mUnLockGrid).Get<FunctionItemScript>()?.SetDisplay(row.mOpenFuncID, id => GoTo(Home, (enFunctionOpen)id));
        }
    }
}
