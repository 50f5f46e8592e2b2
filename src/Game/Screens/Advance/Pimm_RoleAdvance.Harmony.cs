using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Advance;

/// <content>Heroes who stand in Harmony can't be given up. Those whom it takes leave it from here, when the player says so.</content>
public sealed partial class Pimm_RoleAdvance
{
    private const int LeaveHarmony = 98300, AllInHarmony = 98301;

    /// <summary>Who is about to leave Harmony, to be chosen then.</summary>
    private int _freed;

    private IEnumerable<AdvanceRole> Others => _chosen.Skip(1).OfType<AdvanceRole>();

    /// <summary>The next place for somebody; below 0 when all are taken.</summary>
    private int FreePlace => Array.FindIndex(_chosen, 0, (Main?.Needed ?? 0) + 1, static other => other is null);

    /// <summary>Whoever rises would take it, but for Harmony.</summary>
    private bool IsHeldByHarmony(AdvanceRole role) =>
        !IsReset && Main is { } main && Array.IndexOf(_chosen, role) < 0 && main.Takes(role) && role.IsHeldByHarmony(Others);

    /// <summary>The game itself takes nobody out, as places rest for hours then. But it says that this is why nobody rises.</summary>
    private bool IsHarmonyInTheWay()
    {
        var heroes = _all.OfType<AdvanceHero>().Select(static role => role.Hero).ToList();
        var spare = HeroQuality.FindSpare(heroes, withHarmony: true);
        return AdvanceRole.FindGroups(heroes.ConvertAll<AdvanceRole>(hero => new AdvanceHero(hero, IsMissed: !spare.Contains(hero), IsFreed: true))).Count > 0;
    }

    private void AskToLeaveHarmony(TankItemInfo hero)
    {
        if (Own.Info?.mTankResonateList.FindIndex(record => record.iTankUUID == hero.mTankUUID) is not (>= 0 and var place))
        {
            return;
        }

        var rest = TankFactory.GetInstance().GetCrystalLatticeItem(place + 1)?.mWaitTime ?? 0;
        Question.Ask(
            LocManager.GetInstance().Format(LeaveHarmony, BuildingLvUpFactory.GetInstance().GetTimeStr(rest)),
            () =>
            {
                _freed = hero.mTankUUID;
                Own.Heroes?.SendHeroResonate(enResonate.enResonate_Down, hero.mTankUUID, place);
            },
            isLoss: true);
    }

    /// <summary>The answer brings all heroes anew, so those who were chosen are looked for again.</summary>
    private void ChooseFreed()
    {
        if (IsPimms)
        {
            return;
        }

        var chosen = Array.ConvertAll(_chosen, static role => role is AdvanceHero { Hero.mTankUUID: var hero } ? hero : 0);
        LoadRoles();
        for (var place = 0; place < chosen.Length; place++)
        {
            _chosen[place] = Find(chosen[place]);
        }

        if (Main is not null && FreePlace is >= 0 and var free)
        {
            _chosen[free] = Find(_freed);
        }

        _freed = 0;
        ShowChoice();

        AdvanceRole? Find(int uuid) => uuid == 0 ? null : _all.Find(role => role is AdvanceHero hero && hero.Hero.mTankUUID == uuid);
    }
}
