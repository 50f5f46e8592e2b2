namespace Pimm.Engine;

/// <summary>Addresses come from servers and tables, so only those of the web are let through.</summary>
internal static class WebAddress
{
    /// <summary>Null for anything but http and https. Doubled slashes stay as they are.</summary>
    public static Uri? Parse(string? address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && (uri.Scheme == Uri.UriSchemeHttp || uri.Scheme == Uri.UriSchemeHttps) ? uri : null;
}
