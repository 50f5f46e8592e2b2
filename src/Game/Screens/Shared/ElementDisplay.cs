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

    /// <summary>How large the table wants it in windows.</summary>
    private static float Ratio(Rows.ElementItem element) => element.mElementUIRatio > 0 ? element.mElementUIRatio : 1;
}
