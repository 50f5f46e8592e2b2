using System.Globalization;
using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Island;

/// <summary>Teams of five heroes who leave for some hours and bring things for the island.</summary>
public sealed partial class ExpeditionScript : Component
{
    private const enAchievementItemType Kind = enAchievementItemType.enAchievementItemType_Conquer;

    /// <summary>The kind of achievement that is the first place on the map.</summary>
    private const int FirstPlace = 1001;

    private const int TokenPlace = 5, DiamondPlace = 6;

    private const int NewIn = 2507;

    public ExpeditionItemScript?[] mExpeditionItems = [];
    public Label? mLabelDscTime;

    private const long HalfADay = 12 * 60 * 60;

    private readonly List<ExpeditionItemData> _shown = [];

    /// <summary>The end of the day whose expeditions are shown.</summary>
    private long _day;

    /// <summary>Seconds until there are new expeditions. The day is the server's, wherever the player's computer is.</summary>
    private static int LeftOfDay => TimeManager.GetInstance().GetLeftTimeByUUID(TankSystem.DayCountdown);

    private static long EndOfDay => (Clock.Wall / 1000) + LeftOfDay;

    public static void Query()
    {
        if (Own.Info is { } profile)
        {
            Own.Profile?.SendQueryAchievementRequest(profile.mUUID, Kind);
        }
    }

    /// <summary>What the heroes of an expedition must be worth, from the weakest demand up. It stays the same all day.</summary>
    public static string GetFgihtValues()
    {
        var day = EndOfDay;
        var key = Own.Info?.mUUID + LocalConstKey.ExpeditionFightValue;
        if (Preferences.GetString(key).Split('|') is [var known, { Length: > 0 } values, ..]
            && long.TryParse(known, CultureInfo.InvariantCulture, out var end) && IsSameDay(end, day))
        {
            return values;
        }

        var needs = ExpeditionRules.Needs(GameRes.Tables, Own.Info?.mPlayerLevel ?? 0);
        if (needs.Length > 0)
        {
            Preferences.Set(key, $"{day}|{needs}");
        }

        return needs;
    }

    public void Open()
    {
        GuideManager.GuideStepFinish(enGuide.GuideExpedition, 2);
        foreach (var item in mExpeditionItems)
        {
            // Each appears when it is known what it shows.
            item.IfExists()?.Object.Active = false;
        }

        mUseHeroItemInfoList.Clear();
        mUseHeroItemInfoList.AddRange(Own.Heroes?.GetOwnedHeroes() ?? []);
        Query();
    }

    public void OnCloseClick() => ExpeditionSgl.PopHidden();

    public void SetDisplay(List<AchievementItem> list)
    {
        var entries = list.Where(entry => entry is not null && entry.iAchievementItemType == Kind).ToList();
        entries.Sort(new CompareRandomAchievement());
        var needs = GetFgihtValues();
        _shown.Clear();
        for (var place = 0; place < entries.Count; place++)
        {
            var data = Describe(entries[place], ExpeditionRules.Need(needs, place));
            if (mExpeditionItems.ElementAtOrDefault(data.index).IfExists() is not { } item)
            {
                continue;
            }

            _shown.Add(data);
            item.SetDisplay(data, HandleExpeditionItemClickCallBack);
            if (data.iAchievementID == mCurrentExpedition?.iAchievementID)
            {
                Show(data);
            }
        }

        _day = EndOfDay;
        SetDscTime();
    }

