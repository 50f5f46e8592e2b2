using Pimm.Game.Player;
using Pimm.Game.Screens.Runes;
using Pimm.Shared.Rules;

namespace Pimm.Gallery.Entries;

/// <summary>The answers of a server to a player with some runes.</summary>
internal static class SampleRunes
{
    public static CMD_REQ_RUNEPAGE_INFO_SC Pages()
    {
        var reply = new CMD_REQ_RUNEPAGE_INFO_SC();
        for (var id = 1; id <= RuneRules.FirstRunePage + 1; id++)
        {
            var page = new RunePageInfo { iRunePageId = id };
            for (var slot = 1; slot <= (RuneRules.IsScience(id) ? 3 : 7); slot++)
            {
                // Levels 3, 0 and 10 of science; runes in the first places of the pages.
                var science = 100 + ((id - 1) * 30) + ((slot - 1) * 10);
                page.stRunePageInfoDetailList.Add(new()
                {
                    iRuneSlotId = slot,
                    iRuneEquipItemId = RuneRules.IsScience(id)
                        ? slot switch { 1 => science + 3, 2 => 0, _ => science + 10 }
                        : slot switch { 1 => 4, 2 => 8, 3 => 12, _ => 0 },
                });
            }

            reply.stRunePageInfoList.Add(page);
        }

        foreach (var (rune, count) in new[] { (1, 5), (2, 2), (4, 1), (6, 8), (8, 3), (12, 1), (15, 1) })
        {
            reply.stRuneItemList.Add(new() { iRuneItemBagID = rune, iRuneItemID = rune, iRuneItemCount = count });
        }

        return reply;
    }

    public static RuneSystem Fill()
    {
        SamplePlayer.Make(12);
        var runes = GameManager.GetInstance().GetActor()!.GetSubSystem<RuneSystem>()!;
        runes.SetRunePageData(Pages());
        return runes;
    }
}

internal class RuneZoneEntry : GalleryEntry
{
    public sealed override string Template => "RuneZone";

    protected virtual object Data => SampleRunes.Pages();

    public sealed override void Fill(SceneObject shown)
    {
        SampleRunes.Fill();
        var zone = shown.Get<RuneZoneScript>()!;
        zone.RefreshUI(Data);
        GoOn(zone);
    }

    /// <summary>What the player does next.</summary>
    protected virtual void GoOn(RuneZoneScript zone)
    {
    }
}

/// <summary>A place with a rune was chosen.</summary>
internal sealed class RuneChosenEntry : RuneZoneEntry
{
    protected override void GoOn(RuneZoneScript zone) => zone.runeInstallScript!.mRunePagesScript!.OnSlotClick(1);
}

/// <summary>A free place was chosen, so the runes for it are shown.</summary>
internal sealed class RuneChoicesEntry : RuneZoneEntry
{
    protected override void GoOn(RuneZoneScript zone) => zone.runeInstallScript!.mRunePagesScript!.OnSlotClick(4);
}

internal sealed class RuneExchangeEntry : RuneZoneEntry
{
    protected override void GoOn(RuneZoneScript zone)
    {
        zone.runeInstallScript!.mRunePagesScript!.OnSlotClick(1);
        zone.runeInstallScript.GoToExchange();
    }
}

internal sealed class RuneRenameEntry : RuneZoneEntry
{
    protected override void GoOn(RuneZoneScript zone) => zone.runeInstallScript!.mRunePageTopScript!.OnModifyName();
}

/// <summary>Nobody has drawn a rune yet.</summary>
internal sealed class RuneNoneEntry : RuneZoneEntry
{
    protected override object Data
    {
        get
        {
            var pages = SampleRunes.Pages();
            pages.stRuneItemList.Clear();
            pages.stRunePageInfoList.ForEach(static page => page.stRunePageInfoDetailList.ForEach(static slot => slot.iRuneEquipItemId = 0));
            return pages;
        }
    }

    protected override void GoOn(RuneZoneScript zone) => zone.runeInstallScript!.mRunePagesScript!.OnSlotClick(1);
}

internal class RuneBagEntry : RuneZoneEntry
{
    protected sealed override object Data
    {
        get
        {
            var bag = new CMD_REQ_ITEMBAG_INFO_SC();
            bag.stRuneItemList.AddRange(SampleRunes.Pages().stRuneItemList);
            return bag;
        }
    }
}

internal sealed class RuneBulkSaleEntry : RuneBagEntry
{
    protected override void GoOn(RuneZoneScript zone) => zone.runeBagScript!.SellSome();
}

internal sealed class RuneLotteryEntry : RuneZoneEntry
{
    protected override object Data => new CMD_OPEN_CHEST_DETAIL_SC { iGoldLeftFreeCount = 2, iGoldFreeEndTime = 425, iGoldRemainCount = 38 };
}

internal sealed class ScienceEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SampleRunes.Fill();
        shown.Get<Science>()!.Open();
    }
}

internal sealed class RuneSingleSaleBoxEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<RuneSingleSaleBoxScript>()!.SetDisplay(SampleRunes.Fill().GetRuneBagItem(8)!);
}

internal sealed class RuneChangeTipEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<RuneChangeTipScript>()!.RefreshUI(4, SlotChangeType.Down);
}
