using Pimm.Engine.Drawing;
using Pimm.Game.Config;
using Pimm.Game.Maps;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>Shows something of the base inside a window: a creature that stands there, or the picture of a block.</summary>
internal static class ElementDisplay
{
    private const int FirstCreatureType = 101;

    /// <summary>Takes the place of what was shown there before.</summary>
    public static void Show(int iBlockID, SceneObject root)
    {
        root.DestroyChildren();
        if (ElementFactory.GetInstance().ElementItem(iBlockID) is { } element)
        {
            if (element.mTypeId >= FirstCreatureType)
            {
                Templates.Create($"Creature{element.mTypeId}", Templates.Create("ShownCreature", root))?.LocalScale *= Ratio(element);
            }
            else
            {
                var picture = Templates.Create("ShownElement", root);
                picture?.LocalScale *= Ratio(element);
                picture?.Get<UITextureInfo>()?.SetDisplay(element.mElementIcon);
            }
        }

        root.Active = true;
    }

    /// <summary>Like <see cref="Show"/>, but blocks and buildings stand there as they do on the island.</summary>
    public static void ShowModel(int iBlockID, SceneObject root)
    {
        var kind = TileMap.KindOf(iBlockID);
        if (ElementFactory.GetInstance().ElementItem(kind) is { mTypeId: < FirstCreatureType } element)
        {
            root.DestroyChildren();
            if (Templates.Create($"Block{kind}", Templates.Create("ShownBlock", root)?.Child("Turn")) is { } model && model.Has<OrientedBlock>(out var block))
            {
                // Larger ones reach away from their first tile.
                var size = Math.Max(block.m_blockSizeX, Math.Max(block.m_blockSizeY, block.Height));
                model.LocalScale = new Vector3(Ratio(element) / size);
                model.LocalPosition = new Vector3(block.m_blockSizeX - 1, 0, block.m_blockSizeY - 1) / 2 * model.LocalScale;
            }
        }
        else
        {
            Show(iBlockID, root);
        }

        root.SetLayerBelow(root.Layer);
        root.Active = true;
    }

    /// <summary>Stands models in the middle of their places, all as much smaller as it takes: buildings grow towers and wings.</summary>
    /// <param name="width">How wide each may be, in the units of its place.</param>
    public static void Fit(float width, List<SceneObject> places)
    {
        const float Ground = -76, Height = 166;
        var models = places.Select(static place => (Place: place, Bounds: BoundsOf(place))).Where(static model => model.Bounds.Size.X > 0).ToList();
        var size = models.Select(model => Math.Min(width / model.Bounds.Size.X, Height / model.Bounds.Size.Y)).Append(1).Min();
        foreach (var (place, bounds) in models)
        {
            foreach (var shown in place.Children)
            {
                shown.LocalScale *= size;
                shown.LocalPosition = (shown.LocalPosition - new Vector3(bounds.Center.X, bounds.Low.Y, 0)) * size + new Vector3(0, Ground, 0);
            }
        }
    }

    private static Bounds BoundsOf(SceneObject place)
    {
        var bounds = new Bounds(new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var part in place.GetAllBelow<Model>())
        {
            foreach (var vertex in part.Mesh?.Vertices ?? [])
            {
                var point = place.ToLocal(part.Object.ToWorld(vertex.Position));
                bounds = bounds.With(new Bounds(point, point));
            }
        }

        return bounds;
    }

    /// <summary>How large the table wants it in windows.</summary>
    private static float Ratio(Rows.ElementItem element) => element.mElementUIRatio > 0 ? element.mElementUIRatio : 1;
}
