using System.Collections.Frozen;
using System.Globalization;
using System.Reflection;
using Pimm.Core;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>This method shows what links of a kind name: "player#id" calls the one marked [Link("player")] with the id.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class LinkAttribute(string kind) : Attribute
{
    public string Kind { get; } = kind;
}

/// <summary>
/// Where touched links lead: a kind and its values, with '#' between them. They come with texts from outside, so what is missing
/// in them leads nowhere.
/// </summary>
public static class RichLink
{
    private static readonly FrozenDictionary<string, Action<string, SceneObject?>> Targets = (
        from type in typeof(RichLink).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        from link in method.GetCustomAttributes<LinkAttribute>()
        select (link.Kind, Show: method.CreateDelegate<Action<string, SceneObject?>>())).ToFrozenDictionary(link => link.Kind, link => link.Show);

    /// <summary>Shows somebody or something by id. Nothing happens as long as no screen shows the kind.</summary>
    /// <param name="anchor">What was touched, for cards that open beside it.</param>
    public static void Show(string kind, string id, SceneObject? anchor = null)
    {
        if (id.Length > 0 && Targets.TryGetValue(kind, out var show))
        {
            show(id, anchor);
        }
    }

    public static void Follow(string? link)
    {
        switch (link?.Split('#'))
        {
            case ["RoomID", var id, var inviter, var owner, ..] when int.TryParse(id, CultureInfo.InvariantCulture, out var room):
                if (CurrentGame.Now.mRoomID > 0)
                {
                    Feedback.Warn(enLanguage.KEY_FIGHTTEAM_INVIATATION_INROOM);
                }

                GoingAway.AskAboutUnsaved(() => Own.Profile?.SendAnswerInvitationRequest(room, inviter, owner));
                break;

            case ["Join", var player, var team, ..]:
                AskToAccept(player, team);
                break;

            case [var kind, var id, ..]:
                Show(kind, id);
                break;
        }
    }

    private static void AskToAccept(string player, string team)
    {
        var texts = LocManager.GetInstance();
        var question = new MessageBoxData
        {
            mMessageBoxType = enMessageBoxType.enType_YES_NO,
            mContent = texts.GetText(enLanguage.KEY_FIGHTTEAM_MESSAGE_ACCEPT_APPLY),
            mLeftBtnDes = texts.GetText(enLanguage.KEY_MESSAGEBOX_CANCEL),
            mRightBtnDes = texts.GetText(enLanguage.KEY_MESSAGEBOX_OK),
        };
        UIMessageBoxSgl.GetInstance().Open(question, answer =>
        {
            if (answer == enClickType.enType_YES && MayAccept(team))
            {
                Own.Clan?.SendDealWithApplyRequest(team, player, 1);
            }

            UIMessageBoxSgl.PopHidden();
        });
    }

    /// <summary>Nobody takes others into a team that isn't his own.</summary>
    private static bool MayAccept(string team) =>
        Own.Info is { } profile && profile.mFightTeamUUID == team
        && ClanRules.MayAnswerApplications(profile.mFightMemberRight);
}
