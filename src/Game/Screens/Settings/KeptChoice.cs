using Pimm.Engine.Ui;

namespace Pimm.Game.Screens.Settings;

/// <summary>On a switch: keeps on this machine, under a name, what the player has chosen.</summary>
public sealed class KeptChoice : Component
{
    public string strKey = "";

    /// <summary>What is kept while the switch is on, 0 or 1. Names and numbers are older than this game, and some count backwards.</summary>
    public int OnValue = 1;

    /// <summary>For a player who has never chosen.</summary>
    public int AtFirst;

    protected override void Created()
    {
        if (Object.Has<Toggle>(out var choice))
        {
            choice.On = Preferences.GetInt(strKey, AtFirst) == OnValue;
            choice.Change.Add(isOn => Preferences.Set(strKey, isOn ? OnValue : 1 - OnValue));
        }
    }
}
