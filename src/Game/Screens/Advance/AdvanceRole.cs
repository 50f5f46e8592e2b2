using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Advance;

/// <summary>A hero or a creature that can rise by a step when others are given up for it.</summary>
public abstract record AdvanceRole
{
    protected const int Power = 1930, Agility = 1931, Intelligence = 1932;

    public abstract string Name { get; }

    /// <summary>How high it has risen, in words.</summary>
    public abstract string Rank { get; }

    public abstract int People { get; }

    public abstract int Quality { get; }

    public abstract bool IsTop { get; }

    /// <summary>How many others it takes.</summary>
    public abstract int Needed { get; }

    /// <summary>Others of the same kind; else all of its people will do.</summary>
    public abstract bool NeedsSameKind { get; }

    /// <summary>The quality of those whom it takes.</summary>
    public abstract int WantedQuality { get; }

    /// <summary>It may be given up when the player says so.</summary>
    public abstract bool CanGo { get; }

    /// <summary>It may be given up together with others.</summary>
    public virtual bool CanGoWith(IEnumerable<AdvanceRole> others) => CanGo;

    /// <summary>It may only not be given up together with others because it stands in Harmony.</summary>
    public virtual bool IsHeldByHarmony(IEnumerable<AdvanceRole> others) => false;

    /// <summary>The game may propose to give it up.</summary>
    public virtual bool IsSpare => CanGo;

    /// <summary>Low enough to rise without being chosen.</summary>
    public abstract bool RisesByItself { get; }

    /// <summary>What it is good for, from the most important on: numbers of texts, and values.</summary>
    public abstract IEnumerable<(int Title, int Value)> Values { get; }

    public abstract bool Takes(AdvanceRole other);

    /// <summary>What becomes of it after some steps, or what it was before them.</summary>
    public abstract AdvanceRole After(int steps);

    public abstract void ShowIn(PrepareHeroItemScript cell);

    /// <summary>
    /// Everybody who can rise with the others of a list, and whom each takes, the one who rises first. Nobody is taken twice, and who
    /// comes first rises first.
    /// </summary>
    public static List<AdvanceRole[]> FindGroups(IReadOnlyList<AdvanceRole> roles)
    {
        var taken = new HashSet<AdvanceRole>();
        var groups = new List<AdvanceRole[]>();
        foreach (var (place, main) in roles.Index())
        {
            if (main is { RisesByItself: true, IsTop: false, Needed: > 0 } && taken.Add(main))
            {
                var others = roles.Skip(place + 1).Where(other => other.IsSpare && !taken.Contains(other) && main.Takes(other)).Take(main.Needed).ToArray();
                if (others.Length == main.Needed)
                {
                    taken.UnionWith(others);
                    groups.Add([main, .. others]);
                }
            }
        }

        return groups;
    }

    /// <summary>Those for whom there are enough others, and these others.</summary>
    public static HashSet<AdvanceRole> FindReady(IReadOnlyList<AdvanceRole> roles)
    {
        var ready = new HashSet<AdvanceRole>();
        foreach (var main in roles.Where(role => role is { IsTop: false, Needed: > 0 }))
        {
            var others = roles.Where(other => other.IsSpare && main.Takes(other)).Take(main.Needed).ToArray();
            if (others.Length == main.Needed)
            {
                ready.Add(main);
                ready.UnionWith(others);
            }
        }

        return ready;
    }
}

/// <param name="Hero">The hero as it is now.</param>
/// <param name="Steps">By how much its quality is another one here.</param>
/// <param name="IsMissed">It is needed in battle, so the game doesn't propose to give it up.</param>
/// <param name="IsFreed">As if it didn't stand in Harmony.</param>
public sealed record AdvanceHero(TankItemInfo Hero, int Steps = 0, bool IsMissed = false, bool IsFreed = false) : AdvanceRole
{
    private const int TopLevel = 1332, LastByItself = 4;

    public override string Name => LocManager.GetInstance().GetText(TankFactory.GetInstance().GetTankItem(Hero.mTankID)?.mNameLocID ?? 0) ?? "";

    public override string Rank => GameTool.GetQualityName(Quality);

    public override int People => TankFactory.GetInstance().GetTankItem(Hero.mTankID)?.mRaceType ?? 0;

    public override int Quality => Hero.iCurQuilty + Steps;

    public override bool IsTop => HeroQuality.IsTop(Quality);

    public override int Needed => HeroQuality.Needed(Quality);

