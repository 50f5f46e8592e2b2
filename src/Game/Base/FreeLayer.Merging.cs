using Pimm.Game.Config;
using Pimm.Game.Maps;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Base;

/// <summary>Three creatures of a kind become a wiser one.</summary>
public sealed partial class FreeLayer
{
    private const int Needed = 3, RaisedTask = (int)DayTaskType.en_DayTaskType_Upgrade_Spirit;

    /// <summary>Merges three creatures that no hero carries.</summary>
    public bool CombinePimm(int blockId)
    {
        var next = ElementFactory.GetInstance().GetNextId(blockId);
        var group = m_Pimms.Values.Where(creature => creature.m_BlockId == blockId && !creature.IsEquipped()).Take(Needed).ToArray();
        if (group.Length < Needed || TileMap.m_BlockSet[next] is null || ElementFactory.GetInstance().ElementItem(next) is null)
        {
            return false;
        }

        var (first, middle) = (group[0].Object.LocalPosition, Vector3.Zero);
        foreach (var creature in group)
        {
            if (CurActor == creature)
            {
                CurActor = null;
                Editor.ExitSelectBlockState();
            }

            creature.ManualDropItem();
            InterruptAction(creature, remove: true);
            InterruptSleep(creature, remove: true);
            middle += creature.Object.LocalPosition / Needed;
            creature.Object.DestroyNow();
        }

        if (Editor.CreateElementPimm(next, IsLand(middle) ? middle : first) is { } raised)
        {
            Editor.AddBornEffect(raised.Object);
            TileMapEditorManager.playerArchiveAdd(RaisedTask, 1);
        }

        Editor.SaveMap(SaveMapFlags.Pimm);
        return true;
    }
}
