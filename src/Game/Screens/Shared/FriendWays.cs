using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>What the player can do with somebody else whom he sees in the hall: fight him, write to him, visit him.</summary>
public sealed class FriendWays : Component
{
    private string _player = "", _name = "";

    /// <summary>Nobody fights or visits himself.</summary>
    public void Show(string player, string name)
    {
        (_player, _name) = (player, name);
        Object.Active = player.Length > 0 && player != GameManager.GetInstance().GetActor()?.GetPlayInfoData()?.mUUID;
    }

    public void OnFight() => Own.Profile?.SendFightRequest(_player);

    public void OnWrite() => RichLink.Show("talk", $"{_player}#{_name}");

    /// <summary>No screen is to lie over the island.</summary>
    public void OnVisit()
    {
        TileMapEditorManager.QueryPlayerMap(_player);
        UIRootCacheManager.DoClear();
    }
}
