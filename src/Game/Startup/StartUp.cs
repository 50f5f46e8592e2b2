namespace Pimm.Game.Startup;

/// <summary>Lets its object outlive the scene that brought it.</summary>
public sealed class StartUp : Component
{
    /// <summary>The device's id at the attribution service: there is none.</summary>
    public static string getAppsFlyerId() => "";

    protected override void FirstFrame() => Object.Keep = true;
}
