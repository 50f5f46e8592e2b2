namespace Pimm.Game.Ui;

/// <summary>The objects of a scene below which windows open.</summary>
public static class UIRoots
{
    public const string Screens = "UIRootCache";

    /// <summary>Lies above all other screens.</summary>
    public const string PopUps = "PopUIRootCache";

    /// <summary>Switches the root's child "Camera". It draws nothing; others see by it that a box is open.</summary>
    public static void SetCamera(string root, bool isOn)
    {
        if (World.Find(root)?.Child("Camera") is { } camera)
        {
            camera.Active = isOn;
        }
    }
}
