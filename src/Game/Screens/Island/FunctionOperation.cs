using Pimm.Core.Events;
using Pimm.Game.Base;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Island;

/// <summary>
/// The door of a building outside the player's tiles. It opens a part of the game, or says from when on that is possible.
/// Beside it stand the building, its red mark "ic_sign", and for some a box that waits: "zcj_box_yz", "zcj_box_daily".
/// </summary>
public sealed class FunctionOperation : Component
{
    /// <summary>Asks the server only whether there is something new.</summary>
    private const int RedState = 1;

    private const float SecondsBetweenLooks = 2;

    /// <summary>Teams stay away for hours, and come back also while the player is at home.</summary>
    private const float SecondsBetweenQuestions = 60;

    public PimmFuncitonOperation mType { get; set; }

    private enFunctionOpen Function => mType switch
    {
        PimmFuncitonOperation.PimmFuncitonOperation_Expedition => enFunctionOpen.KEY_FUNCTION_EXPEDITION,
        PimmFuncitonOperation.PimmFuncitonOperation_RiskClass => enFunctionOpen.KEY_FUNCTION_RESONANCE,
        PimmFuncitonOperation.PimmFuncitonOperation_Shop => enFunctionOpen.KEY_FUNCTION_PIMM_SHOP,
        PimmFuncitonOperation.PimmFuncitonOperation_FightTeam => enFunctionOpen.KEY_FUNCTION_UNION,
        PimmFuncitonOperation.PimmFuncitonOperation_Arean => enFunctionOpen.KEY_FUNCTION_ARENA,
        PimmFuncitonOperation.PimmFuncitonOperation_DailyGift => enFunctionOpen.KEY_FUNCTION_DAILYGIFT,
        PimmFuncitonOperation.PimmFuncitonOperation_ForeignLand => enFunctionOpen.KEY_FUNCTION_EXOTIC,
        PimmFuncitonOperation.PimmFuncitonOperation_Smithy => enFunctionOpen.KEY_FUNCTION_IRON_SMITHY,
        PimmFuncitonOperation.PimmFuncitonOperation_UpgradeBuild => enFunctionOpen.KEY_FUNCTION_BUILD,
        PimmFuncitonOperation.PimmFuncitonOperation_Fight => enFunctionOpen.KEY_FUNCTION_PVE,
    };

    public void Open()
    {
        if (mType == PimmFuncitonOperation.PimmFuncitonOperation_UpgradeBuild)
        {
            Object.Get<UpgradeBuild>().IfExists()?.OnUpgrade();
        }
        else
        {
            Doors.Ask(Function);
        }
    }

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_PLAYERINFO_ACHIEVEMENTRED, HandleAchievementRedEvent);
        this.Listen(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_APPLYREDPOINT, (_, _) => MarkClan());
        this.Listen(GlobalEventDef.EVENT_UI_CHAT_RED, (_, _) => MarkClan());
        this.Listen(GlobalEventDef.EVENT_PIMM_QUERY_ARENA_RECORD_LIST, HandleQueryArenaRecordEvent);

        // With the server's new day a season may have ended, which it tells whoever asks.
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => AskForAttacks());
    }

    protected override void FirstFrame()
    {
        AskForAttacks();

        // After a battle the building is new, and what waits in it was told long ago.
        MarkClan();
        if (mType is PimmFuncitonOperation.PimmFuncitonOperation_Smithy or PimmFuncitonOperation.PimmFuncitonOperation_ForeignLand)
        {
            Every(0, SecondsBetweenLooks, LookInside, realTime: true);
        }
        else if (mType == PimmFuncitonOperation.PimmFuncitonOperation_Expedition)
        {
            Every(
                SecondsBetweenQuestions,
                SecondsBetweenQuestions,
                static () => Own.Profile?.SendAchievementRedRequest(enAchievementItemType.enAchievementItemType_Conquer),
                realTime: true);
        }
    }

    private void AskForAttacks()
    {
        if (mType == PimmFuncitonOperation.PimmFuncitonOperation_Arean)
        {
            Own.Profile?.SendQueryArenaRecordList(RedState);
        }
    }

    /// <summary>The smith has finished something, or there is a key for a box.</summary>
    private void LookInside() => Mark(
        CoinInfoPanel.isFuncitonOpen((int)Function, isTips: false)
        && (mType == PimmFuncitonOperation.PimmFuncitonOperation_Smithy
            ? Own.Info?.mBlackSmith is { itemComposeEquipmentDst.iItemID: > 0, iComposeEquipmentLeft: <= 0 }
            : Own.Bag?.GetSameItemCount(KnownNumbers.HarbourKey) > 0));

    private void HandleAchievementRedEvent(int iEventID, object? args)
    {
        if (mType == PimmFuncitonOperation.PimmFuncitonOperation_Expedition
            && args is EventArgs_AchievementeRed { data: { iAchievementItemType: enAchievementItemType.enAchievementItemType_Conquer } news })
        {
            Mark(news.bIsRed && CoinInfoPanel.isFuncitonOpen((int)Function, isTips: false), "zcj_box_yz");
        }
        else if (mType == PimmFuncitonOperation.PimmFuncitonOperation_DailyGift
            && args is EventArgs_AchievementeRed { data.iAchievementItemType: enAchievementItemType.enAchievementItemType_Conquer })
        {
            Mark(
                Own.Info?.IsGiftWaiting == true && CoinInfoPanel.isFuncitonOpen((int)Function, isTips: false),
                "zcj_box_daily");
        }
    }

    private void MarkClan()
    {
        if (mType == PimmFuncitonOperation.PimmFuncitonOperation_FightTeam && Own.Clan is { } clan)
        {
            Mark(clan.bIsApplyRed || Own.Profile?.bChatRed == true);
        }
    }

    private void HandleQueryArenaRecordEvent(int iEventID, object? args)
    {
        if (mType == PimmFuncitonOperation.PimmFuncitonOperation_Arean)
        {
            Mark(Own.Profile?.bBattleHistoryRedPoint == true);
        }
    }

    /// <summary>Shows or hides what tells from afar that something waits inside.</summary>
    private void Mark(bool isRed, string box = "")
    {
        foreach (var item in Object.Parent!.Children)
        {
            if (item.Name == "ic_sign" || item.Name == box)
            {
                item.Active = isRed;
            }
        }
    }
}
