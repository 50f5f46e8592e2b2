using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;

namespace Pimm.Game.Screens.Shared;

/// <summary>How far somebody has come, alone and in teams. A tier that isn't there shows nothing.</summary>
internal static class Tiers
{
    public static void Show(int tier, Sprite? icon, Label? name)
    {
        var row = SegmentManager.GetInstance().GetSegmentItem(tier);
        icon.IfExists()?.Image = row?.mSegmentIcon;
        name.IfExists()?.Text = Text(row?.mName);
    }

    public static void ShowTeam(int tier, Sprite? icon, Label? name)
    {
        var row = TeamSegmentManager.GetInstance().GetSegmentItem(tier);
        icon.IfExists()?.Image = row?.mSegmentIcon;
        name.IfExists()?.Text = $"{Text(row?.mName)} {Text(row?.mNameDes)}".Trim();
    }

    private static string Text(int? id) => LocManager.GetInstance().GetText(id ?? 0) ?? "";
}
