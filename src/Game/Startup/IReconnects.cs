namespace Pimm.Game.Startup;

/// <summary>Gets a lost connection back before the player's eyes.</summary>
public interface IReconnects
{
    void OpenReLogin();
}
