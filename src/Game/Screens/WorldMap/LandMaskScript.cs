using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.WorldMap;

/// <summary>A stage on the world map: won, the next one, or still ahead.</summary>
public sealed class LandMaskScript : Component
{
    private const int ShowsFlagWhenWon = 1;

    public Sprite? mSpriteBG;
    public Label? mLabelNum;
    public UITextureInfo? mHeadTexture;
    public SceneObject? mHeadObj;
    public SceneObject? mSelectObj;

    /// <summary>Calls the player to the next stage.</summary>
    public SceneObject? mCallObj;

    /// <summary>Shows the hero whom the first win brings.</summary>
    public SceneObject? mPrizeObj;
    public UITextureInfo? mPrizeTexture;

    /// <summary>Under the last stage of an area.</summary>
    public BossNameScript? mBossName;

    public enum LandMaskState
    {
        LandMaskState_Finish,
        LandMaskState_Fighting,
        LandMaskState_Lock,
    }

    /// <summary>The stage's row.</summary>
    public int mIndex { get; private set; }

    /// <summary>Its place in the area, from 1.</summary>
    public int mNum { get; private set; }

    public LandMaskState mLandMaskState { get; private set; } = LandMaskState.LandMaskState_Lock;

    /// <param name="nodeId">The stage that the player has to win next.</param>
    public void SetDisplay(int num, int index, int nodeId)
    {
        (mNum, mIndex) = (num, index);
        mLandMaskState = index < nodeId ? LandMaskState.LandMaskState_Finish
            : index == nodeId ? LandMaskState.LandMaskState_Fighting
            : LandMaskState.LandMaskState_Lock;
        if (PVEFactory.GetInstance().PvELevelItem(index) is not { } level)
        {
            return;
        }

        var isBoss = PVEFactory.GetInstance().PvELevelListByAreaID(level.mAreaId)[^1].mID == index;
        mLabelNum.IfExists()?.Text = $"{level.mAreaId}-{num}";
        mSelectObj.IfExists()?.Active = false;
        mCallObj.IfExists()?.Active = mLandMaskState == LandMaskState.LandMaskState_Fighting;
        mHeadObj.IfExists()?.Active = mLandMaskState == LandMaskState.LandMaskState_Fighting;
        mLabelNum.IfExists()?.Object.Active = mLandMaskState == LandMaskState.LandMaskState_Fighting;
        if (mSpriteBG.Exists())
        {
            mSpriteBG.Image = mLandMaskState == LandMaskState.LandMaskState_Finish ? "map_flag_2"
                : isBoss ? "map_flag_1_boss"
                : level.mFightFlag == 3 ? "map_flag_3"
                : "map_flag_1";
            mSpriteBG.SetSize(new Vector2(isBoss ? 70 : 52));
            mSpriteBG.Color = mLandMaskState == LandMaskState.LandMaskState_Lock ? new Color(0.72f, 0.76f, 0.86f) : Color.White;
        }

        ShowBoss(isBoss ? level : null);
        var prize = mLandMaskState == LandMaskState.LandMaskState_Finish ? null : TankFactory.GetInstance().GetTankItem(level.mFistCardId);
        mPrizeObj.IfExists()?.Active = prize is not null;
        mPrizeTexture.IfExists()?.SetDisplay(prize?.mUIArtName);
        Object.Active = mLandMaskState != LandMaskState.LandMaskState_Finish || level.mFightFlag == ShowsFlagWhenWon;
        if (mLandMaskState == LandMaskState.LandMaskState_Fighting && Own.Info is { } profile)
        {
            mHeadTexture.IfExists()?.SetDisplay(PlayerFactory.GetInstance().GetHeadPortraitIcon(profile.mPortraitID == 0 ? 1 : profile.mPortraitID));
        }
    }

    public void OnClick() => Object.GetAbove<WorldMapScript>()?.OnLandMaskClick(this);

    private void ShowBoss(Rows.PvELevelItem? level)
    {
        mBossName.IfExists()?.Object.Active = level is not null;
        if (level is not null && mBossName.Exists())
        {
            mBossName.isLock = mLandMaskState == LandMaskState.LandMaskState_Lock;
            mBossName.SetDisplay(level.mID);
            if (TankFactory.GetInstance().GetTankItem(HeroCells.BossOf(level.mID)?.mTankID ?? 0) is { } boss)
            {
                mBossName.SetBossName(LocManager.GetInstance().GetText(boss.mNameLocID));
            }
        }
    }

    public void SetSelectState(bool isSelect) => mSelectObj.IfExists()?.Active = isSelect;
}
