using Pimm.Game.Config;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Base;

/// <summary>The creatures of the base, for those who know nothing of its layers.</summary>
public sealed partial class TileMapEditorManager
{
    /// <summary>All creatures by their uid.</summary>
    public OrderedDictionary<int, ActorAI> GetAllPimms() => m_freeLayer.m_Pimms;

    /// <summary>Shows a creature that was saved. Those of others begin anew: nobody sees what they were up to.</summary>
    public ActorAI? CreateElementPimm(stPimm record, bool isGuest)
    {
        if (ElementFactory.GetInstance().ElementItem(record.iBlockID) is not { } row)
        {
            Log.Error($"not exist this pimm {record.iBlockID},please check element.csv file....");
            return null;
        }

        var creature = AddPimm(record.iBlockID, FreeUid(record.iUID), PlaceOf(record.fPosX, record.fPosZ));
        creature.InitPimm(row);
        if (!isGuest)
        {
            creature.InitPimmRecord(record);
        }

        return creature;
    }

    /// <summary>Merges three creatures into one of the next level.</summary>
    public bool CombinePimms(int blockId) => m_freeLayer.CombinePimm(blockId);

    /// <summary>Lets all creatures go on, or stand still.</summary>
    public void SetAllPimmAiEnable(bool enable)
    {
        foreach (var creature in GetAllPimms().Values.Where(static creature => !creature.IsSleeping()))
        {
            if (enable)
            {
                creature.RestartAI();
            }
            else
            {
                creature.PauseAI();
            }
        }
    }
}
