using System.Diagnostics.CodeAnalysis;

namespace Pimm.Engine;

/// <summary>What can be destroyed: scene objects and components.</summary>
public abstract class EngineObject
{
    internal bool IsGone { get; set; }
}

public static class EngineObjectExtensions
{
    /// <summary>
    /// Asks a reference that was kept from an earlier call. A destroyed object is still there for a null test, and
    /// requests would then go to a dead one; this answers false for it, and for null too.
    /// </summary>
    public static bool Exists([NotNullWhen(true)] this EngineObject? kept) => kept is { IsGone: false };

    /// <summary>
    /// The reference itself, or null where <see cref="Exists"/> answers false. For widgets that a template may leave out:
    /// <c>mTitle.IfExists()?.Text = name</c>.
    /// </summary>
    public static T? IfExists<T>(this T? kept)
        where T : EngineObject => kept.Exists() ? kept : null;
}
