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
        view.Run(Start(() => TrialBattle.Start(Heroes, Heroes, isHeard: false)));
    }

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown)
    {
        yield return ("Line-ups", () => Play(() => TrialBattle.Start(Heroes, Heroes, isHeard: false)));
        foreach (var rule in new[] { RoomGameRule.enRoomGameRule_Misc, RoomGameRule.enRoomGameRule_Team, RoomGameRule.enRoomGameRule_Soccer })
        {
            yield return (rule.ToString().Split('_')[1], () => Play(() => TrialBattle.Start(rule, [.. Heroes, new(5)], isHeard: false)));
        }

        yield return ("Double speed", () => Clock.Scale = 3 - Clock.Scale);

        void Play(Action start) => shown.GetBelow<RoomView>()!.Run(Start(start));
    }

    private static IEnumerator<Wait> Start(Action start)
    {
        Scenes.Unload("Physic");
        yield return Scenes.Load("Physic", onTop: true);
        start();
    }
}
