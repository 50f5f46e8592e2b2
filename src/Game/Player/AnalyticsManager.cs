using Pimm.Core;
using Pimm.Game.Config;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>Reports how the game is used. Events, their values and their names are what the evaluation knows.</summary>
public sealed class AnalyticsManager : ZqSingleton<AnalyticsManager>
{
    private const string RulePrefix = "enRoomGameRule_";

    private string? m_PlayerAccount;

    /// <summary>Where the reports go.</summary>
    [NotAValue]
    public IAnalyticsService Service { get; set; } = new AnalyticsLog();

    public void Init() => Event("start_app");

    public void Event(string eventId) => Service.Report(eventId, []);

    public void Event(string eventId, string label) => Service.Report(eventId, [(label, label)]);

    public void Event(string eventId, params (string Name, string Value)[] attributes) => Service.Report(eventId, attributes);

    /// <summary>Says who plays. The first account counts until the program ends.</summary>
    public void SetAccount(string uuid)
    {
        if (m_PlayerAccount is null)
        {
            m_PlayerAccount = uuid;
            Service.Describe("account", uuid);
        }
    }

    public void SetLevel(int level) => Describe("level", $"{level}");

    public void SetAccountName(string name) => Describe("name", name);

    public void SetGameServer(string serverName) => Describe("server", serverName);

    /// <summary>Tells the kind of a login from outside; others have none.</summary>
    public void SetAccountType(string ssoType)
    {
        if (ssoType is LocalConstKey.SSOFacebookPrefix or LocalConstKey.SSOGooglePrefix or LocalConstKey.SSOApplePrefix)
        {
            Describe("type", ssoType);
        }
    }

    public void OnMissionBegin(string missionName) => Service.Report("mission_begin", [("name", missionName)]);

    public void OnMissionComplete(string missionName) => Service.Report("mission_complete", [("name", missionName)]);

    public void OnMissionFail(string missionName, string failedCause) =>
        Service.Report("mission_fail", [("name", missionName), ("cause", failedCause)]);

    public void PlayBattleStartEvent(RoomGameRule roomGameRule) => Event("battle_start", BattleValues(roomGameRule));

    /// <param name="failedCause">Why a battle that wasn't won ended.</param>
    public void PlayBattleEvent(RoomGameRule roomGameRule, enGameResule gameResule, string failedCause)
    {
        if (CurrentGame.Now.mWatch)
        {
            return;
        }

        Event("battle_finish", [.. BattleValues(roomGameRule), ("result", $"{gameResule}")]);
        if (PVEFactory.GetInstance().PvELevelItem(CurrentGame.Now.mPVELevelID) is not { } level)
        {
            return;
        }

        var mission = $"{level.mAreaId}-{level.mID}";
        if (gameResule == enGameResule.enGameResule_Win)
        {
            OnMissionComplete(mission);
        }
        else
        {
            OnMissionFail(mission, failedCause);
        }
    }

    private static (string Name, string Value)[] BattleValues(RoomGameRule rule)
    {
        var count = ("count", $"{Preferences.GetInt(LocalConstKey.DailyBattle + rule, 1)}");
        return rule is >= RoomGameRule.enRoomGameRule_Misc and <= RoomGameRule.enRoomGameRule_Commander
            ? [("FightMode", $"{rule}"[RulePrefix.Length..]), count]
            : [count];
    }

    private void Describe(string property, string value)
    {
        if (m_PlayerAccount is not null)
        {
            Service.Describe(property, value);
        }
    }
}
