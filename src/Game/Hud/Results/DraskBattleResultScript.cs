using System.Globalization;
using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Audio;
using Pimm.Game.Battle;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Heroes;
using Pimm.Game.Screens.Rankings;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>The result of a fight between players. Its buttons lead to a part of the hall, to the next level, or into the same fight again.</summary>
public sealed class DraskBattleResultScript : Component
{
    /// <summary>Whoever has no chest yet gets the first one, for so many medals.</summary>
    private const int MedalsOfFirstChest = 30;

    private const int AnyRoom = -1;
    private const float SecondsBeforeHero = 1;
    private const int Place = 94660, PlaceOfGroup = 93293, GroupGoesOn = 93294, FoughtAgain = 97300;

    public Motion? mResult4Animator;

    /// <summary>Only one of them is there.</summary>
    public SceneObject? mVictoryObj;
    public Label? mVictoryTitle;
    public SceneObject? mResultAdviseObj;
    public Label? mLabelTitle;

    /// <summary>Counts what was won while the window opens.</summary>
    public DraskResultAnimationScript? mResult4Obj;

    public DraskResultExpProgressScript? mExpProgress;
    public UITextureInfo? mPlayerHead;

    /// <summary>Only where cups are won and lost.</summary>
    public SceneObject? mCupsObj;
    public BattleChestScript? mBattleChest;

    public Label? mLabelHome;
    public Sprite? mIconHome;
    public SceneObject? mOnceAgainObj;
    public SceneObject? mNextObj;

    /// <summary>What the next try costs; without a price the button says what it does.</summary>
    public SceneObject? mOnceAgainLabelObj;
    public SceneObject? mOnceAgainCostObj;
    public UITextureInfo? mTextureCost;
    public Label? mLabelCost;

    public DraskBattleResultItemScript[] mMyTeam = [];
    public DraskBattleResultItemScript[] mEnemyTeam = [];

    /// <summary>Both teams; or, where everybody fights for himself, all by their places.</summary>
    public SceneObject? mTeamsObj;
    public SceneObject? mRankingObj;
    public DraskBattleResultItemScript[] mRanking = [];

    /// <summary>Why the player is in this place, where the numbers don't say it.</summary>
    public Label? mReason;

    /// <summary>What was won; who fights among friends wins nothing, and reads that.</summary>
    public SceneObject? mRewardObj;
    public SceneObject? mNoRewardObj;

    public NewFlagsScript? mNewFlags;

    public Grid? mRewardRoot;
    public Template? mRewardItemPrefab;

    private CMD_GAME_FINISH_SC? mData;
    private int munLockHeroId;

    /// <summary>Lessons and training have their own way on.</summary>
    private static bool IsWithoutAgain =>
        CurrentGame.Now is { mIsGuide: true } or { mWatch: true } or { mGameSecondType: GameSecondType.GameSecondType_TeamTraining };

    public void Open(CMD_GAME_FINISH_SC? finish)
    {
        // There is nothing left to leave.
        UIAIMessageBoxSgl.Hidden();
        if (finish?.result is not { } result || Own.Info is not { } profile)
        {
            return;
        }

        // Shown again, the same battle brings nothing more.
        if (mData != finish)
        {
            mData = finish;
            ZqAudioSgl.GetInstance().PlayFanfare(result.iGameResult == enGameResule.enGameResule_Win ? enSound.KEY_HERO_WIN : enSound.KEY_HERO_LOSS);
            FriendsRoom.Remember(finish);
            Book(result, profile);
            ShowRewards(result);
            if (int.TryParse(result.strAward, out munLockHeroId))
            {
                // Whoever leaves before sees the card in the hall.
                PlayerNews.Now.Greet(munLockHeroId);
                After(SecondsBeforeHero, SetDisplayUnLockHero, realTime: true);
            }

            AnalyticsManager.GetInstance().PlayBattleEvent(CurrentGame.Now.mFightRule, result.iGameResult, UIBattle.FailedCause);
        }

        ShowOutcome(result);
        ShowPlayer(result, profile);
        mNewFlags.IfExists()?.Show(finish, result.iWithoutRoom == enPrizeWithoutRoom.enPrizeWithoutRoom_None ? mNoRewardObj : null);
        var player = SeenPlayer.Account;
        ShowTeams(DraskBattleResultData.Of(finish, player));
        if (mReason.Exists())
        {
            mReason.Text = CurrentGame.Now.mChampionship is { } standing ? TextOf(standing) : PlaceReason.Of(finish.memberList, player);
            mReason.Object.Active = mReason.Text.Length > 0;
        }

        WayOn.ShowGoal(mLabelHome, mIconHome);
        SetOnceAgainBtn(!CurrentGame.Now.mPVEFight);
        mResult4Animator.IfExists()?.Play("OpenWindow");
    }

