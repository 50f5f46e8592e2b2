using Pimm.Game.Actors;
using Pimm.Game.Config;
using Pimm.Game.Player;

namespace Pimm.Game.Effects;

/// <summary>Shows skills.</summary>
public static class SkillShow
{
    extension(SkillFactory factory)
    {
        /// <summary>Plays what a skill shows.</summary>
        /// <param name="tank">Who knows the skill; without one nothing is shown.</param>
        public void DoSkillEffect(Entity? tank, SkillEffectCtx ctx)
        {
        }

        /// <summary>How a hero moves when he uses a skill.</summary>
        public TankAnimtionType GetSkillAnimationType(int iSkillID, int iHeroID) =>
            TankFactory.GetInstance().GetTankItem(iHeroID) is not { } hero ? TankAnimtionType.TankBodyAnimtionType_Move
            : iSkillID == hero.mPreSuperSkillID ? TankAnimtionType.TankBodyAnimtionType_PreSkill
            : Knows(hero.mSuperSkill) ? TankAnimtionType.TankBodyAnimtionType_Skill
            : Knows(hero.mSkill1) ? TankAnimtionType.TankBodyAnimtionType_Skill01
            : Knows(hero.mSkill2) ? TankAnimtionType.TankBodyAnimtionType_Skill02
            : iSkillID == hero.mAttackSkillID ? TankAnimtionType.TankBodyAnimtionType_Attack
            : TankAnimtionType.TankBodyAnimtionType_Move;

        private static bool Knows(string skills) => false;
    }
}
