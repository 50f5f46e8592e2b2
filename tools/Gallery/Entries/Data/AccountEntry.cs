namespace Pimm.Gallery.Entries;

internal sealed class AccountEntry : GalleryEntry
{
    public override bool NeedsServer => true;

    public override void Fill(SceneObject shown) => shown.Add<AccountPage>();

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) => shown.Get<AccountPage>()!.Buttons;
}
