namespace Pimm.Room.Framework;

/// <summary>An upgrade that a tank may be offered in a battle.</summary>
/// <param name="iChance">Its weight among the others.</param>
/// <param name="iLimit">How often a tank may take it.</param>
public readonly record struct TankPropUpgradeCfg(int iId, int iChance, int iLimit);

/// <summary>The upgrades that tanks are offered in battles.</summary>
public interface IMiscFactory : IComponent
{
    /// <summary>False for a tank that is offered none.</summary>
    bool getTankPropUpgradeCfg(int iTankId, out IReadOnlyList<TankPropUpgradeCfg> cfgList);

    /// <summary>What an upgrade adds, as name#value pairs; "" when there is none of this id.</summary>
    string getPropAddVal(int iId);
}

/// <inheritdoc cref="IMiscFactory"/>
public sealed class MiscFactory : ComponentBase, IMiscFactory
{
    private readonly Dictionary<int, IReadOnlyList<TankPropUpgradeCfg>> m_TankLevelUpPropGradeMap = [];
    private readonly Dictionary<int, string> m_PropUpGradeCfgMap = [];

    public override bool initlize(FastPropset2 propSet)
    {
        var upgrades = Global.getCompomentObjectManager().findTable("PropUpgrade");
        for (var row = 0; row < upgrades?.getRecordCount(); row++)
        {
            m_PropUpGradeCfgMap[upgrades.getInt(row, "ID", 0)] = upgrades.getString(row, "点击增加", "");
        }

        var tanks = Global.getCompomentObjectManager().findTable("PropertyUpgrade");
        for (var row = 0; row < tanks?.getRecordCount(); row++)
        {
            m_TankLevelUpPropGradeMap[tanks.getInt(row, "坦克ID", 0)] =
            [
                .. from pair in Cells.Ints(tanks.getString(row, "属性列", "")).Chunk(2)
                   where pair.Length == 2
                   select new TankPropUpgradeCfg(pair[0], pair[1], LimitOf(pair[0])),
            ];
        }

        return true;

        int LimitOf(int id) => upgrades?.findRecord(id) is >= 0 and var row ? upgrades.getInt(row, "属性最大次数", 0) : 0;
    }

    public bool getTankPropUpgradeCfg(int iTankId, out IReadOnlyList<TankPropUpgradeCfg> cfgList)
    {
        var known = m_TankLevelUpPropGradeMap.TryGetValue(iTankId, out var found);
        cfgList = found ?? [];
        return known;
    }

    public string getPropAddVal(int iId) => m_PropUpGradeCfgMap.GetValueOrDefault(iId, "");
}
