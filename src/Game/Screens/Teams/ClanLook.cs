using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>What all screens of clans show alike. A widget that a template lacks is null.</summary>
internal static class ClanLook
{
    private const int Everybody = 1745, OnRequest = 1746, Nobody = 1747;

    public static void ShowFlag(UITextureInfo? picture, int flag) =>
        picture.IfExists()?.SetDisplay(FightTeamFactory.GetInstance().GetTeamFlagItem(flag)?.mIcon);

    public static void ShowPortrait(UITextureInfo? picture, int head) => picture.IfExists()?.SetDisplay(PlayerFactory.GetInstance().GetHeadPortraitIcon(head));

    /// <summary>A clan in a list.</summary>
    public static void Show(TeamListInfo team, UITextureInfo? flag, Label? name, Label? cups, Label? members)
    {
        ShowFlag(flag, team.iTeamFlagID);
        Write(name, team.strTeamName);
        Write(cups, GameTool.Grouped(team.iSeasonCupNum));
        Write(members, $"{team.iTeamMemberCount}/{team.iTeamMaxMemberCount}");
    }

    public static void Show(
        ITeamFacts team,
        UITextureInfo? flag = null,
        Label? name = null,
        Label? level = null,
        Label? members = null,
        Label? cups = null,
        Label? activity = null,
        Label? code = null,
        Label? notice = null,
        Label? type = null)
    {
        ShowFlag(flag, team.iTeamFlagID);
        Write(name, team.strTeamName);
        Write(level, GameTool.ShortLevel(team.iTeamLevel));
        Write(members, $"{team.iMemberCount}/{team.iMemberMaxCount}");
        Write(cups, GameTool.Grouped(team.iTeamCupNum));
        Write(activity, GameTool.Grouped(team.iTeamActivity));
        Write(code, team.strTeamUIDCode);
        Write(notice, NoticeOf(team));
        Write(type, TextOf(team.iTeamType));
    }

    /// <summary>How much of the gold for the next level has been given.</summary>
    public static void ShowProgress(ITeamFacts team, ProgressBar? bar, Label? label)
    {
        var cost = FightTeamFactory.GetInstance().GetTeamGroupItem(team.iTeamLevel)?.mUpCost ?? 0;
        var given = FightTeamFactory.GetInstance().curUpFightTeamGold(team.iTeamLevel, team.iTeamLevelProcess);
        bar.IfExists()?.Value = cost < 1 ? 1 : given / (float)cost;
        Write(label, cost < 1 ? "max" : $"{GameTool.Grouped(given)}/{GameTool.Grouped(cost)}");
    }

    public static void Show(
        TeamMember member,
        UITextureInfo? portrait,
        Label? name,
        Label? level = null,
        Label? state = null,
        Label? duty = null,
        Label? contribution = null)
    {
        ShowPortrait(portrait, member.iHeadID);
        Write(name, member.strName);
        Write(level, $"{Math.Max(member.iPlayerLevel, 1)}");
        Write(state, StateOf(member));
        Write(duty, FightTeamFactory.GetJobNameByType(member.iMemberRight));
        Write(contribution, GameTool.Grouped(member.iTotalContribution));
    }

    /// <summary>What a member is doing, or when he was here.</summary>
    public static string StateOf(TeamMember member) => member.bOnline switch
    {
        ClanRules.MemberIsHere => Text((int)enLanguage.KEY_FANSSTATE_ONLINE),
        ClanRules.MemberFights => Text((int)enLanguage.KEY_FANSSTATE_INFIGHT),
        ClanRules.MemberIsAway => GameManager.GetInstance().GetDscTimeDes(member.iOnLineTime),
        _ => Text((int)enLanguage.KEY_FANSSTATE_OFFLINE),
    };

    /// <summary>What a clan says of itself. Captains who say nothing leave that to the game.</summary>
    public static string NoticeOf(ITeamFacts team) => team.strTeamNotice.Length > 0 ? team.strTeamNotice : Text((int)enLanguage.KEY_FIGHTTEAM_DEFULTNOTICEDES);

    /// <summary>Who may join.</summary>
    public static string TextOf(em_team_type type) => Text(type switch
    {
        em_team_type.em_team_type_close => Nobody,
        em_team_type.em_team_type_aprove => OnRequest,
        _ => Everybody,
    });

    /// <summary>Rows of a new list come in one after the other.</summary>
    public static void FadeIn(ZqBaseCellScript cell, int place, float seconds)
    {
        cell.Object.Get<Widget>()?.Alpha = 0;
        var fade = cell.Object.Ensure<TweenAlpha>();
        (fade.From, fade.To, fade.Duration, fade.Delay) = (0, 1, seconds, 0.1f + 0.05f * place);
        fade.Restart();
    }

    private static void Write(Label? label, string text) => label.IfExists()?.Text = text;

    private static string Text(int id) => LocManager.GetInstance().GetText(id) ?? "";
}
