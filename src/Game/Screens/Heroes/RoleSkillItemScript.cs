using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Heroes;

/// <summary>One of a hero's skills, as it is at the hero's level.</summary>
public sealed class RoleSkillItemScript : Component
{
    private static readonly Color Locked = new(0.5f, 0.5f, 0.5f);
    private static readonly Color Name = Color.FromBytes(254, 231, 187);

    public UITextureInfo? mTextureInfo;
    public Sprite? mSpriteLock;
    public Label? mLabelUnLockLevel;

    /// <summary>Shown while the skill is explained.</summary>
    public SceneObject? mChosenObj;

    /// <summary>The cell's place in its row.</summary>
    public int mSkillIndex { get; private set; }

    public int mSkillId { get; private set; } = -1;

    /// <summary>Which of its steps the skill has reached, from 1; -1 while it is still to come.</summary>
    public int mSkillLevel { get; private set; } = -1;

    /// <summary>The hero's level that opens the skill.</summary>
    public int iSkillUnLockLevel { get; private set; } = -1;

    public UI_Skill_Type mType { get; private set; }

    [NotAValue]
    public Action<RoleSkillItemScript>? Clicked { get; set; }

    public void OnClick() => Clicked?.Invoke(this);

    /// <param name="isNewRoleShow">A new hero shows what it will be able to do, by name.</param>
    public void SetDisplay(int iHeroID, int iLevel, UI_Skill_Type type, bool isNewRoleShow, int iSkillIndex)
    {
        (mSkillIndex, mSkillId, mSkillLevel, iSkillUnLockLevel) = (iSkillIndex, -1, -1, -1);
        if (TankFactory.GetInstance().GetTankItem(iHeroID) is null)
        {
            return;
        }

        mType = type;
        var steps = Steps(SkillFactory.GetInfoByUISkillType(iHeroID, type));
        Object.Active = steps.Length > 0;
        if (steps.Length == 0)
        {
            return;
        }

        iSkillUnLockLevel = steps[0].From;
        var reached = Array.FindIndex(steps, step => step.From <= iLevel && iLevel <= step.To);
        mSkillLevel = reached < 0 ? -1 : steps[reached].Number;
        mSkillId = steps[reached < 0 || isNewRoleShow ? 0 : reached].Skill;
        var row = SkillFactory.GetInstance().GetSkillItem(mSkillId);
        var isLocked = reached < 0 && !isNewRoleShow;
        mTextureInfo.IfExists()?.SetDisplay(row?.mSkillIcon);
        mTextureInfo.IfExists()?.mTexture.IfExists()?.Color = isLocked ? Locked : Color.White;
        mSpriteLock.IfExists()?.Object.Active = isLocked;
        if (mLabelUnLockLevel.Exists())
        {
            (mLabelUnLockLevel.Text, mLabelUnLockLevel.Color) =
                isNewRoleShow ? (LocManager.GetInstance().GetText(row?.mSkillNameLoc ?? 0) ?? "", Name)
                : isLocked ? (LocManager.GetInstance().Format(enLanguage.KEY_HERO_LEVEL_DES, iSkillUnLockLevel), GameTool.Missing)
                : (mSkillLevel.ToString(CultureInfo.InvariantCulture), Color.White);
        }
    }

    /// <summary>The skill that a hero of some level has out of a text of steps, or -1.</summary>
    public static int GetSkillID(string strInfo, int iHeroLevel) => SkillFactory.GetSkillByInfo(strInfo, iHeroLevel);

    private static (int Number, int Skill, int From, int To)[] Steps(string info) =>
    [
        .. Cells.Groups(info)
            .Select((group, place) => Cells.Ints(group) is [var skill, var from, var to, ..] ? (place + 1, skill, from, to) : default)
            .Where(step => step != default),
    ];
}
