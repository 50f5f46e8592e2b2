using System.Globalization;
using Pimm.Core.Net;
using Pimm.Engine;
using Pimm.Engine.Testing;
using Pimm.Game.Config;
using Pimm.Game.Hud;
using Pimm.Game.Player;
using Pimm.Game.Screens.Hall;
using Pimm.Game.Startup;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;
using Pimm.Shared.Rules;
using Pimm.Shared.Tables;

namespace Pimm.Benchmarks;

/// <summary>
/// Takes a new player through the first hour: the real game and server, without a window and as fast as the frames go. The player fights
/// stage after stage, and in between does for the heroes and on the island what there is to do. Tells how far that leads and when what
/// opens, and whether the player ever had nothing to do.
/// </summary>
internal sealed partial class FirstHour : IDisposable
{
    /// <summary>What a person takes for each thing that is done in the hall, in seconds.</summary>
    private const float SecondsForStep = 4;

    /// <summary>Answers take real time, and yet who waits before each frame takes minutes for an hour. Battles only have to keep the line.</summary>
    private const int FramesForAnswer = 5, FramesOfBattle = 20;

    private const float PatienceForResult = 60;

    /// <summary>By how much the heroes have to grow before the player tries a lost stage again.</summary>
    private const float Growth = 1.06f;

    private const int MinutesOfDay = 30;

    private const int LineUpOfLevels = 1;
    private const int MostHeroes = 5;
    private const int Boss = 2;
    private const int Places = 9;

    private static readonly double[] Reports = [10, 30, 60];

    private readonly OwnGame _game = new();
    private PlayerGameResult? _result;
    private int _won, _lost;

    /// <summary>Who has lost comes back when the heroes are worth more.</summary>
    private int _needed;

    private FirstHour() => Launch.Account = "Rusty";

    private static Actor Me => GameManager.GetInstance().GetActor()!;

    private static TankSystem Heroes => Me.GetSubSystem<TankSystem>()!;

    private static double Minutes => Clock.RealNow / 60;

    /// <summary>Those who fight: the strongest, each hero once.</summary>
    private static List<TankItemInfo> Best =>
        [.. Heroes.GetOwnedHeroes().OrderByDescending(ValueOf).DistinctBy(hero => hero.mTankID).Take(MostHeroes)];

    /// <param name="days">How many days the player comes back, for half an hour each.</param>
    public static void Run(int days)
    {
        using var hour = new FirstHour();
        hour.Play(days);
    }

    public void Dispose() => _game.Dispose();

    private static int ValueOf(TankItemInfo hero) => GameTool.CalculateFightValue(hero.GetRole_Property_List(), hero);

    private void Play(int days)
    {
        Scenes.Load(UILogo.SceneName);
        Script("""
            expect NickName "Rusty"
            wait no NetTips
            """);
        PBNetworkWrapper.mRecvEvent += message => _result = message.scGameResult?.result ?? _result;
        ListenToTasks();
        Arrive();
        ClaimDay();
        foreach (var end in Reports)
        {
            PlayUntil(end);
            Report($"After {end} minutes");
        }

        TellPauses();
        for (var day = 2; day < days + 2; day++)
        {
            SleepOverNight();
            ClaimDay();
            PlayUntil(Minutes + MinutesOfDay);
            Report($"On day {day}");
        }

        Judge();
    }

    private void PlayUntil(double end)
    {
        while (Minutes < end)
        {
            Tend();
            Claim();
            Improve();
            Fight(Best.Sum(ValueOf) < _needed);
        }
    }

    /// <summary>Comes back at the same time of the next day, and logs in again.</summary>
    private void SleepOverNight()
    {
        Tend();
        for (var tries = 0; (Island.m_SaveMapFlag, Island.m_CurSaveMapStat) != (0, 0) && tries < 100; tries++)
        {
            Ask(0.1f, static () => { });
        }

        Clock.WallTime = Clock.WallTime.AddDays(1).AddMinutes(-MinutesOfDay);
        LogIn();
    }

    private void LogIn()
    {
        Scenes.Load(UILogo.SceneName);
        Ask(1, static () => { });
        while (World.First<MainTapScript>() is null)
        {
            Ask(1, static () => { });
        }

        ComeHome();
    }

