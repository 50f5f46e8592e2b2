using Pimm.Game.Languages;
using Pimm.Game.Startup;

namespace Pimm.Gallery.Entries;

internal sealed class NewVersionEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) =>
        shown.Get<UINewVersion>()!.SetDisplay(LocManager.GetInstance().GetText(enLanguage.KEY_MUST_UPGRADE) ?? "", true);
}

internal sealed class SetNameMessageBoxEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<UIReNameMessageBox>()!.Open(true);
}
