using Pimm.Engine;
using Pimm.Engine.Ui;
using Pimm.Room.Team;

namespace Pimm.Gallery.Entries;

/// <summary>A battle as its rules see it, from above.</summary>
internal sealed class RoomEntry : GalleryEntry
{
    private static readonly TrialHero[] Heroes = [new(1), new(3), new(13), new(19), new(26)];

    public override void Fill(SceneObject shown)
    {
        var view = new SceneObject("View", shown).Add<RoomView>();
        (view.Width, view.Height) = (1100, 540);
        view.Run(Start());
    }

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
    [
        ("Another battle", () => shown.GetBelow<RoomView>()!.Run(Start())),
        ("Single speed", () => Clock.Scale = 1),
        ("Double speed", () => Clock.Scale = 2),
    ];

    private static IEnumerator<Wait> Start()
    {
        Scenes.Unload("Physic");
        yield return Scenes.Load("Physic", onTop: true);
        TrialBattle.Start(Heroes, Heroes, isHeard: false);
    }
}
