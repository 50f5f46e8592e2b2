using Pimm.Game.Trials;

namespace Pimm.Gallery.Entries;

internal sealed class SmallMapEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.GetBelow<LevelEditor>()!.AddNodes();

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
    [
        ("Add marks", () => shown.GetBelow<LevelEditor>()!.AddNodes()),
        ("Remove marks", () => shown.GetBelow<LevelEditor>()!.RemoveNodes()),
    ];
}
