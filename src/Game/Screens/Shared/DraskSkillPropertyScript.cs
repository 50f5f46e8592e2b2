using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;

namespace Pimm.Game.Screens.Shared;

public enum enTypeSkillProp
{
    enTypeSkillProp_Health,
    enTypeSkillProp_Damage,
}

/// <summary>What a skill does at its level, and what the next level adds.</summary>
public sealed class DraskSkillPropertyScript : Component
{
    public Label? mLabelPropertyName;
    public Label? mLabelPropertyNum;
    public Sprite? mSpriteProperty;

    /// <param name="iValue">At level 1.</param>
    /// <param name="strProperty">What each level adds, with # between them. Levels beyond the list add nothing.</param>
    public void SetDisplay(int iValue, int iLv, string strProperty, int iLocNameID, enTypeSkillProp enType)
    {
        var steps = Cells.List(strProperty).Select(step => Cells.Float(step)).ToArray();
        var value = iValue + steps.Take(Math.Max(iLv - 1, 0)).Sum();
        var isTop = iLv == PlayerFactory.GetInstance().GetGlobalInt(enGlobal.KEY_CARD_MAX_PROPLEVEL);
        var next = isTop || iLv < 1 || iLv > steps.Length ? "" : string.Create(CultureInfo.InvariantCulture, $"[2def2d]+{steps[iLv - 1]}[-]");
        mLabelPropertyName.IfExists()?.Text = LocManager.GetInstance().GetText(iLocNameID);
        mLabelPropertyNum.IfExists()?.Text = value.ToString(CultureInfo.InvariantCulture) + next;
        mSpriteProperty.IfExists()?.Image = enType == enTypeSkillProp.enTypeSkillProp_Damage ? "ic_dam" : "ic_hp2";
    }
}
