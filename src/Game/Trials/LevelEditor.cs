namespace Pimm.Game.Trials;

/// <summary>Marks the areas of a map, which are its children, and the stages below them.</summary>
public sealed class LevelEditor : Component
{
    public void AddNodes()
    {
        var (dot, sign) = (Assets.Get<Template>("ic_gamemap_dot"), Assets.Get<Template>("AreaProsess"));
        foreach (var area in Object.Children.ToArray())
        {
            // As they stand now: a mark is no stage.
            foreach (var node in area.Children.ToArray())
            {
                Put(dot, node);
            }

            Put(sign, area);
        }
    }

    public void RemoveNodes()
    {
        foreach (var mark in Enumerable.Reverse(World.FindAll<LevelMark>()))
        {
            mark.Object.DestroyNow();
        }
    }

    private static void Put(Template? template, SceneObject parent)
    {
        if (template?.Create(parent) is { } mark)
        {
            mark.LocalPosition = Vector3.Zero;
            mark.Add<LevelMark>();
        }
    }
}

/// <summary>Put here by the editor.</summary>
public sealed class LevelMark : Component;
