using Pimm.Room.Framework;

namespace Pimm.Room.Skills;

/// <summary>The skills of one entity.</summary>
public interface ISkillSystem
{
    bool useSkill(int iSkillID, FastPropset2 ctx);

    int getItemCount(int iItemID);

    void decItemCount(int iItemID);

    IReadOnlyDictionary<int, int> getConsumeCount();

    int getSkillCD(int iSkillID);

    void setTempSkill(int iIndex, int iSkillID);

    bool useTmpSkill(int iIndex, FastPropset2 ctx);

    IReadOnlyList<int> getTmpSkillList();

    void replaceCommonSkill(int iSkillId);

    void restoreCommonSkill();

    void notifySkillCountChg();

    int getCurCommonSkillID();

    int getCurBigSkillID();

    /// <summary>The skill as the table has it, not the entity's copy.</summary>
    ISkill? getSkillPtr(int iSkillID);

    /// <summary>Gives the entity a further skill. False when it has it already or there is none of this id.</summary>
    bool createSkill(int iSkillID);
}
