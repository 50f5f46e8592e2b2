using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Heroes;

/// <summary>Explains what a hero can raise one by one: its health, its shot, its big skill.</summary>
public sealed class DraskUpSkillTipsScript : Component
{
    private const int Health = 1, Attack = 2, BigSkill = 3;
    private const int HealthName = 1553, HealthText = 1550, Level = 1707, Raised = 1627;

    public Label? mUpSkillName;
    public Label? mSkillDes;
    public Label? mCurSkillLevel;
    public Label? mNextSkillLevel;
    public Label? mUpCostNum;
    public Label? mUpCostNum2;
    public Label? mBtnMaxLevel;
    public Widget? mBtnUpObj;

    /// <summary>Only for heroes that the player has.</summary>
    public SceneObject? mUpSKillBtnObj;

    /// <summary>The price, while there is a next level.</summary>
    public SceneObject? mUpSkillDes;

    /// <summary>One for each of the three.</summary>
    public List<SceneObject> mArrowsObj = [];

    /// <summary>What it does: two rows for a skill that does two things, the third for all others.</summary>
    public List<DraskSkillPropertyScript> mUpSkillObjs = [];

    private int mEnType = Health;
    private int mHeroId;
    private enMessageGetMoreType? mTipsInfo;

    /// <param name="enType">1 health, 2 the usual shot, 3 the big skill.</param>
    public void SetDisplay(TankItemInfo heroItemInfo, int enType)
    {
        (mEnType, mHeroId) = (enType, heroItemInfo.mTankID);
        mUpSKillBtnObj.IfExists()?.Active = heroItemInfo.mIsGet;
        mNextSkillLevel.IfExists()?.Object.Active = heroItemInfo.mIsGet;
        for (var i = 0; i < mArrowsObj.Count; i++)
        {
            mArrowsObj[i].Active = i == enType - 1;
        }

        if (TankFactory.GetInstance().GetTankItem(heroItemInfo.mTankID) is null)
        {
            return;
        }

        var texts = LocManager.GetInstance();
        var skin = TankFactory.GetInstance().GetTankSkinItemByID(heroItemInfo.iCurSkin);
        mUpSkillName.IfExists()?.Text = texts.GetText(enType == Health ? HealthName : Cells.Ints(skin?.mSkillName ?? "").ElementAtOrDefault(enType - Attack));
        var skill = SkillFactory.GetInstance().GetSkillItem((enType == Attack ? skin?.mAttackSkillID : skin?.mSuperSkillID) ?? 0);
        mSkillDes.IfExists()?.Text = enType == Health || skill is null
            ? texts.GetText(HealthText)
            : SkillInfoDetailScript.Fill(Cells.Ints(skin!.mSkillDes).ElementAtOrDefault(enType - Attack), skill);
        var level = enType switch
        {
            BigSkill => heroItemInfo.iSuperSkillLv,
            Attack => heroItemInfo.iCommonAttackLv,
            _ => heroItemInfo.iHealthLv,
        };
        ShowProperties(heroItemInfo, level, skin);
        var isTop = level == PlayerFactory.GetInstance().GetGlobalInt(enGlobal.KEY_CARD_MAX_PROPLEVEL);
        mCurSkillLevel.IfExists()?.Text = texts.Format(Level, level);
        mCurSkillLevel.IfExists()?.Object.Active = !isTop;
        mNextSkillLevel.IfExists()?.Text = isTop ? "" : texts.Format(Level, level + 1);
        mUpSkillDes.IfExists()?.Active = !isTop;
        mBtnUpObj.IfExists()?.Object.Active = !isTop;
        mBtnMaxLevel.IfExists()?.Object.Active = isTop;
        if (!isTop)
        {
            ShowCost(heroItemInfo, level);
        }

        Object.Active = true;
    }

