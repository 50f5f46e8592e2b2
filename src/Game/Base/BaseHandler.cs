namespace Pimm.Game.Base;

/// <summary>The main building of the base.</summary>
public sealed class BaseHandler : Component
{
    public EventArgs_LoadBase BaseParam { get; set; }
}
