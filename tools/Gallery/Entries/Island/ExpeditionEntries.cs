using Pimm.Game.Screens.Island;

namespace Pimm.Gallery.Entries;

/// <summary>All states: two are away or back, the others wait.</summary>
internal class ExpeditionEntry : GalleryEntry
{
    private const int First = 1001;

    public override string Template => "Expedition";

    protected virtual int Opened => -1;

    public sealed override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(25);
        var screen = shown.Get<ExpeditionScript>()!;
        screen.Open();
        screen.SetDisplay([.. Enumerable.Range(0, 7).Select(place => new AchievementItem
        {
            iAchievementID = 5007 - place,
            iAchievementItemType = enAchievementItemType.enAchievementItemType_Conquer,
            iAchievementType = First + place,
            iMaxProgress = 7200 * (place + 1),
            iCurProgress = place switch { 1 => 4000, 3 => 28800, _ => 0 },
            bNoActive = place is not (1 or 3),
            strReward = "685#689",
        })]);
        if (Opened >= 0)
        {
            screen.mExpeditionItems[Opened]!.OnExpeditionItemClick();
        }
    }
}

internal sealed class ExpeditionDetailEntry : ExpeditionEntry
{
    protected override int Opened => 4;
}

internal sealed class ExpeditionAwayEntry : ExpeditionEntry
{
    protected override int Opened => 1;
}
