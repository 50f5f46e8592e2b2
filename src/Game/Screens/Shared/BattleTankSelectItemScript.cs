using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>One of the player's heroes, to choose from.</summary>
public sealed class BattleTankSelectItemScript : Component
{
    public UITextureInfo? mTank;
    public Sprite? mHighLight;

    private Action<int>? OnClickEvent;
    private int mTankId;

    public int TankID => mTankId;

    public void SetDisplay(int iTankID, Action<int> onClick)
    {
        (mTankId, OnClickEvent) = (iTankID, onClick);
        var hero = Own.Heroes?.GetOwnedHeroes().Find(own => own.mTankID == iTankID);
        mTank.IfExists()?.SetDisplay(TankFactory.GetInstance().GetTankSkinItemByID(hero?.iCurSkin ?? 0)?.mUIArtName);
        SetHighlight(false);
    }

    public void SetHighlight(bool isOn) => (mHighLight.IfExists()?.Object)?.Active = isOn;

    public void OnClickE() => OnClickEvent?.Invoke(mTankId);
}