    public override bool NeedsSameKind => HeroQuality.NeedsSameHero(Quality);

    public override int WantedQuality => HeroQuality.Wanted(Quality);

    public override bool CanGo => IsFreed ? HeroQuality.LeaveLeader(Hero) : HeroQuality.CanGo(Hero);

    public override bool CanGoWith(IEnumerable<AdvanceRole> others) => HeroQuality.CanGo(With(others));

    public override bool IsHeldByHarmony(IEnumerable<AdvanceRole> others) => Hero.mIsResonate && HeroQuality.LeaveLeader(With(others));

    public override bool IsSpare => CanGo && !IsMissed;

    public override bool RisesByItself => Quality <= LastByItself;

    public override IEnumerable<(int Title, int Value)> Values
    {
        get
        {
            var properties = GameTool.GetPropertiesAt(Hero, Quality);
            return
            [
                (AdvanceGainScript.FightValue, GameTool.CalculateFightValue(Hero, Quality)),
                (TopLevel, TankFactory.GetInstance().GetPropLvUpMaxLevelByQulity(Hero.mTankID, Quality)),
                (Power, properties.GetValueOrDefault(Pimm_Role_Property.Pimm_Role_Property_Power)),
                (Agility, properties.GetValueOrDefault(Pimm_Role_Property.Pimm_Role_Property_Agile)),
                (Intelligence, properties.GetValueOrDefault(Pimm_Role_Property.Pimm_Role_Property_Intelligence)),
            ];
        }
    }

    public override bool Takes(AdvanceRole other) => other is AdvanceHero { Hero: var hero } && HeroQuality.Takes(Hero, hero);

    public override AdvanceRole After(int steps) => this with { Steps = Steps + steps };

    public override void ShowIn(PrepareHeroItemScript cell) => cell.SetDisPlay(Hero, Quality, isResonate: true);

    private TankItemInfo[] With(IEnumerable<AdvanceRole> others) => [Hero, .. others.OfType<AdvanceHero>().Select(static other => other.Hero)];
}

/// <param name="Element">The kind and level of the creature.</param>
/// <param name="Creature">The one of the island; null for one as it would be.</param>
public sealed record AdvancePimm(int Element, ActorAI? Creature = null) : AdvanceRole
{
    private const int Energy = 1933, Others = 2, LastByItself = 3;

    public override string Name => ElementFactory.NameOf(Row);

    public override string Rank => LocManager.GetInstance().Format(enLanguage.KEY_ROLEDETAIL_LEVEL, Quality);

    public override int People => Row?.mPimmType ?? 0;

    public override int Quality => Row?.mQulity ?? 0;

    public override bool IsTop => ElementFactory.GetInstance().GetNextId(Element) < 0;

    public override int Needed => Others;

    public override bool NeedsSameKind => true;

    public override int WantedQuality => Quality;

    /// <summary>Its hero needs it.</summary>
    public bool IsCarried => Creature.IfExists()?.IsEquipped() == true;

    public override bool CanGo => !IsCarried;

    public override bool RisesByItself => CanGo && Level <= LastByItself;

    public override IEnumerable<(int Title, int Value)> Values =>
        Row is { } row ? [(Energy, row.mPimmEnergy), (Power, row.mPower), (Agility, row.mAgile), (Intelligence, row.mIntelligence)] : [];

    /// <summary>How fast it works, in stars.</summary>
    public float Speed => Row?.mAction ?? 0;

    /// <summary>From 0.</summary>
    private int Level => Element % 10;

    private Rows.ElementItem? Row => ElementFactory.GetInstance().ElementItem(Element);

    public override bool Takes(AdvanceRole other) => other is AdvancePimm pimm && pimm != this && pimm.Element == Element && CanGo && pimm.CanGo;

    public override AdvanceRole After(int steps) => new AdvancePimm(Element + steps);

    /// <summary>Shows those who have just come.</summary>
    public static void Welcome(IEnumerable<AdvancePimm> pimms) => UIRewardsShowSgl.GetInstance().Open([.. pimms.Select(static pimm => new ShopItemInfo
    {
        mID = pimm.Element,
        mOwnCount = 1,
        mEnShopType = enShopItemType.enShopItemType_Element,
        iLevel = 1,
        iQuilty = pimm.Quality,
    })]);

    public override void ShowIn(PrepareHeroItemScript cell)
    {
        if (Creature.Exists())
        {
            cell.SetDisPlay(Creature);
        }
        else
        {
            cell.SetDisPlay(Element);
        }
    }
}