    /// <summary>Does all that can be paid.</summary>
    private void Improve()
    {
        var profile = Me.GetPlayInfoData()!;
        while (profile.mChestList is [var chest, ..] && profile.mMedalCount >= chest.iMedalToOpen)
        {
            Ask(SecondsForStep, () => Me.GetSubSystem<ShopSystem>()!.SendBuyShopItemRequest(chest.iChestId, 0, 0, ""));
            profile = Me.GetPlayInfoData()!;
        }

        foreach (var row in TankFactory.GetInstance().GetTankItemList().Where(row => row.mIsDisplay == 1))
        {
            if (Holdings.Of(row.mItemID) >= row.mBuyChips && !Heroes.GetOwnedHeroes().Exists(hero => hero.mTankID == row.mID))
            {
                Ask(SecondsForStep, () => Me.GetSubSystem<ShopSystem>()!.SendBuyShopItemRequest(row.mBuyHeroShopID, 0, 0, ""));
            }
        }

        foreach (var collection in CollectionRules.All(GameRes.Tables).Where(collection => collection.Heroes.All(id => Heroes.GetOwnedHeroes().Exists(hero => hero.mTankID == id))))
        {
            Me.GetSubSystem<PlayerSystem>()!.SendAchievementRewardRequest(collection.Reward.mAchievementID, isToken: false);
        }

        foreach (var hero in Best)
        {
            if (HeroNeeds.GetWearStrongerEquips(hero.mTankUUID) is { Count: > 0 } better)
            {
                Ask(SecondsForStep, () => EquipSystem.SendWearEquipListRequest(better));
            }
        }

        foreach (var hero in Best)
        {
            if (HeroNeeds.isLightUpTalent(hero.mTankUUID))
            {
                Ask(SecondsForStep, () => Heroes.SendTalentUpgrade(hero.mTankUUID, hero.iTalentID + 1));
            }

            if (HeroNeeds.isUpSkinLevel(hero.mTankUUID))
            {
                Ask(SecondsForStep, () => Heroes.SendSkinLevelUpgrade(hero.mTankUUID, hero.iCurSkin));
            }
        }

        while (Best.Where(HeroLevels.CanRaise).MinBy(hero => hero.iHealthLv) is { } weakest)
        {
            Ask(SecondsForStep, () => Heroes.SendPropUpgradeRequest(weakest.mTankID, weakest.mTankUUID, enTankProp.enTankProp_All));
        }
    }

    /// <param name="again">Fights the last stage that was won once more, for gold and pieces.</param>
    private void Fight(bool again)
    {
        var stage = Math.Max(Me.GetPlayInfoData()!.mPVENodeID - (again ? 1 : 0), 1);
        if (again && PVEFactory.GetInstance().PvELevelItem(stage)?.mPvEType == Boss)
        {
            // A boss that was beaten fights only once a day.
            stage--;
        }

        var lineUp = Enumerable.Range(0, Places).Select(_ => new TankInfoCommander()).ToList();
        int[] places = [1, 0, 2, 3, 5];
        foreach (var (hero, place) in Best.OrderBy(hero => hero.iHeroPos).Zip(places))
        {
            lineUp[place] = new() { iTankID = hero.mTankID, iTankUUID = hero.mTankUUID };
        }

        Ask(SecondsForStep, () => Heroes.SendSaveTankReq(lineUp, enSaveCommanderType.enSaveCommanderType_Normal));
        _result = null;
        Ask(SecondsForStep, () => Me.GetSubSystem<PlayerSystem>()!.SendPVECreateRoomRequest(stage, LineUpOfLevels, ""));
        Until(() => _result is not null, 400);
        Until(() => World.First<PimmBattleResultScript>().Exists(), PatienceForResult);
        Ask(SecondsForStep, GoHome);
        if (_result!.iGameResult == enGameResule.enGameResule_Win)
        {
            _won++;
            return;
        }

        _lost++;
        _needed = (int)(Best.Sum(ValueOf) * Growth);
        var price = Best.Select(hero => HeroLevels.CostsOfNext(hero)[0].Need).Min();
        Console.WriteLine(string.Create(
            CultureInfo.InvariantCulture,
            $"{Minutes,5:0.0} min: lost stage {stage}. The next level costs {price} gold, there are {Me.GetGold()}, and the stage before brings {PVEFactory.GetInstance().PvELevelItem(stage - 1)?.mRewerdGold2}"));
    }

    /// <summary>Through new levels, and whatever they have opened.</summary>
    private void GoHome()
    {
        while (World.First<MainTapScript>() is null)
        {
            if (World.First<PimmBattleResultScript>() is { } result)
            {
                if (result.mLevelBtnObj!.IsShown)
                {
                    result.OnBack();
                }
                else
                {
                    result.OnBtnClick();
                }
            }

            Ask(1, () => { });
        }
    }

    private void Report(string when)
    {
        var profile = Me.GetPlayInfoData()!;
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"""
            {when}: next stage {profile.mPVENodeID}, player level {profile.mPlayerLevel}, {_won} won and {_lost} lost
              {Heroes.GetOwnedHeroes().Count} heroes, fight value {Best.Sum(ValueOf)}: {string.Join(", ", Best.Select(hero => $"{hero.mName} {hero.iHealthLv}"))}
              {profile.mGold} gold, {profile.mDiamond} diamonds, {Holdings.Of(2001)} potions
            """));
        ReportClaims();
        ReportIsland();
    }

    /// <summary>Sends a request and lets the time pass that a person needs for it.</summary>
    private void Ask(float seconds, Action send)
    {
        send();
        for (var end = Clock.RealNow + seconds; Clock.RealNow < end; Frame())
        {
            LetAnswersCome(FramesForAnswer);
        }
    }

    private void Until(Func<bool> condition, float seconds)
    {
        for (var end = Clock.RealNow + seconds; !condition(); Frame())
        {
            LetAnswersCome(FramesOfBattle);
            if (Clock.RealNow > end)
            {
                throw new TimeoutException($"Nothing has happened for {seconds} seconds");
            }
        }
    }

    private static void LetAnswersCome(int frames)
    {
        // Without a line, the game would wait for hours until it has a new one.
        if (Clock.Frame % frames == 0 || PBNetworkWrapper.GetSocketState() != SocketState.Connected)
        {
            Thread.Sleep(1);
        }
    }

    private void Script(string script) => new ScriptedPlayer().Play(_game.Host, script);
}
