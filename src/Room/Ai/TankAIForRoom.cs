using Pimm.Room.Battle;
using Pimm.Room.Framework;

namespace Pimm.Room.Ai;

/// <summary>What a room asks of the minds of its tanks.</summary>
public sealed partial class TankAI : BehaviourAgent
{
    public HEntity? m_hTarget;

    public void BindEntity(HEntity hEntity, TankGame game)
    {
    }

    public void setRobotAILevel(int level)
    {
    }

    public void setBornTime()
    {
    }

    public void setAutoUseBigSkill(bool auto)
    {
    }

    public void ManualUseBigSkill()
    {
    }

    public void BackupPosition()
    {
    }

    public void CheckPositionChanged()
    {
    }
}
