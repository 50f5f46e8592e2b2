using System.Globalization;
using Pimm.Core;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>The way to the player, and what many screens ask about the player.</summary>
public sealed class GameManager : ZqSingleton<GameManager>
{
    private Actor? mActor;

    /// <summary>Who has logged in, as the server wants to hear it.</summary>
    [NotAValue]
    public GameAccount? Account { get; private set; }

    /// <summary>The battle has ended: tanks stand still, and shots and skills no longer show.</summary>
    public bool mGameOver { get; set; }

    /// <summary>The tip of the loading screen, text 300 and following.</summary>
    public int iLoadTextIndex { get; set; } = 1;

    protected override void Created() => Every(0, 1, ForgeOn, realTime: true);

    /// <summary>The player, or null before the first login.</summary>
    public Actor? GetActor() => mActor;

    /// <summary>
    /// Makes the player of an account, at each login. When the connection has only come back, the player stays; nothing
    /// of another account does.
    /// </summary>
    public void CreateActorFromNet(string strUserUUID, GameAccount? account = null)
    {
        if (mActor is null || Account?.strUUID != strUserUUID)
        {
            mActor?.Release();
            mActor = EntityManager.GetInstance().CreateEntityCommon<Actor>(new EntityCreateCtx());
        }

        Account = account ?? new() { strUUID = strUserUUID };
    }

    /// <summary>How long ago somebody was online.</summary>
    public string GetDscTimeOnLineDes(int iTimes) => DscTime(iTimes, days: 541, hours: 542, minutes: 543);

    /// <summary>How long something still takes.</summary>
    public string GetDscTimeAfterDes(int iTimes) => DscTime(iTimes, days: 825, hours: 823, minutes: 824);

    /// <summary>How long ago something happened.</summary>
    public string GetDscTimeDes(int iTimes) =>
        iTimes < 60 ? LocManager.GetInstance().GetText(682) ?? "" : DscTime(iTimes, days: 786, hours: 787, minutes: 788);

    public string GetGlobalstrByKey(enGlobal enType) => PlayerFactory.GetInstance().GetGlobalValue(enType);

    /// <summary>Whether the player has so much of a currency.</summary>
    public bool CheckMoney(enMonetaryUnitType enType, int iMoney) => enType switch
    {
        enMonetaryUnitType.enMonetaryUnitType_Gold => CheckMoney(enPropId.enPropId_Gold, iMoney),
        enMonetaryUnitType.enMonetaryUnitType_GEM => CheckMoney(enPropId.enPropId_Diamond, iMoney),
        enMonetaryUnitType.enMonetaryUnitType_CocoaBeans => CheckMoney(enPropId.enPropId_CocoaBeans, iMoney),
        _ => false,
    };

    /// <inheritdoc cref="CheckMoney(enMonetaryUnitType, int)"/>
    public bool CheckMoney(enPropId enType, int iMoney)
    {
        switch (enType)
        {
            case enPropId.enPropId_Gold:
                return (mActor?.GetGold() ?? 0) >= iMoney;

            case enPropId.enPropId_Diamond:
                return (mActor?.GetDiamond() ?? 0) >= iMoney;

            case enPropId.enPropId_CocoaBeans:
                return (mActor?.GetCocoaBeans() ?? 0) >= iMoney;

            default:
                Log.Error($"未知类型 {enType}");
                return false;
        }
    }

    /// <summary>Whether a kind of battle needs no explanation: it has been given, or the player can't fight so yet.</summary>
    public bool GetGuideOpen(enGuideOpen enType)
    {
        if (GuideKey(enType) is not { } key || Preferences.GetInt(key, 1) == 0)
        {
            return true;
        }

        return enType switch
        {
            enGuideOpen.enGuideOpen_Type_OneToOneFight => IsBelow(enGlobal.KEY_1V1FIGHTSTART_SEGMENT, profile => profile.mSegmentID),
            enGuideOpen.enGuideOpen_Type_TeamFight => IsBelow(enGlobal.KEY_TEAMFIGHTSTART_SEGMENT, profile => profile.mSegmentID),
            enGuideOpen.enGuideOpen_Type_OneHitFight => IsBelow(enGlobal.KEY_ONEHITSTART_SEGMENT, profile => profile.mTeamSegmentID),
            enGuideOpen.enGuideOpen_Type_CoustomFight => IsBelow(enGlobal.KEY_CUSTOMSTART_SEGMENT, profile => profile.mSegmentID),
            _ => false,
        };
    }

    /// <summary>Remembers that a kind of battle has been explained.</summary>
    public void SetGuideOpen(enGuideOpen enType)
    {
        if (enType == enGuideOpen.enGuideOpen_Type_FirstFight)
        {
            Preferences.Set("IsGuideFin", 1);
        }

        if (GuideKey(enType) is { } key)
        {
            Preferences.Set(key, 0);
        }
    }

    /// <summary>The forge works on while the player does something else.</summary>
    private void ForgeOn()
    {
        if (GetActor()?.GetPlayInfoData()?.mBlackSmith is { iComposeEquipmentLeft: > 0 } smith)
        {
            smith.iComposeEquipmentLeft--;
        }
    }

    private static string DscTime(int seconds, int days, int hours, int minutes)
    {
        var (text, number) = seconds switch
        {
            >= 86400 => (days, seconds / 86400),
            >= 3600 => (hours, seconds / 3600),
            _ => (minutes, seconds / 60),
        };
        return LocManager.GetInstance().Format(text, number);
    }

    private static string? GuideKey(enGuideOpen type)
    {
        var suffix = type switch
        {
            enGuideOpen.enGuideOpen_Type_MiscFight => "MiscGuide",
            enGuideOpen.enGuideOpen_Type_OneToOneFight => "1V1Guide",
            enGuideOpen.enGuideOpen_Type_TeamFight => "5V5Guide",
            enGuideOpen.enGuideOpen_Type_OneHitFight => "OneHitGuide",
            enGuideOpen.enGuideOpen_Type_CoustomFight => "CoustomGuide",
            enGuideOpen.enGuideOpen_Type_FirstFight => "FirstFightGuide",
            _ => null,
        };
        return suffix is null
            ? null
            : string.Create(
                CultureInfo.InvariantCulture,
                $"{Preferences.GetString(LocalConstKey.UserUUID)}{Preferences.GetInt(LocalConstKey.ZoneId, -1)}{suffix}");
    }

    private bool IsBelow(enGlobal tier, Func<PlayInfoData, int> own) =>
        mActor?.GetPlayInfoData() is not { } profile || own(profile) < PlayerFactory.GetInstance().GetGlobalInt(tier);
}
