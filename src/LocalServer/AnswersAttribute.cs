using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>
/// Marks the method that answers a command, or several: <c>SCMessage? Method(Connection connection, CSMessage request)</c>.
/// It gives the body; the command id is filled in. Null sends nothing.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
internal sealed class AnswersAttribute(GAMECMD command) : Attribute
{
    public GAMECMD Command => command;

    /// <summary>Also for connections on which nobody has logged in.</summary>
    public bool BeforeLogin { get; init; }
}
