using Pimm.Engine.Input;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Guide;

/// <summary>
/// What Pim says in the hall when the player comes upon it, each thing once. He waits until nobody else leads the player and nothing is
/// open, and leaves those alone who know the game: they only hear of a full island, as it takes weeks to fill one.
/// </summary>
public sealed class PimTips : Component
{
    /// <summary>Dialogs of the table.</summary>
    private const int ThreeEggs = 24, TiredPimm = 25, HouseForPimms = 26, FullStore = 27, FourMerged = 28, FreePimm = 30, FullIsland = 42;

    private const float SecondsBetweenLooks = 1;

    /// <summary>How many looks in a row find nothing else happening on the island before he speaks.</summary>
    private const int QuietLooks = 3;

    /// <summary>With so many bubbles over a full island, the gifts of several days have found no place.</summary>
    private const int GiftsOfDays = 20;

    private static readonly int[] Tips = [FourMerged, ThreeEggs, TiredPimm, FullStore, FreePimm, FullIsland], TipsForAll = [FullIsland];

    private bool _hasMergedFour;
    private int _quiet;

    private static GuideManager Guides => GuideManager.GetInstance();

    private static TileMapEditorManager Island => TileMapEditorManager.GetInstance();

    private static string SaidKey => $"P{Own.Info?.mUUID} tips";

    /// <summary>All guides behind him: the player has skipped them, or has seen everything.</summary>
    private static bool KnowsGame => Own.Info is not { } profile || (profile.mGuideStep & GuideManager.AllGuides) == GuideManager.AllGuides;

    private bool IsQuiet => Guides.IsIdle && !Guides.IsLeading() && !Pointer.IsHeld && !UINetTipsSgl.HasInstance() && Island.IsOpen && !Island.IsGuest
        && Object.Get<HallGuide>()?.IsFree == true;

    protected override void Created()
    {
        Island.Merged.Add(count => _hasMergedFour |= count == 4, this);
        Every(SecondsBetweenLooks, SecondsBetweenLooks, Look, realTime: true);
    }

    private void Look()
    {
        _quiet = IsQuiet ? _quiet + 1 : 0;
        if (_quiet < QuietLooks)
        {
            return;
        }

        var said = Preferences.GetInt(SaidKey);
        if (Array.Find(KnowsGame ? TipsForAll : Tips, tip => (said & BitOf(tip)) == 0 && IsTimeFor(tip)) is > 0 and var tip)
        {
            Preferences.Set(SaidKey, said | BitOf(tip));
            _quiet = 0;
            Say(tip);
        }
    }

    /// <summary>Where the preference remembers that it was said. Numbers may go beyond its 32 bits.</summary>
    private static int BitOf(int tip) => 1 << tip % 32;

    private static void Say(int tip) => RoleDialogSgl.GetInstance().Open(tip, _ =>
    {
        if (tip == TiredPimm)
        {
            Say(HouseForPimms);
        }
        else
        {
            RoleDialogSgl.PopHidden();
        }
    });

    private bool IsTimeFor(int tip) => tip switch
    {
        FourMerged => _hasMergedFour,
        ThreeEggs => Island.UsedAvailableTiles.Any(static kind => kind.Value.m_num >= 3
            && ElementFactory.GetInstance().GetPimmEggNextId(kind.Key).Length > 0 && Island.m_tileMapEdit.GetBlockNumInMap(kind.Key) >= 3),
        // In each house only one of them gets his strength back.
        TiredPimm => Island.GetAllPimms().Values.Count(static creature => creature.GetCurEnergy() <= 0) > Island.m_SleepBlocks.Count,
        FullStore => Own.Info is { } profile && (IsFull(profile.mGold, profile.mGoldMax) || IsFull(profile.mIron, profile.mIronMax)),
        FullIsland => Island.m_freeLayer.m_Bubbles.Count >= GiftsOfDays && !Island.m_tileMapEdit.HasEmptyBlockPredistribution(),
        // Whoever has given one hero his companion knows the way.
        _ => Own.Heroes?.GetOwnedHeroes() is { } heroes && !heroes.Exists(static hero => hero.mPimmList is [{ iSpriteID: > 0 }, ..])
            && heroes.Exists(static hero => TankSystem.isStrongerPimm(hero.mTankUUID)),
    };

    private static bool IsFull(int amount, int most) => most > 0 && amount >= most;
}
