using Pimm.Room.Battle;
using Pimm.Room.Framework;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Skills;

public static class SkillsOfEntity
{
    extension(IEntity entity)
    {
        public ISkillSystem? Skills => entity.querySubsystem(ComponentIdDef.IID_ISkillSystem) as ISkillSystem;

        /// <summary>The battle in which it fights.</summary>
        public TankGame? Battle() =>
            Global.getComponent<IGameFactory>(ComponentConstDef.COMPNAME_GameFactory)?.getGame(entity.getProperty(PROP_ENTITY_OWNGAME, "")) as TankGame;
    }
}
