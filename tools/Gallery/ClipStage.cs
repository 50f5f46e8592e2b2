using System.Numerics;
using System.Xml.Linq;
using Pimm.Engine.Drawing;

namespace Pimm.Gallery;

/// <summary>Shows eight phases of a clip in one picture, from the upper left to the lower right.</summary>
internal static class ClipStage
{
    public const string Folder = "clips/";

    private const int Columns = 4;
    private const int Phases = 8;

    /// <summary>Every clip of every kind: "clips/tank/attack".</summary>
    public static IEnumerable<string> Names =>
        from name in Assets.List(ClipSet.Folder)
        let clips = Assets.Get<ClipSet>(name)
        where clips is not null
        from clip in clips.Clips.Keys
        select $"{Folder}{name}/{clip}";

    /// <summary>The models of a kind are kit elements of the same name.</summary>
    public static SceneObject? Make(string name)
    {
        if (name.Split('/') is not [_, var kind, var clip])
        {
            return null;
        }

        var element = Assets.List(Template.Folder).Select(known => known.Split('/')[^1])
            .FirstOrDefault(known => known.Equals(kind, StringComparison.OrdinalIgnoreCase)) ?? kind;
        var template = Template.Read(element, new XElement(element), Templates.Kit, (where, fault) => Log.Error($"{Template.Place(where)}: {fault}"));
        var stage = new SceneObject("Phases") { LocalAngles = -ModelStage.Turn };
        for (var phase = 0; phase < Phases; phase++)
        {
            var model = template.Create(stage);
            if (!model.Has<Skeleton>(out var skeleton))
            {
                Log.Error($"{element} has no skeleton");
                return stage;
            }

            // A frame each, so that every pose is reached without a mix.
            skeleton.Speed = 0;
            skeleton.ClearTracks();
            skeleton.Play(clip, loop: false);
            if (skeleton.Current() is { } run)
            {
                run.Time = run.Clip.Length * phase / (run.Clip.Loops ? Phases : Phases - 1);
            }

            var size = model.GetAllBelow<Model>().Max(part => part.Object.Position.Length() + (part.Mesh?.Radius ?? 0));
            model.LocalPosition = new Vector3((phase % Columns) - 1.5f, 0, 0.5f - (phase / Columns)) * 2 * size;
            model.LocalAngles = ModelStage.Turn;
        }

        return stage;
    }
}
