using Pimm.Game.Config;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>How far the player has come on the world map.</summary>
public static class Progress
{
    extension(PVEFactory stages)
    {
        /// <summary>How far the player has come.</summary>
        public int GetPveNodeID() => Own.Info?.mPVENodeID ?? 0;

        public stGamePVEData? GetPveBossDataById(int id) => Own.Info?.mPveBossDataList.FindLast(boss => boss.iGamePVENodeID == id);

        /// <summary>Whether the player has still to play a level.</summary>
        public bool IsFightPVENormal(int id) => Own.Info?.mPveDataList.Exists(level => level.iGamePVENodeID == id) != true;
    }
}
