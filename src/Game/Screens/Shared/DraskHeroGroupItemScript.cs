using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>A cell with two heroes side by side. Each object is called like its hero's number, so that the list knows who was clicked.</summary>
public sealed class DraskHeroGroupItemScript : ZqBaseCellScript
{
    private static readonly Color Missing = Color.FromBytes(140, 140, 140);

    // One of each for a hero.
    public List<SceneObject> mHeroObjs = [];
    public List<Sprite> mTextureBgs = [];
    public List<UITextureInfo> mTextureHeads = [];

    /// <summary>The signs of their kinds of attack.</summary>
    public List<Sprite> mADTypeBGs = [];

    public static string GetQuiltyBorderString(int iQuilty) => iQuilty switch
    {
        2 => "btn_hero_blue",
        3 => "btn_hero_purple",
        4 => "btn_hero_orange",
        _ => "btn_hero_green",
    };

    public void SetDisplay(TankItemInfo? tankItemInfo1, TankItemInfo? tankItemInfo2)
    {
        Show(0, tankItemInfo1);
        Show(1, tankItemInfo2);
    }

    public void OnHeroClick(SceneObject hero) => onCellSelect?.Invoke(mRow, mCol, hero);

    private void Show(int place, TankItemInfo? hero)
    {
        if (place >= mHeroObjs.Count)
        {
            return;
        }

        mHeroObjs[place].Active = hero is not null;
        if (hero is null)
        {
            return;
        }

        var color = hero.mIsGet ? Color.White : Missing;
        mHeroObjs[place].Name = hero.mTankID.ToString(CultureInfo.InvariantCulture);
        (mTextureBgs[place].Image, mTextureBgs[place].Color) = (GetQuiltyBorderString(hero.iCurQuilty), color);
        if (TankFactory.GetInstance().GetTankItem(hero.mTankID) is { } row)
        {
            mTextureHeads[place].SetDisplay(row.mUIArtName);
            mTextureHeads[place].Object.Get<Picture>()?.Color = color;
            mADTypeBGs[place].Object.Active = row.mNPCType == 0;
            (mADTypeBGs[place].Image, mADTypeBGs[place].Color) = (TankFactory.GetInstance().GetADTypeSmallSpriteName(row.mID), color);
        }
    }
}
