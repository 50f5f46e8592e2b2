using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Creatures;

/// <summary>The card of a skin: what it gives the hero now, what its next level would give, and what that costs.</summary>
public sealed class Pimm_SkinItemScript : Component
{
    private const int IsAtTop = 1338, Upgrade = 125;

    private static readonly string[] Icons = ["ic_shuxing_STR", "ic_shuxing_AGI", "ic_shuxing_INT"];

    public Label? mLabelTitle;
    public Sprite? mSpriteSkinQuilty;
    public UITextureInfo? mTextureHero;
    public Sprite? mSpriteHeroQuilty;
    public Label? mLabelLevel;

    /// <summary>What the skin gives, and what its next level adds.</summary>
    public List<Sprite> mSpriteProperties = [];
    public List<Label> mLabelProperties = [];

    public SceneObject? mCostObj;
    public Label? mLabelCost;
    public Sprite? mSpriteCost;
    public SceneObject? mWearBtnObj;
    public SceneObject? mWornObj;
    public Button? mUpgradeObj;
    public Label? mLabelUpgrade;
    public SceneObject? mSelectObj;
    public SceneObject? mSkinDetailObj;
    public SceneObject? mNoSkinObj;

    private Action<Pimm_SkinItemScript>? mSelectSkinEvnet;
    private TankItemInfo? _hero;
    private int[] _cost = [];

    /// <summary>Null on an empty card.</summary>
    [NotAValue]
    public stSkin? Skin { get; private set; }

    internal Vector3 Center => mSpriteHeroQuilty.IfExists()?.Object.Position ?? Object.Position;

    public void SetDisplay(stSkin? skin, TankItemInfo hero, Action<Pimm_SkinItemScript> selectSkinEvent)
    {
        (Skin, _hero, mSelectSkinEvnet) = (skin, hero, selectSkinEvent);
        mSkinDetailObj.IfExists()?.Active = skin is not null;
        mNoSkinObj.IfExists()?.Active = skin is null;
        if (skin is null || TankFactory.GetInstance().GetTankSkinItemByID(skin.iSkinID) is not { } row)
        {
            return;
        }

        mLabelTitle.IfExists()?.Text = LocManager.GetInstance().GetText(row.mNameLocID);
        mTextureHero.IfExists()?.SetDisplay(row.mUIArtName);
        mSpriteHeroQuilty.IfExists()?.Image = GameTool.GetHeroQualityBg(hero.iCurQuilty);
        mSpriteSkinQuilty.IfExists()?.Image = GameTool.GetTitleQualityBg(row.mQuilty);
        mLabelLevel.IfExists()?.Text = $"{skin.iLevel}/{PlayerFactory.GetInstance().GetGlobalValue(enGlobal.KEY_SKIN_LVMAX)}";
        var isWorn = skin.iSkinID == hero.iCurSkin;
        mWearBtnObj.IfExists()?.Active = !isWorn;
        mWornObj.IfExists()?.Active = isWorn;
        var canRise = ShowCost(skin, hero);
        ShowGains(skin, canRise);
    }

    public void SetSelectState(bool isSelected) => mSelectObj.IfExists()?.Active = isSelected;

    public void OnSelectClick() => mSelectSkinEvnet?.Invoke(this);

    public void OnUpLevelClick()
    {
        if (Skin is { } skin && _hero is { } hero && _cost is [var item, var count, ..]
            && CoinInfoPanelSgl.isEnoughItem(ItemFactory.GetInstance().GetItem(item), count, isShowCoinInfo: true))
        {
            Own.Heroes?.SendSkinLevelUpgrade(hero.mTankUUID, skin.iSkinID);
        }
    }

    /// <summary>All heroes of the kind put the skin on. The player sees the hero in it.</summary>
    public void OnWearClick()
    {
        OnSelectClick();
        if (Skin is { } skin && _hero is { } hero)
        {
            Own.Heroes?.SendSelectTankSkinAndShellRequest(hero.mTankID, skin.iSkinID, hero.iCurShell);
        }
    }

    /// <summary>False at the highest level.</summary>
    private bool ShowCost(stSkin skin, TankItemInfo hero)
    {
        var kind = TankFactory.GetInstance().GetTankItem(hero.mTankID);
        var step = TankFactory.GetInstance().GetSkinLvupItemByQuiltyAndLevel(kind?.mQuilty ?? 0, skin.iLevel, kind?.mTendency ?? 0);
        _cost = Cells.Ints(step?.mCost ?? "");
        var canRise = _cost.Length > 1;
        mCostObj.IfExists()?.Active = canRise;
        if (canRise)
        {
            mSpriteCost.IfExists()?.Image = ItemFactory.GetInstance().GetItem(_cost[0])?.mSmallArtID;
            mLabelCost.IfExists()?.Text = GameTool.OfNeeded(Holdings.Of(_cost[0]), _cost[1]);
        }

        mLabelUpgrade.IfExists()?.Text = LocManager.GetInstance().GetText(canRise ? Upgrade : IsAtTop);
        mUpgradeObj.IfExists()?.Usable = canRise;
        return canRise;
    }

    /// <summary>What there is, and what comes next. A new skin gives nothing yet.</summary>
    private static IEnumerable<string> Gains(int perLevel, int level, bool canRise)
    {
        if (level > 0)
        {
            yield return string.Create(CultureInfo.InvariantCulture, $"+{perLevel * level}");
        }

        if (canRise)
        {
            yield return string.Create(CultureInfo.InvariantCulture, $"[8BE066]+{perLevel}[-]");
        }
    }

    private void ShowGains(stSkin skin, bool canRise)
    {
        var perLevel = new int[Icons.Length];
        TankItemInfo.ParsingSkinProperty(skin.iSkinID, perLevel);
        var gains = perLevel.Index().Where(gain => gain.Item > 0).ToList();
        for (var i = 0; i < mSpriteProperties.Count && i < mLabelProperties.Count; i++)
        {
            var isShown = i < gains.Count;
            mSpriteProperties[i].Object.Active = mLabelProperties[i].Object.Active = isShown;
            if (isShown)
            {
                var (kind, gain) = gains[i];
                mSpriteProperties[i].Image = Icons[kind];
                mLabelProperties[i].Text = string.Join(' ', Gains(gain, skin.iLevel, canRise));
            }
        }
    }
}
