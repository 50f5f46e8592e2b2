using Pimm.Core.Events;
using Pimm.Engine.Drawing;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Shops;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Creatures;

/// <summary>The skins that the player has for a hero. The one that it wears makes it stronger, once it has levels.</summary>
public sealed class Pimm_SkinDetailScript : RolePage
{
    /// <summary>Fewer skins leave empty cards.</summary>
    private const int FewestCards = 3;
    private const int BetterThanEver = 778;

    public SceneObject? mGrid;
    public Template? mSkinPrefab;

    /// <summary>For skins that the player could buy.</summary>
    public Template? mOfferPrefab;

    /// <summary>Plays where a skin has got better.</summary>
    public Particles? mParticleSys;

    private int _hero;
    private int _selected;

    /// <summary>Told which skin the player looks at.</summary>
    [NotAValue]
    public Action<int>? mSelectSkin { get; set; }

    public override void SetDisplay(TankItemInfo hero, bool isNew)
    {
        _hero = hero.mTankUUID;
        if (isNew || !hero.mSkinList.Exists(skin => skin.iSkinID == _selected))
        {
            _selected = hero.iCurSkin;
        }

        if (!mGrid.Exists())
        {
            return;
        }

        // Whoever improves a skin clicks quickly on the same button, and that of a new card wouldn't take the second click.
        var offers = OffersFor(hero);
        if (isNew || Cards().Count(card => card.Skin is not null) != hero.mSkinList.Count || OfferCards().Count != offers.Count)
        {
            mGrid.DestroyChildren();
            hero.mSkinList.ForEach(_ => mSkinPrefab?.Create(mGrid));
            offers.ForEach(_ => mOfferPrefab?.Create(mGrid));
            for (var place = hero.mSkinList.Count + offers.Count; place < FewestCards; place++)
            {
                mSkinPrefab?.Create(mGrid);
            }
        }

        foreach (var (place, card) in Cards().Index())
        {
            card.SetDisplay(hero.mSkinList.ElementAtOrDefault(place), hero, OnSelectSkinClick);
        }

        foreach (var (card, offer) in OfferCards().Zip(offers))
        {
            card.SetDisplay(offer, hero.mTankUUID);
            card.mSelectSkin = skin => UIBuyTankSgl.GetInstance().Open(hero.mTankID, data: new(enShopItemType.enShopItemType_Skin, skin));
        }

        Mark();
    }

    /// <summary>Empty cards can't be chosen.</summary>
    public void OnSelectSkinClick(Pimm_SkinItemScript card)
    {
        if (card.Skin is { } skin)
        {
            _selected = skin.iSkinID;
            Mark();
            mSelectSkin?.Invoke(_selected);
        }
    }

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_PIMM_SKIN_UPGRADE_REFRESH, HandleSkinUpgradeRefresh);
        this.Listen(GlobalEventDef.EVENT_SHOP_QUERY_REFRESH, (_, _) => Refresh());

        // With a new week other skins cost less.
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => AskForOffers());
        AskForOffers();
    }

    /// <summary>Back from the shop nothing is chosen there any more.</summary>
    protected override void SwitchedOn() => OfferCards().ForEach(card => card.UnSelectClick());

    private static void AskForOffers() => Own.Shop?.SendQueryShop(enShopItemType.enShopItemType_Skin);

    private static List<int> OffersFor(TankItemInfo hero) =>
    [
        .. (Own.Shop?.GetGoods(enShopItemType.enShopItemType_Skin) ?? []).Select(good => good.mID)
            .Where(skin => TankFactory.GetInstance().GetTankSkinItemByID(skin)?.mTankID == hero.mTankID && !hero.mSkinList.Exists(own => own.iSkinID == skin)),
    ];

    private void Refresh()
    {
        if (Own.Heroes?.GetTankItemInfo(_hero) is { } hero)
        {
            SetDisplay(hero, isNew: false);
        }
    }

    private void HandleSkinUpgradeRefresh(int iEventID, object? args)
    {
        if (args is not CMD_TANK_SKIN_UPGRADE_SC reply || reply.iTankUUID != _hero)
        {
            return;
        }

        Feedback.GoodNews(BetterThanEver);
        Run(Shine(reply.iSkinID));
    }

    private IEnumerator<Wait> Shine(int skin)
    {
        // The cards may be new, too, and find their places at the end of the frame.
        yield return Wait.Frame;
        if (mParticleSys.Exists() && Cards().Find(card => card.Skin?.iSkinID == skin) is { } better)
        {
            mParticleSys.Object.Position = better.Center;
            mParticleSys.Play();
        }
    }

    private void Mark() => Cards().ForEach(card => card.SetSelectState(card.Skin?.iSkinID == _selected));

    private List<Pimm_SkinItemScript> Cards() => mGrid.IfExists()?.GetAllBelow<Pimm_SkinItemScript>(hidden: true) ?? [];

    private List<DraskHeroSkinItemScript> OfferCards() => mGrid.IfExists()?.GetAllBelow<DraskHeroSkinItemScript>(hidden: true) ?? [];
}
