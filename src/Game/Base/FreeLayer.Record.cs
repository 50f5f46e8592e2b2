using Pimm.Shared.Protocol;

namespace Pimm.Game.Base;

/// <summary>What of the free layer is kept: bubbles and creatures, with what they are up to.</summary>
public sealed partial class FreeLayer
{
    public void SaveBubbles()
    {
        var info = new stExternInfo();
        info.lstBubble.AddRange(m_Bubbles.Select(static bubble => new stBubble
        {
            iUID = bubble.Key,
            iBlockID = bubble.Value.m_BlockId,
            fPosX = bubble.Value.Object.LocalPosition.X,
            fPosZ = bubble.Value.Object.LocalPosition.Z,
        }));
        TileMapEditorManager.SendRecord(enSaveMapExternInfoType.enSaveMapExternInfoType_Bubble, info);
    }

    public void SavePimms()
    {
        var info = new stExternInfo();
        info.lstPimm.AddRange(m_Pimms.Select(static creature => new stPimm
        {
            iUID = creature.Key,
            iBlockID = creature.Value.m_BlockId,
            fPosX = creature.Value.Object.LocalPosition.X,
            fPosZ = creature.Value.Object.LocalPosition.Z,
            iCollectedItemID = creature.Value.m_CollectedItemID,
            iCurEnergy = creature.Value.m_curEnergy,
            fSleepingLeftTime = creature.Value.m_SleepingLeftTime,
            iEquippedHeroID = creature.Value.m_EquippedHeroID,
        }));
        TileMapEditorManager.SendRecord(enSaveMapExternInfoType.enSaveMapExternInfoType_Pimm, info);
    }
}
