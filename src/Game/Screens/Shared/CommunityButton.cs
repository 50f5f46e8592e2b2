using Pimm.Core;

namespace Pimm.Game.Screens.Shared;

public enum CommunityPage
{
    FaceBook,
    Twitter,
    Discord,
    Reddit,
}

/// <summary>Leads to one of the game's pages on the web. As long as a page has no address but an example, its button hides.</summary>
public sealed class CommunityButton : Component
{
    public CommunityPage Page;

    private string Address => Page switch
    {
        CommunityPage.FaceBook => LocalConstKey.CommunityFaceBookUrl,
        CommunityPage.Twitter => LocalConstKey.CommunityTwitterUrl,
        CommunityPage.Discord => LocalConstKey.CommunityDiscordUrl,
        _ => LocalConstKey.CommunityRedditUrl,
    };

    public void OnClick() => Device.OpenWebPage(Address);

    internal static bool IsExample(string address) => new Uri(address).Host.EndsWith(".example", StringComparison.Ordinal);

    protected override void Created() => Object.Active = !IsExample(Address);
}
