namespace Pimm.Game.Startup;

/// <summary>What proves to the server that an account is this player's: it is handed out with the first login, for each account once.</summary>
internal static class LoginToken
{
    public static string Get(string userUUID) => Secrets.Get(Name(userUUID)) ?? "";

    public static void Keep(string userUUID, string token) => Secrets.Set(Name(userUUID), token);

    private static string Name(string userUUID) => $"LoginToken {userUUID}";
}
