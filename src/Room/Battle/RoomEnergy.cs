using Pimm.Room.Framework;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>The energy with which commanders pay for their cards: a point now and then.</summary>
internal sealed class RoomEnergy(TankGame game)
{
    private float m_lLastTickEnergy;

    public int m_iMaxEnergy { get; private set; } = 10;

    /// <summary>Milliseconds for one point.</summary>
    public int m_iTickMillisecondEnergy { get; set; } = 2500;

    /// <summary>Seconds after which it comes twice as fast.</summary>
    public int m_iDoulbleEnergyBegin { get; private set; } = 120;

    public bool m_bDoulbleEnergy { get; set; }

    public void ReadSettings(IGlobalCfg cfg)
    {
        m_iDoulbleEnergyBegin = cfg.getInt("指挥官双倍能量时间", 120);
        m_iMaxEnergy = cfg.getInt("指挥官模式最大能量点数", 60);
        m_iTickMillisecondEnergy = Math.Max(cfg.getInt("指挥官模式恢复1点能量用时", 2500), RoomClock.StepLength);
    }

    public void tickEnergy()
    {
        m_lLastTickEnergy += Clock.FrameTime * 1000;
        if (m_lLastTickEnergy < m_iTickMillisecondEnergy)
        {
            return;
        }

        m_lLastTickEnergy -= m_iTickMillisecondEnergy;
        if (!game.IsCommander)
        {
            return;
        }

        foreach (var handle in game.Players.m_playerList.Values)
        {
            if (Global.getEntityFromHandle(handle) is { } player && !game.CardField.IsWaiting(player))
            {
                Add(player, Gain(player));
            }
        }
    }

    public void Add(IEntity player, int points) =>
        player.setProperty(PROP_ENTITY_ENERGY, Math.Min(player.getProperty(PROP_ENTITY_ENERGY, 0) + points, m_iMaxEnergy));

    /// <summary>One for players; robots that are held back get it in fits, or not always.</summary>
    private static int Gain(IEntity player) => player.getObjectProperty(PROP_ENTITY_MATCHCTRL) switch
    {
        stMatchCtrl { m_ibulletResumeSpeed: not 0 } robot => 1 + (Global.Chance.Range(0, 3) == 0 ? robot.m_iEnergyResume : 0),
        stMatchCtrl robot => Global.Chance.Range(0, 100) < robot.m_iEnergyResume ? 1 : 0,
        _ => 1,
    };
}
