using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Guide;

/// <summary>The guide's own layer above everything else. It is there from its first use until <see cref="OpenerSgl{TSelf, TScript}.Hidden"/>.</summary>
[Screen("GuidePanel")]
public sealed class GuidePanelSgl : OpenerSgl<GuidePanelSgl, GuidePanelScript>
{
    /// <summary>Null while there is no interface.</summary>
    public GuidePanelScript? GuidePanelSignleton => Show();
}
