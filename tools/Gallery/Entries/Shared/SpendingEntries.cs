using Pimm.Game.Screens.Shared;

namespace Pimm.Gallery.Entries;

internal sealed class CoinInfoPanelEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(5);
        shown.Get<CoinInfoPanel>()!.Open(1007, isMoreTips: false, 0, 0);
    }
}

internal sealed class CoinInfoPanelMissingEntry : GalleryEntry
{
    public override string Template => "CoinInfoPanel";

    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(5);
        shown.Get<CoinInfoPanel>()!.Open(2009, isMoreTips: true, 14, 0);
    }
}

internal sealed class CurrencyItemEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(5);
        shown.Get<PimmCurrencyPropertyItemScript>()!.SetDisplay(1007);
    }
}

internal sealed class CostItemEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(5);
        shown.Get<CostItem>()!.SetDisplay(new AwardUnit { iType = enAwardType.enAwardType_Prop, iId = (int)enPropId.enPropId_CostIron, iVal = 4000 });
    }
}
