using Pimm.Game.Ui;
namespace Pimm.Game.Screens.Shared;

/// <summary>Says what a reward is, beside the finger that holds it.</summary>
[Screen("CommonTip")]
public sealed class CommonTipSgl : OpenerSgl<CommonTipSgl, CommonTipScript>
{
    /// <param name="data">An OpenChestResult or an AwardUnit.</param>
    public void Open(object? data) => Show()?.RefreshUI(data);
}
