using System.Net;
using System.Net.NetworkInformation;
using Pimm.Core;

namespace Pimm.Game.Startup;

/// <summary>
/// Says whose accounts the preferences mean. Who visits a friend's server plays another account there, and finds the own one at home again:
/// each server elsewhere has keys of its own, by the lasting name in its start-up configuration.
/// </summary>
internal static class AccountsOfServer
{
    /// <summary>The server is a friend's, on his computer.</summary>
    public static bool IsVisit => LocalConstKey.Server.Length > 0;

    /// <param name="address">The start-up configuration; null for the game's own service.</param>
    /// <param name="id">The server's lasting name in it. Older ones have none.</param>
    public static void Choose(Uri? address, string id) => LocalConstKey.Server = IsOwn(address, id) ? "" : $"@{(id.Length > 0 ? id : address!.Authority)}";

    /// <summary>Anybody can call his server like ours, so it has to stand here, too: it hears what proves who we are.</summary>
    private static bool IsOwn(Uri? address, string id) =>
        address is null || (IsHere(address) && (id.Length == 0 || Launch.OwnServer is null || id == Launch.OwnServer));

    private static bool IsHere(Uri address) => address.IsLoopback || (IPAddress.TryParse(address.DnsSafeHost, out var host)
        && NetworkInterface.GetAllNetworkInterfaces().Any(card => card.GetIPProperties().UnicastAddresses.Any(own => own.Address.Equals(host))));
}
