namespace Pimm.Room.Skills.Effects;

/// <summary>The kinds of effects.</summary>
public enum EffectDef
{
    en_SkillEffect_Begin = 0,
    en_SkillEffect_AddProperty = 1,
    en_SkillEffect_AddBuff = 2,
    en_SkillEffect_CreateEntity = 3,
    en_SkillEffect_Damage = 4,
    en_SkillEffect_DelGiver = 5,
    en_SkillEffect_DelTarget = 6,
    en_SkillEffect_DelBuff = 7,
    en_SkillEffect_RemoveItem = 8,
    en_SkillEffect_RecordLoot = 9,
    en_SkillEffect_SetProperty = 10,
    en_SkillEffect_Shield = 11,
    en_SkillEffect_Cure = 12,
    en_SkillEffect_ShotGun = 13,
    en_SkillEffect_UseAI = 14,
    en_SkillEffect_AddLootExp = 15,
    en_SkillEffect_AddArchive = 16,
    en_SkillEffect_AddTmpSkill = 17,
    en_SkillEffect_ChgCommonSkill = 18,
    en_SkillEffect_Beatback = 19,
    en_SkillEffect_Anger = 20,
    en_SkillEffect_DestroyTitleObj = 21,
    en_SkillEffect_Energy = 22,
    en_SkillEffect_Tanslocation = 23,
    en_SkillEffect_PauseExceptMe = 24,
}
