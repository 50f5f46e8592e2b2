using Pimm.Game.Config;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>A hero's way to its next quality: others are given up for it.</summary>
public static class HeroQuality
{
    public static bool IsTop(int quality) => quality >= PlayerFactory.GetInstance().GetGlobalInt(enGlobal.KEY_HERO_QULITY);

    /// <summary>How many it takes to leave a quality; 0 when there is no way up.</summary>
    public static int Needed(int quality) => Step(quality) is { } step ? Math.Max(step.mIDNum > 0 ? step.mIDNum : step.mQualityNum, 0) : 0;

    /// <summary>It takes heroes of the same kind; else any of the same people will do.</summary>
    public static bool NeedsSameHero(int quality) => Step(quality) is { mIDNum: > 0 };

    /// <summary>The quality that each of them has to have.</summary>
    public static int Wanted(int quality) => Step(quality)?.mQualityUse ?? 0;

    public static bool Takes(TankItemInfo hero, TankItemInfo other) =>
        other != hero && other.iCurQuilty == Wanted(hero.iCurQuilty)
        && (NeedsSameHero(hero.iCurQuilty) ? other.mTankID == hero.mTankID : PeopleOf(other) == PeopleOf(hero));

    /// <summary>Whether heroes can be given up together: none that stands in Harmony, and not all of the kind that leads the player's tanks.</summary>
    public static bool CanGo(params IReadOnlyCollection<TankItemInfo> heroes) => heroes.All(static hero => !hero.mIsResonate) && LeaveLeader(heroes);

    /// <summary>Whether somebody stays of the kind that leads the player's tanks.</summary>
    public static bool LeaveLeader(params IReadOnlyCollection<TankItemInfo> heroes)
    {
        if (Own.Heroes is not { } all)
        {
            return true;
        }

        var leader = EntryId.Id(all.GetCurrentTankID());
        var leaders = heroes.Count(hero => hero.mTankID == leader);
        return leaders == 0 || leaders < all.GetTankItemCount(leader);
    }

    /// <summary>Those whom nobody would miss in battle, so that the game may propose to give them up, also all at once.</summary>
    /// <param name="withHarmony">As if nobody stood in Harmony.</param>
    public static HashSet<TankItemInfo> FindSpare(IReadOnlyCollection<TankItemInfo> heroes, bool withHarmony = false)
    {
        var spare = heroes.Where(hero => withHarmony ? LeaveLeader(hero) : CanGo(hero)).ToHashSet();
        if (Own.Heroes is { } all)
        {
            spare.ExceptWith(all.GetLinedUp());
            spare.ExceptWith(all.GetBestHeroList());
            if (!LeaveLeader(spare))
            {
                spare.Remove(heroes.First(hero => hero.mTankID == EntryId.Id(all.GetCurrentTankID())));
            }
        }

        return spare;
    }

    private static Rows.QualityLvUpItem? Step(int quality) => TankFactory.GetInstance().GetQualityLvUpItemByQuality(quality);

    private static int? PeopleOf(TankItemInfo hero) => TankFactory.GetInstance().GetTankItem(hero.mTankID)?.mRaceType;
}