    /// <summary>For the page that holds it, when the hero has changed.</summary>
    public void RefreshTips()
    {
        var heroes = Own.Heroes?.GetHaveTankItemInfoList(-1);
        if (heroes?.Find(hero => hero.mTankID == mHeroId) is { } hero)
        {
            SetDisplay(hero, mEnType);
        }
    }

    /// <summary>Leads to what is missing. Levels are raised on the hero's own screen.</summary>
    public void OnBuyUpSkill()
    {
        if (mTipsInfo is { } missing)
        {
            UIMessageBoxSgl.GetInstance().Open(missing);
        }
    }

    public void OnCloseClick() => Object.Active = false;

    protected override void FirstFrame() => this.Listen(GlobalEventDef.EVENT_UI_HERO_PROPERTY_UP, (_, _) =>
    {
        Feedback.GoodNews(Raised);
        OnCloseClick();
    });

    private static void Show(Label? label, int cost, bool isShort)
    {
        if (label.Exists())
        {
            (label.Text, label.Color) = (GameTool.Grouped(cost), isShort ? GameTool.Missing : Color.White);
        }
    }

    private void ShowProperties(TankItemInfo hero, int level, Rows.TankSkinItem? skin)
    {
        mUpSkillObjs.ForEach(row => row.Object.Active = false);
        if (mEnType == Health)
        {
            const Pimm_Role_Property Hp = Pimm_Role_Property.Pimm_Role_Property_Hp;
            var gain = GameTool.GetGainOfNextLevel(hero).Properties.GetValueOrDefault(Hp);
            var name = TankFactory.GetInstance().GetPropertyWordByID((int)Hp + 1)?.mLocID ?? 0;
            ShowProperty(mUpSkillObjs.Count - 1, hero.GetPimm_Role_Property(Hp), 1, $"{gain}", name, enTypeSkillProp.enTypeSkillProp_Health);
            return;
        }

        var names = Cells.Ints((mEnType == Attack ? skin?.mActtackDamageName : skin?.mSuperDamageName) ?? "");
        var values = Cells.Groups((mEnType == Attack ? skin?.mAttack : skin?.mSuperDamage) ?? "");
        for (var i = 0; i < names.Length; i++)
        {
            // The table has the value of each level, the row wants what each level adds.
            var perLevel = Cells.Ints(values.ElementAtOrDefault(i) ?? "");
            var steps = string.Join('#', perLevel.Zip(perLevel.Skip(1), (now, next) => next - now));
            ShowProperty(
                names.Length == 1 ? mUpSkillObjs.Count - 1 : i, perLevel.FirstOrDefault(), level, steps, names[i], enTypeSkillProp.enTypeSkillProp_Damage);
        }
    }

    private void ShowProperty(int row, int value, int level, string steps, int name, enTypeSkillProp kind)
    {
        if (mUpSkillObjs.ElementAtOrDefault(row) is { } shown)
        {
            shown.SetDisplay(value, level, steps, name, kind);
            shown.Object.Active = true;
        }
    }

    private void ShowCost(TankItemInfo hero, int level)
    {
        var step = TankFactory.GetInstance().GetPropLvUpItemByLevel(level, hero.iCurQuilty);
        var cost = Cells.Ints((mEnType switch
        {
            BigSkill => step?.mUpBigRecruitCost,
            Attack => step?.mUpAttackCost,
            _ => step?.mUpTreatmentCost,
        }) ?? "");
        var (gold, chips) = (cost.ElementAtOrDefault(0), cost.ElementAtOrDefault(1));
        var lacksGold = (GameManager.GetInstance().GetActor()?.GetGold() ?? 0) < gold;
        Show(mUpCostNum, gold, lacksGold);
        Show(mUpCostNum2, chips, hero.iHeroChip < chips);
        mTipsInfo = lacksGold ? enMessageGetMoreType.enType_Gold : hero.iHeroChip < chips ? enMessageGetMoreType.enType_Piece : null;
        mBtnUpObj.IfExists()?.Grey = mTipsInfo is not null;
    }
}
