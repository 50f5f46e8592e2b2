using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>One of the player's heroes, to choose from.</summary>
public sealed class BattleTankSelectItemScript : Component
{
    private const string Place = "slot_blue";

    public UITextureInfo? mTank;
    public Sprite? mHighLight;

    /// <summary>What it takes to play the hero, where he is a card.</summary>
    public Label? mCost;
    public SceneObject? mCostObj;

    private Action<int>? OnClickEvent;
    private int mTankId;

    public int TankID => mTankId;

    public void SetDisplay(int iTankID, Action<int> onClick)
    {
        (mTankId, OnClickEvent) = (iTankID, onClick);
        var hero = Own.Heroes?.GetOwnedHeroes().Find(own => own.mTankID == iTankID);
        mTank.IfExists()?.SetDisplay(TankFactory.GetInstance().GetKnownSkin(iTankID, hero?.iCurSkin ?? 0)?.mUIArtName);
        mCostObj.IfExists()?.Active = false;
        Object.Get<Sprite>().IfExists()?.Image = Place;
        SetHighlight(false);
    }

    /// <summary>Shows a hero as a card of the hand, which he is for everybody alike. He may be a borrowed one.</summary>
    public void ShowCard(int hero, Action<int> onClick)
    {
        SetDisplay(hero, onClick);
        if (TankFactory.GetInstance().GetTankItem(hero) is { } row)
        {
            if (Own.Heroes?.GetOwnedHeroes().Exists(own => own.mTankID == hero) != true)
            {
                mTank.IfExists()?.SetDisplay(row.mUIArtName);
            }

            Object.Get<Sprite>().IfExists()?.Image = GameTool.GetInstance().GetCardQualityBG(GameTool.GetHeroCardQuality(row.mQuilty));
            mCost.IfExists()?.Text = row.mEnergyPoint.ToString(CultureInfo.InvariantCulture);
            mCostObj.IfExists()?.Active = true;
        }
    }

    public void SetHighlight(bool isOn) => (mHighLight.IfExists()?.Object)?.Active = isOn;

    public void OnClickE() => OnClickEvent?.Invoke(mTankId);
}
