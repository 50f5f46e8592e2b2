using Pimm.Engine.Drawing;
using Pimm.Game.Base;

namespace Pimm.Game.Actors;

/// <summary>
/// High grass, in which tanks hide. Whoever wants to see through it says so in every frame: it forgets that at the frame's
/// begin and shows it at the end.
/// </summary>
[Order(-1)]
public sealed class SceneGrassID : Component
{
    /// <summary>Half a tile.</summary>
    private const float Half = 0.5f;

    private const float Faint = 0.4f;

    private static readonly Static<List<SceneGrassID>> Grown = new(() => []);

    private bool mbIsHideLastFrame;

    /// <summary>The tile.</summary>
    public int iSceneGrassID { get; set; }

    /// <summary>It can be seen through in this frame.</summary>
    public bool mbIsHide { get; private set; }

    /// <summary>Somebody sees through it, in this frame or the last: who asks may come before who says so.</summary>
    public bool IsOpen => mbIsHide || mbIsHideLastFrame;

    /// <summary>The grass on the tile of a place; null where none grows.</summary>
    public static SceneGrassID? At(Vector3 place)
    {
        foreach (var grass in Grown.Value)
        {
            var way = grass.Object.Position - place;
            if (Math.Abs(way.X) <= Half && Math.Abs(way.Z) <= Half)
            {
                return grass;
            }
        }

        return null;
    }

    /// <summary>Parts the grass around somebody.</summary>
    public static void HideAround(Vector3 place, float radius)
    {
        foreach (var grass in Grown.Value)
        {
            if (Vector3.DistanceSquared(grass.Object.Position with { Y = place.Y }, place) < (radius + Half) * (radius + Half))
            {
                grass.Hide();
            }
        }
    }

    public void Hide() => mbIsHide = true;

    public void Show() => mbIsHide = false;

    protected override void SwitchedOn()
    {
        // Who builds a map sees it as it is.
        if (!TileMapEditorManager.GetInstanceWithoutCreate().Exists())
        {
            Grown.Value.Add(this);
        }
    }

    protected override void SwitchedOff() => Grown.Value.Remove(this);

    protected override void EachFrame() => mbIsHide = false;

    protected override void FrameEnd()
    {
        if (mbIsHide != mbIsHideLastFrame)
        {
            mbIsHideLastFrame = mbIsHide;
            Object.GetAllBelow<Renderer>().ForEach(part => part.Alpha = mbIsHide ? Faint : 1);
        }
    }
}