    protected override void Created()
    {
        this.Listen(OnMessage);
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) =>
        {
            if (!IsSameDay(_day, EndOfDay))
            {
                Query();
            }
        });
        this.Listen(GlobalEventDef.EVENT_PLAYERINFO_REFRESHACHIEVEMENT, (_, args) => OnList(((EventArgs_PlayerAchievemnetQueue)args!).data));
        this.Listen(GlobalEventDef.EVENT_PIMM_ACTIVE_ARCHIVE, (_, args) => SetDisplay((List<AchievementItem>)args!));
        this.Listen(GlobalEventDef.EVENT_PLAYERINFO_ACHIEVEMENT_RECEIVE, (_, args) => OnReward(((EventArgs_AchievementeReceive)args!).data));
        if (mHeroGrid.Exists())
        {
            mHeroGrid.onSetCell += HandleSetCell;
            mHeroGrid.onCellClick += HandleCellClick;
        }
    }

    /// <summary>Each answer tells the end of the day a little differently.</summary>
    private static bool IsSameDay(long end, long other) => Math.Abs(end - other) < HalfADay;

    private static ExpeditionItemData Describe(AchievementItem entry, int need)
    {
        var place = entry.iAchievementType % FirstPlace;
        var left = entry.iMaxProgress - entry.iCurProgress;
        var (state, time) = entry switch
        {
            { bGetReward: true } => (ExpeditionStateType.ExpeditionStateType_Finish, entry.iCurProgress),
            { bNoActive: true } => (ExpeditionStateType.ExpeditionStateType_Enemy, entry.iMaxProgress),
            _ when left >= 1 => (ExpeditionStateType.ExpeditionStateType_Fight, left),
            _ => (ExpeditionStateType.ExpeditionStateType_Reward, entry.iCurProgress),
        };
        var type = place switch
        {
            TokenPlace => ExpeditionType.ExpeditionType_Token,
            DiamondPlace => ExpeditionType.ExpeditionType_Diamond,
            _ => ExpeditionType.ExpeditionType_Normal,
        };
        return new(entry.iAchievementID, type, state, time, [.. entry.lstTankUUID], Cells.Ints(entry.strReward), need, place);
    }

    private static void OnMessage(SCMessage msg)
    {
        switch (msg)
        {
            // The answer to a start may have got lost with the connection.
            case { iCmd: GAMECMD.CMD_RS_AUTH, scAuth.iResult: 0 }:
                Query();
                break;

            case { iCmd: GAMECMD.CMD_ACTIVE_ARCHIVE, scActiveArchive.iResult: not 0 and var reason }:
                Feedback.Refuse(reason);
                break;
        }
    }

    private void OnList(CMD_PLAYERINFO_ACHIEVEMENT_SC reply)
    {
        if (reply.iAchievementItemType == Kind)
        {
            SetDisplay(reply.szAchievementList);
        }
    }

    /// <summary>What the heroes have brought goes to the island.</summary>
    private void OnReward(CMD_PLAYERINFO_ACHIEVEMENT_RECEIVE_SC reply)
    {
        if (reply.iResult != 0 || _shown.Find(data => data.iAchievementID == reply.iAchievementID) is not { } back)
        {
            return;
        }

        var awards = new List<AwardUnit>();
        foreach (var goods in back.iRewardShopIDs.Select(ShopFactory.GetInstance().GetShopItem).OfType<Rows.ShopItem>())
        {
            for (var i = 0; i < goods.mCount; i++)
            {
                ElementFactory.SendElementToMap(goods.mItemID);
            }

            awards.Add(new() { iId = goods.mItemID, iType = enAwardType.enAwardType_Element, iVal = goods.mCount });
        }

        // The island below takes it in. Whoever has more teams at the quay comes back to them.
        var isMore = _shown.Exists(data => data != back && data.mStateType == ExpeditionStateType.ExpeditionStateType_Reward);
        ExpeditionSgl.PopHidden();
        UIRewardsShowSgl.GetInstance().Open(awards, e: isMore ? static _ => ExpeditionSgl.GetInstance().Open() : null);
        Own.Profile?.SendAchievementRedRequest(Kind);
    }

    private void SetDscTime()
    {
        Cancel(DscTime);
        DscTime();
        Every(1, 1, DscTime);
    }

    private void DscTime() => mLabelDscTime.IfExists()?.Text =
        LocManager.GetInstance().Format(NewIn, GameTool.GetInstance().GetFreeChestDscTimeBySecond(Math.Max(LeftOfDay, 1)));
}

[Screen("Expedition", enFuncName.enFuncName_Pimm_Expedition, hidesBottom: true)]
public sealed class ExpeditionSgl : ScreenSgl<ExpeditionSgl, ExpeditionScript>
{
    public void Open() => Show()?.Open();

    [Door(enFunctionOpen.KEY_FUNCTION_EXPEDITION)]
    private static void Enter(enFunctionOpen function) => GetInstance().Open();
}
