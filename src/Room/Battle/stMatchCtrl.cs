namespace Pimm.Room.Battle;

/// <summary>How a robot is held back, or not, for the sake of whom it plays against.</summary>
public sealed class stMatchCtrl
{
    /// <summary>Not 0: energy comes rarely, and much of it.</summary>
    public int m_ibulletResumeSpeed;

    public int m_iEnergyResume;
    public int m_iNPCLevel;
}