    /// <summary>Offers the same battle again for its price, and after a win the next level.</summary>
    public void SetOnceAgainBtn(bool isPvp)
    {
        var hasWon = mData?.result?.iGameResult == enGameResule.enGameResule_Win;
        var level = isPvp ? null : PVEFactory.GetInstance().PvELevelItem(CurrentGame.Now.mPVELevelID);
        mNextObj.IfExists()?.Active = hasWon && level?.Kind is enPVEType.emPVENormal or enPVEType.emPVENormalSmall;
        mOnceAgainObj.IfExists()?.Active = !IsWithoutAgain && !(hasWon && level?.Kind == enPVEType.emPVETeamBoss)
            && (CurrentGame.Now.mChampionship is not { } standing || GoesOn(standing));

        var price = Cells.Triples(level?.mCost ?? "").FirstOrDefault();
        var hasPrice = price.Count > 0;
        mOnceAgainLabelObj.IfExists()?.Active = !hasPrice;
        mOnceAgainCostObj.IfExists()?.Active = hasPrice;
        if (hasPrice)
        {
            mTextureCost.IfExists()?.SetDisplay(ItemFactory.GetInstance().GetItem(price.Id, (enAwardType)price.Type, 0)?.mSmallArtID);
            mLabelCost.IfExists()?.Text = Text(price.Count);
        }
    }

    public void OnBackMainTap1() => OnBack(3);

    public void OnNextClick() => OnBack(4);

    public void OnOnceAgainClick()
    {
        if (FriendsRoom.Enter(Object.Ensure<WayOn>()))
        {
            return;
        }

        if (TankActorManager.GetLocalPlayer() is { } player && Object.Ensure<WayOn>().Take(isBattle: true))
        {
            Own.Profile?.SendMatchRequest(CurrentGame.Now.mFightRule, Math.Max(0, player.mLocalPlayerBase?.iCommanderListIndex ?? 0));
        }
    }

