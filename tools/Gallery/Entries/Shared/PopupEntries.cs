using System.Numerics;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Shared.Rules;

namespace Pimm.Gallery.Entries;

internal class InfoShowEntry : GalleryEntry
{
    public sealed override string Template => "InfoShow";

    public override void Fill(SceneObject shown) => Open(shown, "Speed\nHow many tiles the tank drives in a second. Mud doesn't care.");

    protected static void Open(
        SceneObject shown,
        string text,
        InfoShowType type = InfoShowType.InfoShowType_Normal,
        Dictionary<Pimm_Role_Property, int>? properties = null,
        List<ShopItemInfo>? items = null) =>
        shown.Get<InfoShowScript>()!.Open(text, Vector3.Zero, 0, 0, 0, 0, type, properties, items);
}

internal sealed class InfoShowPropertiesEntry : InfoShowEntry
{
    public override void Fill(SceneObject shown) => Open(shown, "Rusty's drum\n", InfoShowType.InfoShowType_Property, new()
    {
        [Pimm_Role_Property.Pimm_Role_Property_Hp] = 500,
        [Pimm_Role_Property.Pimm_Role_Property_Damage] = 42,
        [Pimm_Role_Property.Pimm_Role_Property_Hp_Percentage] = 1250,
    });
}

internal sealed class InfoShowItemsEntry : InfoShowEntry
{
    public override void Fill(SceneObject shown) =>
        Open(shown, "Third place\nOpens at the end of the season.", InfoShowType.InfoShowType_Trophy, items: RewardsShowEntry.Goods(5));
}

internal sealed class ItemSrcBoxEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        var box = shown.Get<UIItemSrcBoxScript>()!;
        (box.mLabelTitle!.Text, box.mLabelSrcDes!.Text) = ("Potion", "Win boss fights from the second island on.");
    }
}

internal sealed class PimmShowMessageBoxEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) =>
        shown.Get<PimmShowMessageScript>()!.Open(
            "Up so late?", "With a song it would chop wood twice as fast for an hour.", 2021, _ => PimmShowMessageSgl.Hidden());
}

internal sealed class NoticeBoxPanelEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<NoticeBoxScript>()!.SetDisplay(1);
}

internal sealed class NoticeBoxHeroEntry : GalleryEntry
{
    public override string Template => "NoticeBoxPanel";

    public override void Fill(SceneObject shown) => shown.Get<NoticeBoxScript>()!.SetDisplay(9);
}

internal sealed class FunctionLockPanelEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<FunctionLockPanelScript>()!.Open(6, 8);
}

internal sealed class FunctionItemEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<FunctionItemScript>()!.SetDisplay(6, null);
}

internal sealed class CommonTipEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        var rune = shown.Get<CommonTipScript>()!.runeTipScript!;
        rune.SetDisplay(new OpenChestResult { iRuneItemCount = 3 });
        rune.mLblName!.Text = "Rune of patience";
        rune.mTxture!.SetDisplay("rune");
    }
}
