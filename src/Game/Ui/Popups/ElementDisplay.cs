using Pimm.Game.Config;

namespace Pimm.Game.Ui;

/// <summary>Shows something of the base inside a window: a creature that stands there, or the picture of a block.</summary>
internal static class ElementDisplay
{
    private const int FirstCreature = 2000;

    /// <summary>Takes the place of what was shown there before.</summary>
    public static void Show(int iBlockID, SceneObject root)
    {
        foreach (var before in root.Children.ToArray())
        {
            before.Destroy();
        }

        if (iBlockID >= FirstCreature)
        {
            Templates.Create("ShownCreature", root);
        }
        else if (ElementFactory.GetInstance().ElementItem(iBlockID) is { } element)
        {
            Templates.Create("ShownElement", root)?.Get<UITextureInfo>()?.SetDisplay(element.mElementIcon);
        }

        root.Active = true;
    }
}
