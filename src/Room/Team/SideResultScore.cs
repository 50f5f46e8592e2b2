namespace Pimm.Room.Team;

/// <summary>What a result is worth for a side.</summary>
internal struct SideResultScore
{
    public int m_iWinGetScore;
    public int m_iDrawGetScore;
    public int m_iLostGetScore;
}
