namespace Pimm.Game.Startup;

/// <summary>Services where players have an account already, such as that of a friends' network.</summary>
public interface ISignInService
{
    /// <summary>Whether players can sign in with this provider here.</summary>
    bool Has(string provider);

    /// <summary>Asks the player to sign in. Null when there is no such service or the player doesn't want to.</summary>
    Task<SignInAnswer?> SignIn(string provider);

    /// <summary>Forgets who signed in there, so that somebody else can.</summary>
    void SignOut(string provider);
}

/// <param name="Token">Lets the game server ask the service whether this is true. Never to be logged.</param>
public sealed record SignInAnswer(string UserId, string Token)
{
    public override string ToString() => "signed in";
}

/// <summary>The sign-in services that this computer has.</summary>
public static class SignInServices
{
    private static readonly Static<ISignInService> Chosen = new(() => new None());

    public static ISignInService Current
    {
        get => Chosen.Value;
        set => Chosen.Value = value;
    }

    private sealed class None : ISignInService
    {
        public bool Has(string provider) => false;

        public Task<SignInAnswer?> SignIn(string provider) => Task.FromResult<SignInAnswer?>(null);

        public void SignOut(string provider)
        {
        }
    }
}
