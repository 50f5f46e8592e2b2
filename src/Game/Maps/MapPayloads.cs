namespace Pimm.Game.Maps;

public readonly record struct EventArgs_MapEditEnd(int blockId, SceneObject blockObj);

/// <param name="tx">The new tile.</param>
public readonly record struct EventArgs_BlockMoved(SceneObject blockObj, int tx, int ty);

/// <param name="block">The mark on the ground.</param>
public readonly record struct EventArgs_TreatBlock(SceneObject block, int curValue, int maxValue, int tx, int ty);
