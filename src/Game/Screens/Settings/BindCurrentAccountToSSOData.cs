namespace Pimm.Game.Screens.Settings;

/// <summary>An account of a sign-in service that is to be linked with the player's, or to be let go.</summary>
/// <param name="ssoToken">Lets the game server ask the service whether this is true. Never to be logged.</param>
internal sealed record BindCurrentAccountToSSOData(string ssoType, string ssoUserId, string ssoToken, bool bBind)
{
    public override string ToString() => bBind ? $"link with {ssoType}" : $"unlink from {ssoType}";
}
