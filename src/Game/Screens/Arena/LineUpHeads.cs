using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;

namespace Pimm.Game.Screens.Arena;

/// <summary>The heroes of a line-up beside each other.</summary>
public sealed class LineUpHeads : Component
{
    public List<DraskHeroItemScript> mHeroes = [];

    public void SetDisplay(IReadOnlyList<TankItemInfo> heroes)
    {
        foreach (var (place, head) in mHeroes.Index())
        {
            head.Object.Active = place < heroes.Count;
            if (place < heroes.Count)
            {
                head.SetDisPlay(heroes[place], -1);
            }
        }
    }
}
