using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Framework;

/// <summary>Offers a player three upgrades for the tank, one of which can be taken; then the next three, as far as its level allows.</summary>
public sealed class MiscSystem : IEntitySubsystem
{
    private const int Choices = 3;

    private readonly Dictionary<int, int> m_LevelUpHaveGradePropList = [];
    private readonly List<int> m_needChooseList = [];
    private int m_iLastSendChooseLevel;
    private int m_iLevel;
    private IEntity m_entity = null!;

    /// <summary>How many there have been.</summary>
    public int Offers => m_iLastSendChooseLevel;

    /// <summary>The upgrades that were taken, each as often.</summary>
    internal IReadOnlyDictionary<int, int> Taken => m_LevelUpHaveGradePropList;

    /// <summary>What can be chosen from now; nothing while no offer is open.</summary>
    public IReadOnlyList<int> Offer => m_needChooseList;

    public override uint getSubsystemID() => ComponentIdDef.IID_IMiscSystem;

    public override HEntity getMasterHandle() => m_entity.getHandle();

    public override bool create(IEntity pEntity, object? ctx)
    {
        m_entity = pEntity;
        return true;
    }

    public override bool createComplete() => true;

    /// <summary>Tells the client of the open offer, if there is one.</summary>
    public void sendClientChoose()
    {
        if (m_needChooseList.Count == 0)
        {
            return;
        }

        var notice = new CMD_PROP_UPGRADE_NOTICE_CHOOSE_SC();
        notice.szUpGradeList.AddRange(m_needChooseList.Select(id =>
            new UpGradeUnit { iUpgradeId = id, iLv = m_LevelUpHaveGradePropList.GetValueOrDefault(id) }));
        m_entity.sendMessage(new SCMessage { iCmd = GAMECMD.CMD_PROP_UPGRADE_NOTICE_CHOOSE, scNoticeChoose = notice });
    }

    /// <summary>Takes one of the offered upgrades. Others are ignored.</summary>
    public void chooseAddPropUpgrade(int iUpGradeId)
    {
        if (Additions(iUpGradeId).Length == 0 || !m_needChooseList.Contains(iUpGradeId))
        {
            return;
        }

        Take(iUpGradeId);
        m_needChooseList.Clear();
        m_entity.sendMessage(new SCMessage
        {
            iCmd = GAMECMD.CMD_PROP_UPGRADE_CHOOSE,
            scChoosePropUpgrade = new CMD_PROP_UPGRADE_CHOOSE_SC { iResult = 0, iChooseId = iUpGradeId },
        });
        addPropUpgrade(m_iLevel);
    }

    /// <summary>What a tank takes whose player doesn't choose.</summary>
    public int getRobotPropUpgradeId() => BestOf(m_needChooseList);

    /// <summary>
    /// The player goes on with another hero, who takes as many upgrades.
    /// What makes one better would be too much for another, so they are his own.
    /// </summary>
    public void TakeOver(MiscSystem old)
    {
        foreach (var (upgrade, times) in old.m_LevelUpHaveGradePropList)
        {
            for (var i = 0; i < times; i++)
            {
                Take(OwnFor(upgrade));
            }
        }

        // An open offer was made to the last hero.
        m_iLastSendChooseLevel = old.m_iLastSendChooseLevel - (old.m_needChooseList.Count > 0 ? 1 : 0);
        addPropUpgrade(old.m_iLevel);
    }

    /// <summary>Makes a new offer, unless one is open or there have been as many as this.</summary>
    public void addPropUpgrade(int iLevel)
    {
        m_iLevel = Math.Max(m_iLevel, iLevel);
        if (m_iLastSendChooseLevel >= iLevel || m_needChooseList.Count > 0)
        {
            return;
        }

        var candidates = Candidates();
        while (candidates.Count > 0 && m_needChooseList.Count < Choices)
        {
            var drawn = Draw(candidates);
            m_needChooseList.Add(drawn.iId);
            candidates.RemoveAll(candidate => candidate.iId == drawn.iId);
        }

        if (m_needChooseList.Count > 0)
        {
            m_iLastSendChooseLevel++;
            sendClientChoose();
        }
    }

    private static IMiscFactory? Factory => Global.getComponent<IMiscFactory>(ComponentConstDef.COMPNAME_MiscFactory);

    private static string Additions(int upgrade) => Factory?.getPropAddVal(upgrade) ?? "";

    /// <summary>The first value to which an upgrade adds.</summary>
    private static string? KindOf(int upgrade) => Cells.List(Additions(upgrade)).FirstOrDefault();

    private void Take(int upgrade)
    {
        PropertyPairs.Add(m_entity, Additions(upgrade));
        m_LevelUpHaveGradePropList[upgrade] = m_LevelUpHaveGradePropList.GetValueOrDefault(upgrade) + 1;
    }

    /// <summary>What the tank can still take.</summary>
    private List<TankPropUpgradeCfg> Candidates()
    {
        var tank = m_entity.getProperty(PROP_ENTITY_BASEID, 0);
        return Factory is { } factory && factory.getTankPropUpgradeCfg(tank, out var upgrades) ? [.. upgrades.Where(CanTake)] : [];
    }

    /// <summary>Once at least, whatever the table says.</summary>
    private bool CanTake(TankPropUpgradeCfg upgrade)
    {
        var taken = m_LevelUpHaveGradePropList.GetValueOrDefault(upgrade.iId);
        return taken == 0 || taken < upgrade.iLimit;
    }

    /// <summary>The tank's own upgrade in place of another's: one for the same value, or else what suits it best.</summary>
    private int OwnFor(int upgrade)
    {
        var own = Candidates().ConvertAll(candidate => candidate.iId);
        var same = own.Find(candidate => KindOf(candidate) == KindOf(upgrade));
        return same > 0 ? same : own.Count > 0 ? BestOf(own) : upgrade;
    }

    /// <summary>What suits the tank best.</summary>
    private int BestOf(List<int> upgrades) => Cells.Ints(TableRow.Find("AILevelUp", m_entity.getProperty(PROP_ENTITY_BASEID, 0))?.Text("属性选择优先列表") ?? "")
        .FirstOrDefault(upgrades.Contains, upgrades.FirstOrDefault());

    private static TankPropUpgradeCfg Draw(List<TankPropUpgradeCfg> candidates)
    {
        var rest = Global.Chance.Range(0, candidates.Sum(candidate => candidate.iChance));
        return candidates.Find(candidate => (rest -= candidate.iChance) < 0) is { iId: not 0 } drawn ? drawn : candidates[0];
    }
}
