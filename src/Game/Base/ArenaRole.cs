using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Base;

/// <summary>Heroes who show at the arena what they can do: those whom the player sends there, and some of whoever is about.</summary>
public sealed class ArenaRole : Component
{
    private const int FirstHero = 1, Heroes = 28;

    /// <summary>Who may stand in for a hero of the player's. Nobody does so twice.</summary>
    private readonly List<int> randomRoleIDList = [.. Enumerable.Range(FirstHero, Heroes)];

    public void SetArenaRole()
    {
        if (Own.Heroes is not { } heroes)
        {
            return;
        }

        var lineUp = heroes.GetFightArmyInfoList(enSaveCommanderType.enSaveCommanderType_Arena);
        if (lineUp.Count == 0)
        {
            lineUp = heroes.GetFightArmyInfoList(enSaveCommanderType.enSaveCommanderType_Normal);
        }

        var next = new Queue<int>(lineUp.Select(static hero => hero.mTankID).Where(static hero => hero > 0));
        foreach (var place in Object.GetAllBelow<ArenaRoleAnimation>())
        {
            if (next.TryDequeue(out var hero) || Draw(out hero))
            {
                place.SetArenaRoleAnimation(hero);
                randomRoleIDList.Remove(hero);
            }
        }
    }

    /// <summary>Not every number is a hero's.</summary>
    private bool Draw(out int hero)
    {
        var known = randomRoleIDList.FindAll(static hero => ArenaRoleAnimation.ModelOf(hero) is not null);
        hero = known.Count > 0 ? known[Chance.Range(0, known.Count)] : 0;
        return hero > 0;
    }
}

/// <summary>A place at the arena for one hero, who stays.</summary>
public sealed class ArenaRoleAnimation : Component
{
    public static Template? ModelOf(int iHeroID) =>
        TankFactory.GetInstance().GetTankSkinItemByID(iHeroID) is { } skin ? Assets.Get<Template>(skin.mArtName) : null;

    public void SetArenaRoleAnimation(int iHeroID)
    {
        if (Object.Children.Count == 0 && ModelOf(iHeroID)?.Create(Object) is { } model)
        {
            model.GetBelow<Skeleton>().IfExists()?.Play("attack", loop: true);
        }
    }
}
