using Pimm.Game.Config;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens;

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

    /// <summary>How large the table wants it in windows.</summary>
    private static float Ratio(Rows.ElementItem element) => element.mElementUIRatio > 0 ? element.mElementUIRatio : 1;
}
