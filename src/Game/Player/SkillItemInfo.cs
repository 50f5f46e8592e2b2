using Pimm.Game.Config;

namespace Pimm.Game.Player;

/// <summary>A skill that can be owned as a card.</summary>
public sealed class SkillItemInfo
{
    /// <summary>Skills of this type come with things.</summary>
    public const int SkillOfItem = 2;

    /// <summary>The skill.</summary>
    public int mSkillID2 { get; set; }

    /// <summary>The thing that is the card.</summary>
    public int mSkillID { get; set; }

    public int mSkillLevel { get; set; }

    public string? mName { get; set; }

    /// <summary>Its frame, by quality.</summary>
    public string? mBorderName { get; set; }

    public int mNameLocID { get; set; }

    public int mOwnCount { get; set; }

    public int mGoldPrice { get; set; }

    public int mDiamondPrice { get; set; }

    public string? mIcon { get; set; }

    public int iCurSkin { get; set; }

    public List<int> mSkinList { get; } = [];

    public int iCurQuilty { get; set; } = 1;

    public bool mIsGet { get; set; } = true;

    public int mConsume { get; set; }

    public CardTag_Type mTag { get; set; }

    public string mUIArtName { get; set; } = "";

    public int iHealthLv { get; set; } = 1;

    /// <summary>As many as the player has.</summary>
    public static SkillItemInfo Of(Rows.SkillItem skill)
    {
        var count = Own.Bag?.GetSameItemCount(skill.mSkillItemID) ?? 0;
        var info = new SkillItemInfo { mIsGet = count > 0, mOwnCount = count, mSkillID2 = skill.mID };
        if (ItemFactory.GetInstance().GetItem(skill.mSkillItemID) is { } item)
        {
            (info.iCurQuilty, info.mNameLocID, info.mUIArtName, info.mSkillID) = (item.mQuility, item.mNameLocID, item.mUIArtID, item.mID);
            info.mBorderName = item.mQuility switch
            {
                1 => "btn_skill_green",
                2 => "btn_skill_blue",
                3 => "btn_skill_purple",
                4 => "btn_skill_orange",
                _ => null,
            };
        }

        return info;
    }

    private string[] Cost => Cells.List(TankFactory.GetInstance().GetPropLvUpItemByLevel(iHealthLv, iCurQuilty)?.mUpTreatmentCost ?? "");

    /// <summary>Can the player pay for the next level, and is there one?</summary>
    public bool IsCanSkillUp() =>
        Cost is [var gold, ..]
        && (GameManager.GetInstance().GetActor()?.GetGold() ?? 0) >= Cells.Int(gold)
        && iHealthLv != PlayerFactory.GetInstance().GetGlobalInt(enGlobal.KEY_CARD_MAX_PROPLEVEL);

    /// <summary>What <see cref="IsCanSkillUp"/> says for each price of the next level, of which there is one.</summary>
    public List<bool> IsSkillCanUpList() => [IsCanSkillUp()];

    /// <summary>The cards that the player has, and those that the next level needs.</summary>
    public string[] UpskillInfo() => [$"{mOwnCount}", Cost.ElementAtOrDefault(1) ?? "0"];
}

public enum CardTag_Type
{
    CardTag_Type_None = -1,
    CardTag_Type_Tank = 0,
    CardTag_Type_Skill = 1,
}
