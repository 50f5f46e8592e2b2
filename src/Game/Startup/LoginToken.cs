namespace Pimm.Game.Startup;

/// <summary>What proves to the server that an account is this player's: it is handed out with the first login, for each account once.</summary>
internal static class LoginToken
{
    public static string Get(string userUUID)
    {
        // A new player needn't wait for a slow keyring.
        var token = userUUID.Length > 0 ? Secrets.Get(Name(userUUID)) ?? "" : "";
        if (token.Length > 0)
        {
            // Earlier versions have left it to the keyring.
            Keep(userUUID, token);
        }

        // It may have stayed behind in the keyring or on the way from another computer, but the accounts are here.
        return token.Length > 0 || userUUID.Length == 0 || AccountsOfServer.IsVisit ? token : Launch.OwnerKey;
    }

    public static void Keep(string userUUID, string token) => Secrets.KeepWithData(Name(userUUID), token);

    private static string Name(string userUUID) => $"LoginToken {userUUID}";
}
