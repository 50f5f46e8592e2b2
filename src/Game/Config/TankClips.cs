namespace Pimm.Game.Config;

/// <summary>The clips that all tanks have.</summary>
public static class TankClips
{
    private static readonly string[] animationNames = ["stand", "run", "attack", "skill", "skill01", "skill02", "death", "p_skill", "win"];

    /// <summary>Null for none.</summary>
    public static string? ClipName(this TankAnimtionType type) => animationNames.ElementAtOrDefault((int)type);

    /// <summary>None for a clip that not all tanks have.</summary>
    public static TankAnimtionType OfClip(string name) => (TankAnimtionType)Array.IndexOf(animationNames, name);
}
