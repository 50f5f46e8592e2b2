using Pimm.Core;
using Pimm.Game.Maps;
using Pimm.Game.Ui;

namespace Pimm.Game.Base;

/// <summary>What lives and stands on the home island beside its blocks. It is asked for through the map that is open.</summary>
public sealed class HomeIsland : ZqSingleton<HomeIsland>
{
    internal Dictionary<int, ActorAI> Creatures { get; } = [];

    internal BaseHandler? MainBuilding { get; set; }
}

public static class HomeIslandQuestions
{
    extension(TileMapEditorManager map)
    {
        /// <summary>The main building of the base, once it stands.</summary>
        public BaseHandler? BaseHandler
        {
            get => HomeIsland.GetInstance().MainBuilding;
            set => HomeIsland.GetInstance().MainBuilding = value;
        }

        /// <summary>The creatures of the base by their uid.</summary>
        public Dictionary<int, ActorAI> GetAllPimms() => HomeIsland.GetInstance().Creatures;

        /// <summary>Lets a hero carry a creature of the base. False when there is no such creature, or another hero has it.</summary>
        public bool HeroEquipPimm(int pimmUid, int heroUid)
        {
            if (map.GetAllPimms().GetValueOrDefault(pimmUid) is not { } creature || creature.IsEquipped())
            {
                return false;
            }

            creature.m_EquippedHeroID = heroUid;
            return true;
        }

        public bool HeroUnquipPimm(int pimmUid)
        {
            if (map.GetAllPimms().GetValueOrDefault(pimmUid) is not { } creature)
            {
                return false;
            }

            creature.m_EquippedHeroID = -1;
            return true;
        }
    }

    extension(UIRootCacheManager screens)
    {
        /// <summary>Is the player at home, with nothing open over the base?</summary>
        public bool isHome() =>
            screens.Peek() is null && DraskEditMapScript.GetInstanceWithoutCreate()?.mBottomObj.IfExists()?.Active != true;
    }
}
