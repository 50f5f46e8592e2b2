using Pimm.Engine;
using Pimm.Game.Screens.Settings;

namespace Pimm.Gallery.Entries;

internal sealed class LanguageSelectEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<UILanguageSelect>()!.Open();
}

internal sealed class SettingEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<DraskSettingScript>()!.SetDisplay();
}