    protected override void FirstFrame()
    {
        this.Listen(GlobalEventDef.EVENT_CHAMPIONSHIP_INVITE, (_, args) =>
        {
            if (args is EventArgs_ChampionshipInvite { data.bIsOver: true } && CurrentGame.Now.mChampionship is { } standing && GoesOn(standing))
            {
                // The others have begun without him.
                mOnceAgainObj.IfExists()?.Active = false;
                mReason.IfExists()?.Text = LocManager.GetInstance().GetText(enLanguage.KEY_ERR_WEEDOUT);
            }
        });
        if (!IsWithoutAgain)
        {
            PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_QUERY_ROOM, csQueryRoom = new() { iRoomID = AnyRoom } });
        }
    }

    /// <summary>Turns over the card of the hero that the battle has brought. The server may have announced him already.</summary>
    private void SetDisplayUnLockHero() => DraskRoleUnLockSgl.GetInstance().Open(bIsAutoQueue: false, munLockHeroId);

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>Until the player's things come anew on the way home.</summary>
    private static void Book(PlayerGameResult result, PlayInfoData profile)
    {
        (profile.mIron, profile.mSource) = (profile.mIron + result.iIron, profile.mSource + result.iSource);
        Own.Profile?.WinMedals(CurrentGame.Now.mFightRule, result.iMedalCount);
        if (result.segment is { } now)
        {
            DraskUpSeasonLevelSgl.Tell(result.oldSegment?.iValiantPoint ?? profile.mSeasonPoints, now.iValiantPoint);
            (profile.mPlayerLevel, profile.mCurPlayerExp, profile.mSeasonPoints) = (now.iPlayerLevel, now.iPlayerExp, now.iValiantPoint);
        }
    }

    private static void Show(DraskBattleResultItemScript[] rows, List<DraskBattleResultItemData> team, int type)
    {
        for (var i = 0; i < rows.Length; i++)
        {
            rows[i].Object.Active = i < team.Count;
            if (i < team.Count)
            {
                rows[i].SetDisplay(team[i], type);
            }
        }
    }

    /// <summary>Is there another battle of the championship for the player?</summary>
    private static bool GoesOn(CMD_CHAMPIONSHIP_RESULT_SC standing) =>
        standing.bIsAgain || standing is { iResult: not (int)enGameResule.enGameResule_Fail, iCurRank: > 1 };

    private static string TextOf(CMD_CHAMPIONSHIP_RESULT_SC standing) =>
        standing.bIsAgain ? LocManager.GetInstance().GetText(FoughtAgain) ?? ""
        : GoesOn(standing) ? LocManager.GetInstance().GetText(GroupGoesOn) ?? ""
        : standing.iCurRank > 0 ? LocManager.GetInstance().Format(PlaceOfGroup, standing.iCurRank) : "";

    private void OnBack(int place)
    {
        if (Object.Ensure<WayOn>().Take(isBattle: false))
        {
            CurrentGame.Now.mMainTap = place;
            WayOn.ReturnToRooms();
            WayHome.Leave();
        }
    }

    private void ShowOutcome(PlayerGameResult result)
    {
        var hasWon = result.iGameResult == enGameResule.enGameResule_Win;
        mVictoryObj.IfExists()?.Active = hasWon;
        mResultAdviseObj.IfExists()?.Active = !hasWon;
        mLabelTitle.IfExists()?.Text = SeenPlayer.PlaceIn(result) is { } place
            ? LocManager.GetInstance().Format(Place, place)
            : LocManager.GetInstance().GetText(result.iGameResult == enGameResule.enGameResule_Draw ? enLanguage.KEY_EVEN : enLanguage.KEY_LOSE);
        SeenPlayer.Name(hasWon ? mVictoryTitle : mLabelTitle, result);
    }

    private void ShowPlayer(PlayerGameResult result, PlayInfoData profile)
    {
        var total = PlayerFactory.GetInstance().GetTotalExpByLevelAndCurExp(Math.Max(1, profile.mPlayerLevel), profile.mCurPlayerExp);
        mExpProgress.IfExists()?.PlayAnimation(Math.Max(0, total - result.iAddExp), total, null);
        mResult4Obj.IfExists()?.mLabelAddExp.IfExists()?.Text = Text(result.iAddExp);
        ShowCups((result.segment?.iCup - result.oldSegment?.iCup) ?? 0);
        mPlayerHead.IfExists()?.SetDisplay(PlayerFactory.GetInstance().GetHeadPortraitIcon(profile.mPortraitID));
        var chest = profile.mChestList is [var first, ..] ? first
            : new ChestItem { iChestId = KnownNumbers.MedalChest, iMedalToOpen = MedalsOfFirstChest, iType = enChestType.enChestType_Medal };
        mBattleChest.IfExists()?.SetDisplay(chest, profile.mMedalCount, result.iMedalCount);
    }

    private void ShowCups(int gained)
    {
        mCupsObj.IfExists()?.Active = gained != 0;
        if (mResult4Obj.IfExists()?.mLabelAddCup.IfExists() is { } label)
        {
            (label.Text, label.Color) = (gained.ToString("+0;-0", CultureInfo.InvariantCulture), gained > 0 ? label.Color : GameTool.Missing);
        }
    }

    private void ShowTeams(DraskBattleResultData teams)
    {
        Show(mMyTeam, teams.mMyTeamData, teams.enType);
        Show(mEnemyTeam, teams.mEnemyTeamData, teams.enType);
        Show(mRanking, teams.mRanking, teams.enType);
        mTeamsObj.IfExists()?.Active = teams.mRanking.Count == 0;
        mRankingObj.IfExists()?.Active = teams.mRanking.Count > 0;
    }

    private void ShowRewards(PlayerGameResult result)
    {
        var rewards = BattleRewards.Of(result);
        mRewardObj.IfExists()?.Active = result.iAddExp > 0 || rewards.Count > 0;
        BattleRewards.SayMissing(
            mNoRewardObj, result, result.iAddExp == 0 && rewards.Count == 0 && !CurrentGame.Now.mWatch, result.iGameResult == enGameResule.enGameResule_Win);
        if (mRewardRoot.Exists())
        {
            foreach (var reward in rewards)
            {
                mRewardItemPrefab?.Create(mRewardRoot.Object).Get<DraskBagItemScript>()?.SetDisPlay(reward);
            }
        }
    }
}
