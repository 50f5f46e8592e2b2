using Pimm.Shared.Protocol;

namespace Pimm.Game.Base;

public readonly record struct EventArgs_BuildingLvUpInfo(int blockID, bool bShow, Vector3 pos, int maxTime, int curTime);

public readonly record struct EventArgs_ResourceCollectInfo(AwardUnit award, Vector3 pos);

public readonly record struct EventArgs_UpgradingBuildingPosSync(Vector3 pos);

public readonly record struct EventArgs_BuildingParam(
    bool bBubble,
    bool bEquipped,
    int blockID,
    int curEnergy,
    int maxEnergy,
    bool bShowCollectBtn);

public readonly record struct EventArgs_BuildBlock(int iBlockID, SceneObject curBlock);

public readonly record struct EventArgs_JumpToBuilding(int iBlockID);

public readonly record struct EventArgs_DoubleClickBlock(SceneObject block, int iBlockId, int tx, int ty);

/// <param name="box">The very block that was tapped.</param>
public readonly record struct EventArgs_UseBlockCostDiamond(int blockId, float leftTime, SceneObject? box = null);
