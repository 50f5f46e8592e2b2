using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Maps;

namespace Pimm.Gallery.Entries;

/// <summary>A sign over a closed area, which hangs over nothing here.</summary>
internal sealed class AreaProsessEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        shown.Get<Pinned>()!.Enabled = false;
        Show(shown, level: 1);
    }

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
        [("Still to reach", () => Show(shown, level: 1)), ("Can be opened", () => Show(shown, level: 5))];

    private static void Show(SceneObject sign, int level) => sign.Get<AreaProgress>()!.SetState(new SceneObject("Area"), isFightingLV: true, 5, 1, level);
}

/// <summary>The price over a temple.</summary>
internal sealed class TempleSignEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        var temple = new SceneObject("Temple");
        temple.Add<OrientedBlock>().m_blockID = 1701;
        var sign = shown.Get<UpgradeBuild>()!;
        sign.SetDisplay(temple);
        // It would follow what is chosen on an island.
        sign.Enabled = false;
    }
}
