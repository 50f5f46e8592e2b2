using Pimm.Core;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Base;

/// <summary>What the player has seen of the things to build. A page that can offer more than that has a red dot.</summary>
public static class BuildingNews
{
    /// <summary>The kind of building, or of offer, on each page.</summary>
    public static readonly int[] Pages = [1, 2, 3, (int)enShopItemType.enShopItemType_Element];

    /// <returns>What <see cref="See"/> was told last.</returns>
    public static string SeenOn(int page) => Preferences.GetString(KeyOf(page));

    public static void See(int page, string known) => Preferences.Set(KeyOf(page), known);

    /// <summary>All that there is counts as new again.</summary>
    public static void Forget(int page) => See(page, "false");

    private static string KeyOf(int page) => $"{Preferences.GetString(LocalConstKey.UserUUID)}_BuildRedTip_{Pages[page]}";
}
