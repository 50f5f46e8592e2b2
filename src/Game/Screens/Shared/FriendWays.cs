using Pimm.Core;
using Pimm.Game.Base;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>What the player can do with somebody else whom he sees in the hall: fight him, look on while he fights, write to him, visit him.</summary>
public sealed class FriendWays : Component
{
    private const int Invited = 93759;

    /// <summary>Is there while he fights.</summary>
    public SceneObject? mWatchObj;

    /// <summary>Whoever is a guest there already can't come once more.</summary>
    public SceneObject? mVisitObj;

    private string _player = "", _name = "";

    private static bool IsInRoom => CurrentGame.Now.mRoomID > 0;

    /// <summary>Asks somebody into the room in which the player waits.</summary>
    public static void Invite(string player, string name)
    {
        Own.Profile?.SendInvitationRequest(CurrentGame.Now.mRoomID, player);
        Feedback.GoodNews(LocManager.GetInstance().Format(Invited, UIRichText.Plain(name)));
    }

    /// <summary>Asks to see somebody's battle.</summary>
    public static void Watch(string player) => GoingAway.Ask(() => Own.Profile?.SendWatchRequest(player));

    /// <summary>Nobody fights or visits himself.</summary>
    public void Show(string player, string name, bool canWatch)
    {
        (_player, _name) = (player, name);
        mWatchObj.IfExists()?.Active = canWatch;
        mVisitObj.IfExists()?.Active = !TileMapEditorManager.IsAt(player);
        Object.Active = player.Length > 0 && player != Own.Info?.mUUID;
    }

    /// <summary>Whoever waits in a room already fights him there.</summary>
    public void OnFight()
    {
        if (IsInRoom)
        {
            Invite(_player, _name);
        }
        else
        {
            var player = _player;
            GoingAway.AskAboutUnsaved(() => Own.Profile?.SendFightRequest(player));
        }
    }

    public void OnWatch() => Watch(_player);

    public void OnWrite() => RichLink.Show("talk", $"{_player}#{_name}");

    /// <summary>No screen is to lie over the island.</summary>
    public void OnVisit()
    {
        var player = _player;
        GoingAway.Ask(() =>
        {
            TileMapEditorManager.QueryPlayerMap(player);
            UIRootCacheManager.DoClear();
        });
    }
}
