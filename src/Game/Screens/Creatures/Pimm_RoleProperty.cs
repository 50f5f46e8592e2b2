using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Creatures;

/// <summary>What a hero is: its level, its main values, its people and job, and on demand every value that it has.</summary>
public sealed class Pimm_RoleProperty : RolePage
{
    private static readonly Color OwnLevel = Color.FromBytes(251, 228, 125), ResonanceLevel = Color.FromBytes(0, 220, 255);

    public Label? mLabelLevel;
    public Label? mLabelMaxLevel;
    public Label? mLabelHp;
    public Label? mLabelPower;
    public Label? mLabelIntelligence;
    public Label? mLabelAgile;
    public Pimm_FightValueChangeScript? mFightValue;
    public Label? mLabelRace;
    public Label? mLabelTendency;
    public Label? mLabelJob;
    public Label? mLabelResponsibility;
    public Sprite? mSpriteRace;
    public Sprite? mSpriteTendency;

    /// <summary>One value of the list.</summary>
    public Template? mPrefab;
    public SceneObject? mGrid;
    public SceneObject? mPropertyDetail;

    private TankItemInfo? _hero;
    private int uuid;

    public override void SetDisplay(TankItemInfo hero, bool isNew)
    {
        _hero = hero;
        if (mLabelLevel.Exists())
        {
            (mLabelLevel.Text, mLabelLevel.Color) = (Text(hero.iFightLv), hero.mIsResonate ? ResonanceLevel : OwnLevel);
        }

        mLabelMaxLevel.IfExists()?.Text = "/" + Text(TankFactory.GetInstance().GetPropLvUpMaxLevelByQulity(hero.mTankID, hero.iCurQuilty));
        ShowValue(mLabelPower, Pimm_Role_Property.Pimm_Role_Property_Power);
        ShowValue(mLabelAgile, Pimm_Role_Property.Pimm_Role_Property_Agile);
        ShowValue(mLabelIntelligence, Pimm_Role_Property.Pimm_Role_Property_Intelligence);
        ShowValue(mLabelHp, Pimm_Role_Property.Pimm_Role_Property_Hp);

        mLabelRace.IfExists()?.Text = hero.GetPimm_Role_Race();
        mLabelTendency.IfExists()?.Text = hero.GetPimm_Role_TendencyDes();
        mLabelJob.IfExists()?.Text = hero.GetPimm_Role_Job();
        mLabelResponsibility.IfExists()?.Text = hero.GetPimm_Role_Responsibility();
        if (TankFactory.GetInstance().GetTankItem(hero.mTankID) is { } row)
        {
            mSpriteRace.IfExists()?.Image = GameTool.GetRaceIcon(row.mRaceType);
            mSpriteTendency.IfExists()?.Image = hero.GetPimm_Role_TendencyIcon();
        }

        var value = TankSystem.ValueOf(hero);
        mFightValue.IfExists()?.SetFightValue(value, isAnimation: !isNew && hero.mIsGet && hero.mTankUUID == uuid);
        uuid = hero.mTankUUID;
        ShowAll(hero);

        void ShowValue(Label? label, Pimm_Role_Property property) => label.IfExists()?.Text = GameTool.Grouped(hero.GetPimm_Role_Property(property));
    }

    public void OnDetailClick() => mPropertyDetail.IfExists()?.Active = true;

    public void OnDetailClose() => mPropertyDetail.IfExists()?.Active = false;

    public void OnRaceClick(SceneObject item) => Pimm_RestraintInfoSgl.GetInstance().Open(_hero, item.Position);

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>Percentages have gone into the other values already.</summary>
    private void ShowAll(TankItemInfo hero)
    {
        if (!mGrid.Exists())
        {
            return;
        }

        mGrid.DestroyChildren();
        foreach (var (property, value) in hero.GetRole_Property_List().Where(pair => !PropertyTexts.IsPercentage(pair.Key)))
        {
            mPrefab?.Create(mGrid).Get<Pimm_RoleProperty_Item>()?.SetDisplay(
                PropertyTexts.NameOf(property), PropertyTexts.ValueOf(property, value), mGrid.Children.Count);
        }
    }
}
