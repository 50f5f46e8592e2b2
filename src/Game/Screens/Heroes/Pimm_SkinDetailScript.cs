using Pimm.Game.Player;

namespace Pimm.Game.Screens;

/// <summary>The skins of a hero.</summary>
public sealed class Pimm_SkinDetailScript : RolePage
{
    /// <summary>Told which skin the player looks at.</summary>
    [NotAValue]
    public Action<int>? mSelectSkin { get; set; }

    public override void SetDisplay(TankItemInfo hero, bool isNew)
    {
    }
}
