using Pimm.Game.Config;
using Pimm.Game.Ui;
using Properties = System.Collections.Generic.Dictionary<Pimm.Shared.Rules.Pimm_Role_Property, int>;

namespace Pimm.Game.Screens.Heroes;

[Screen("UnLockSkill", enFuncName.enFuncName_Pimm_UnLockSkill)]
public sealed class UnLockSkillSgl : ScreenSgl<UnLockSkillSgl, UnLockSkillScript>
{
    /// <param name="oldDic">The hero's properties before its new level, and below those now.</param>
    public void Open(int iTankUUID, UI_Skill_Type skillType, Properties oldDic, Properties newDic) =>
        Show()?.Open(iTankUUID, skillType, oldDic, newDic);
}
