using Pimm.Game.Config;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>How far the player has come on the world map.</summary>
public static class Progress
{
    private static PlayInfoData? Profile => GameManager.GetInstance().GetActor()?.GetPlayInfoData();

    extension(PVEFactory stages)
    {
        /// <summary>How far the player has come.</summary>
        public int GetPveNodeID() => Profile?.mPVENodeID ?? 0;

        public stGamePVEData? GetPveBossDataById(int id) => Profile?.mPveBossDataList.FindLast(boss => boss.iGamePVENodeID == id);

        /// <summary>Whether the player has still to play a level.</summary>
        public bool IsFightPVENormal(int id) => Profile?.mPveDataList.Exists(level => level.iGamePVENodeID == id) != true;
    }
}
