using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.LineUp;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.ForeignLand;

/// <summary>The next fight in a foreign land: against whom, for what, and who may come along.</summary>
public sealed class Pimm_ForeignLandInfo : Component
{
    private const int FightsUntilWon = 2881;
    private static readonly Color Unwanted = Color.FromBytes(118, 118, 118);

    public Label? mTitle;
    public Label? mLevel;
    public Label? mDes;
    public Label? mBattleCount;
    public UITextureInfo? mBoss;
    public Widget? mRewardRoot;
    public Template? mBagItemPrefab;
    public ProgressBar? mSpriteBar;
    public Label? mLabelBar;

    /// <summary>One of each for a people.</summary>
    public List<Sprite> mSpriteRace = [];
    public List<SceneObject> mCheckObj = [];

    /// <summary>How far the land is won; or that it is at its last fight, which stays there for ever.</summary>
    public SceneObject? mInfoObj;
    public SceneObject? mLastObj;

    private stGameExoticData mData = new();
    private int mIndex;
    private string mLockRace = "";
    private int mLeftFight;

    public void SetDisplay(stGameExoticData data, int index)
    {
        if (PVEFactory.GetInstance().PvELevelItem(data.iExoticNodeID + 1) is not { } level)
        {
            return;
        }

        Object.Active = true;
        (mData, mIndex) = (data, index);
        if (HeroCells.EnemiesOf(level.mID).OfType<TankItemInfo>().FirstOrDefault() is { } boss
            && TankFactory.GetInstance().GetTankItem(boss.mTankID) is { } tank)
        {
            var texts = LocManager.GetInstance();
            mTitle.IfExists()?.Text = texts.GetText(tank.mNameLocID);
            mLevel.IfExists()?.Text = texts.Format(enLanguage.KEY_ROLEDETAIL_LEVEL, boss.iHealthLv);
            mDes.IfExists()?.Text = texts.GetText(tank.mDesLocID);
            mBoss.IfExists()?.SetDisplay(tank.mUIArtName);
        }

        mBattleCount.IfExists()?.Text = (KnownNumbers.FightsInLand - data.iBattleCount).ToString(CultureInfo.InvariantCulture);
        var (now, all) = Cells.Ints(level.mFightProgress) is [var done, var most, ..] ? (done, most) : (0, 0);
        mSpriteBar.IfExists()?.Value = all > 0 ? (float)now / all : 0;
        mLabelBar.IfExists()?.Text = $"{now}/{all}";
        mLeftFight = all - now;
        var isLast = PVEFactory.GetInstance().PvELevelItem(level.mID + 1) is null;
        mInfoObj.IfExists()?.Active = !isLast;
        mLastObj.IfExists()?.Active = isLast;
        ShowPeoples(level.mFightRace);
        StageRewards.Show(StageRewards.Of(level), mBagItemPrefab, mRewardRoot, 0.8f);
    }

    public void OnInfo()
    {
        if (mInfoObj.Exists())
        {
            var panel = Object.GetAbove<Panel>();
            InfoShowSgl.GetInstance().Open2(
                LocManager.GetInstance().Format(FightsUntilWon, mLeftFight),
                mInfoObj.Position,
                Object.Get<Widget>()?.Depth ?? 0,
                (panel?.SortingOrder ?? 0) + 2,
                (panel?.Depth ?? 0) + 1);
        }
    }

    public void OnBattle() => TeamToPrepareSgl.GetInstance().Open(
        mData.iExoticNodeID + 1, enSaveCommanderType.enSaveCommanderType_baseCircleArray + mIndex, null, mLockRace);

    public void OnClose() => Object.Active = false;

    private void ShowPeoples(string races)
    {
        mLockRace = races;
        var wanted = Cells.Ints(races);
        for (var race = 1; race <= mSpriteRace.Count; race++)
        {
            mSpriteRace[race - 1].Color = wanted.Contains(race) ? Color.White : Unwanted;
            mCheckObj.ElementAtOrDefault(race - 1).IfExists()?.Active = wanted.Contains(race);
        }
    }
}
