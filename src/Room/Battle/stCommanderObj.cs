using System.Diagnostics.CodeAnalysis;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;

namespace Pimm.Room.Battle;

/// <summary>The cards of a commander. The first ones are the hand, the next to come waits behind them.</summary>
public sealed class stCommanderObj
{
    public List<TankInfoCommander> m_lstCommmanderTank { get; set; } = [];

    public Dictionary<int, stTankProp> m_mapTankProp { get; } = [];

    /// <summary>Values by the names of properties, for each rune page.</summary>
    public Dictionary<int, Dictionary<string, float>> m_mapRunePage { get; } = [];

    /// <summary>The hero whose level harmony gives to others.</summary>
    public TankInfo? m_iTankUUIDResonate { get; set; }

    public int m_iShakeEnergy { get; } = Global.Chance.Range(0, 3);

    public bool getNextCommanderTank([NotNullWhen(true)] out TankInfoCommander? commander)
    {
        commander = m_lstCommmanderTank.ElementAtOrDefault(Global.g_iCommanderTankMax);
        return commander is not null;
    }

    /// <summary>The next waiting card takes the place of the played one, which goes to the end of the queue.</summary>
    public void Play(int place)
    {
        var played = m_lstCommmanderTank[place];
        if (getNextCommanderTank(out var next))
        {
            m_lstCommmanderTank[place] = next;
            m_lstCommmanderTank.RemoveAt(Global.g_iCommanderTankMax);
        }

        m_lstCommmanderTank.Add(played);
    }

    public IEnumerable<TankInfoCommander> Hand => m_lstCommmanderTank.Take(Global.g_iCommanderTankMax);

    public void getReadyCommanderTank(CMD_FAST_JOINGAME_SC pJoinSc) => pJoinSc.lstTankCommander.AddRange(Hand);

    public void getReadyCommanderTank(CMD_USE_COMMANDER_TANK_SC reply) => reply.lstReadyTank.AddRange(Hand);
}

/// <param name="m_iEnergy">What the card costs.</param>
/// <param name="m_bSkillCard">It casts a skill and puts nothing on the field.</param>
/// <param name="m_iCardType">A value of emCardType.</param>
public readonly record struct stTankProp(int m_iEnergy, bool m_bSkillCard, int m_iCardType);
