namespace Pimm.Game.Base;

/// <summary>The creatures of the base, for those who know nothing of its layers.</summary>
public sealed partial class TileMapEditorManager
{
    /// <summary>All creatures by their uid.</summary>
    public Dictionary<int, ActorAI> GetAllPimms() => m_freeLayer.m_Pimms;

    /// <summary>Lets a hero carry a creature. False when there is no such creature, or another hero has it.</summary>
    public bool HeroEquipPimm(int pimmUid, int heroUid)
    {
        if (GetAllPimms().GetValueOrDefault(pimmUid) is not { } creature || creature.IsEquipped())
        {
            return false;
        }

        creature.m_EquippedHeroID = heroUid;
        return true;
    }

    public bool HeroUnquipPimm(int pimmUid)
    {
        if (GetAllPimms().GetValueOrDefault(pimmUid) is not { } creature)
        {
            return false;
        }

        creature.m_EquippedHeroID = -1;
        return true;
    }
}
