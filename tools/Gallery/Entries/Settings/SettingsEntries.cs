using Pimm.Game.Screens.Settings;

namespace Pimm.Gallery.Entries;

internal sealed class LanguageSelectEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<UILanguageSelect>()!.Open();
}

internal class SettingEntry : GalleryEntry
{
    public override string Template => "Setting";

    public override void Fill(SceneObject shown) => shown.Get<DraskSettingScript>()!.SetDisplay();
}

internal sealed class SettingFlagsEntry : SettingEntry
{
    public override void Fill(SceneObject shown)
    {
        base.Fill(shown);
        shown.Get<DraskSettingScript>()!.OnFlagShowClick();
    }
}
