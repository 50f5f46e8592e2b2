using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>What the player owns of each currency, as it changes.</summary>
public sealed class UIProperty : Component
{
    public Label? mGoldValue;
    public Label? mDiamondValue;

    /// <summary>Cocoa beans.</summary>
    public Label? mBangValue;
    public Label? mSteelValue;
    public Label? mWoodValue;

    public void SetDisplay()
    {
        this.Listen(GlobalEventDef.EVENT_GLOBAL_REFRESH_PROPRERTY, HandleProperyRefreshEvent);
        if (GameManager.GetInstance().GetActor() is { } player)
        {
            HandleProperyRefreshEvent((int)GlobalEventDef.EVENT_GLOBAL_REFRESH_PROPRERTY, new EventArgs_RefreshProperty
            {
                mDiamond = player.GetDiamond(),
                mGold = player.GetGold(),
                mCocoaBeans = player.GetCocoaBeans(),
                mSteel = player.GetIron(),
                mWood = player.GetSource(),
            });
        }
    }

    public void HandleProperyRefreshEvent(int iEventID, object? args)
    {
        if (args is EventArgs_RefreshProperty now)
        {
            Show(mGoldValue, now.mGold);
            Show(mDiamondValue, now.mDiamond);
            Show(mBangValue, now.mCocoaBeans);
            Show(mSteelValue, now.mSteel);
            Show(mWoodValue, now.mWood);
        }
    }

    protected override void FirstFrame() => SetDisplay();

    private static void Show(Label? label, int value) => label.IfExists()?.Text = GameTool.Grouped(value);
}
