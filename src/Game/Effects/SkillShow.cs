using Pimm.Game.Actors;
using Pimm.Game.Config;
using Pimm.Game.Player;

namespace Pimm.Game.Effects;

/// <summary>Shows skills, and answers what a tank of the battle can do.</summary>
public static class SkillShow
{
    extension(SkillFactory factory)
    {
        /// <summary>Plays what a skill shows.</summary>
        /// <param name="tank">Who knows the skill; without one nothing is shown.</param>
        public void DoSkillEffect(Entity? tank, SkillEffectCtx ctx)
        {
            if (tank is not Tank hero || hero.GetSubSystem<SkillSystem>() is not { } skills)
            {
                return;
            }

            ctx.mTankID = hero.mTankID;
            if (skills.GetSkill(ctx.mSkillID) is not { } skill)
            {
                Log.Error($"Skill is null ;SkillID:{ctx.mSkillID} TankID:{hero.mTankID}");
                return;
            }

            var aims = skill.mSkillCfg.mSkillType == 0 && ctx.mQuaternion != default;
            SkillPlayback.Start(skill.GetActionList(), new CActionData
            {
                mTankID = ctx.mTankID,
                mTankHandleID = ctx.mTankHandleID,
                mMainObj = ctx.mTankObj,
                mEndPos = ctx.mPos,
                mNeedRotation = aims,
                mQuaternion = aims ? ctx.mQuaternion : default,
                mSKillID = ctx.mSkillID,
            });
        }

        /// <summary>Has the player's own tank use its ordinary attack or its other skill.</summary>
        /// <param name="fMovement">Where the gun looks.</param>
        /// <returns>The skill, or 0 when there is none.</returns>
        public int UseSkill(Vector3 pos, float fMovement, bool isNormalAtt)
        {
            var skill = OfBattle(isNormalAtt);
            skill?.UseSkill(pos, fMovement);
            return skill?.mSkillID ?? 0;
        }

        public int GetSkillCD() => OfBattle(isNormalAtt: false)?.CDTime ?? 0;

        public void SetSkillCD(int iCDTime) => OfBattle(isNormalAtt: false)?.CDTime = iCDTime;

        public Rows.SkillItem? GetOnBattleSkillItem(bool isNormalAtt) => factory.GetSkillItem(OfBattle(isNormalAtt)?.mSkillID ?? 0);

        /// <summary>The ordinary attack or the other skill of a tank on the field.</summary>
        public Rows.SkillItem? GetTankSkillItem(bool isNormalAtt, int iTankHandleID)
        {
            var actor = TankActorManager.GetPlayer(iTankHandleID);
            var skills = actor?.mLocalPlayerBase?.szSkillList ?? actor?.mOtherPlayer?.szSkillList;
            return skills?.ElementAtOrDefault(isNormalAtt ? 0 : 1) is { } skill ? factory.GetSkillItem(skill.iSkillID) : null;
        }

        /// <summary>How a hero moves when he uses a skill.</summary>
        public TankAnimtionType GetSkillAnimationType(int iSkillID, int iHeroID) =>
            TankFactory.GetInstance().GetTankItem(iHeroID) is not { } hero ? TankAnimtionType.TankBodyAnimtionType_Move
            : iSkillID == hero.mPreSuperSkillID ? TankAnimtionType.TankBodyAnimtionType_PreSkill
            : SkillFactory.isInfoContainSkill(iSkillID, hero.mSuperSkill) ? TankAnimtionType.TankBodyAnimtionType_Skill
            : SkillFactory.isInfoContainSkill(iSkillID, hero.mSkill1) ? TankAnimtionType.TankBodyAnimtionType_Skill01
            : SkillFactory.isInfoContainSkill(iSkillID, hero.mSkill2) ? TankAnimtionType.TankBodyAnimtionType_Skill02
            : iSkillID == hero.mAttackSkillID ? TankAnimtionType.TankBodyAnimtionType_Attack
            : TankAnimtionType.TankBodyAnimtionType_Move;
    }

    extension(Skill skill)
    {
        public IReadOnlyList<CAction> GetActionList() => skill.mSkillCfg.mUseSkill < 1 ? [] : SkillActions.Of(skill.mSkillID);
    }

    extension(SkillSystem skills)
    {
        /// <summary>The skill that the player's own tank has now, beside its ordinary attack.</summary>
        public Skill? GetCurSkill() => OfOwnTank(skills, 1);

        public Skill? GetCurNormalAttSkill() => OfOwnTank(skills, 0);
    }

    private static Skill? OfBattle(bool isNormalAtt) => TankFactory.GetInstance().GetOnBattleTank()?.GetSubSystem<SkillSystem>() is not { } skills ? null
        : isNormalAtt ? skills.GetCurNormalAttSkill() : skills.GetCurSkill();

    private static Skill? OfOwnTank(SkillSystem skills, int place) =>
        TankActorManager.GetLocalPlayer()?.mLocalPlayerBase?.szSkillList.ElementAtOrDefault(place) is { } skill ? skills.GetSkill(skill.iSkillID) : null;
}
