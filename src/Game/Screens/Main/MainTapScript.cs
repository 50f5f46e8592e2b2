using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Core;
using Pimm.Game.Hud;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens;

/// <summary>The frame of the hall: the row of tabs, the player's level, what the player owns, and the column of buttons.</summary>
public sealed class MainTapScript : ZqSingleton<MainTapScript>
{
    private const int CoinSound = 118;
    private const int GemSound = 119;
    private const int WoodSound = 157;

    public SceneObject? mMainTapRoot;
    public Label? mPlayerLabelLevel;
    public Label? mPlayerLevelDesUILabel;
    public ProgressBar? mPlayerLevelUISprite;
    public Label? mLabelGold;
    public Label? mLabelDiamond;
    public Label? mLabelWood;
    public ProgressBar? mProgressGold;
    public ProgressBar? mProgressWood;
    public UITextureInfo? mTextureInfo;

    /// <summary>Screens that fill the window hide the tabs below them.</summary>
    public void SetMainTapRoot(bool isShow)
    {
        if (mMainTapRoot.Exists())
        {
            mMainTapRoot.Active = isShow;
        }
    }

    protected override void Created() =>
        GlobalEventManager.GetInstance().SubscribeEvent(GlobalEventDef.EVENT_GLOBAL_REFRESH_PROPRERTY, HandleCurrencyRefreshEvent);

    protected override void FirstFrame() => RefreshAssetAndActor(0);

    protected override void Destroyed() =>
        GlobalEventManager.GetInstanceWithoutCreate()?.UnSubscribeEvent(GlobalEventDef.EVENT_GLOBAL_REFRESH_PROPRERTY, HandleCurrencyRefreshEvent);

    private void HandleCurrencyRefreshEvent(int iEventID, object? args) => RefreshAssetAndActor(iEventID);

    /// <param name="iEventID">0 shows everything at once, without counting.</param>
    private void RefreshAssetAndActor(int iEventID)
    {
        if (GameManager.GetInstance().GetActor()?.GetPlayInfoData() is not { } profile)
        {
            return;
        }

        ShowAmount(mLabelGold, profile.mGold, CoinSound, iEventID != 0);
        ShowAmount(mLabelDiamond, profile.mDiamond, GemSound, iEventID != 0);
        ShowAmount(mLabelWood, profile.mIron, WoodSound, iEventID != 0);
        ShowLevel(Math.Max(profile.mPlayerLevel, 1), Math.Max(profile.mCurPlayerExp, 0));
    }

    private static void ShowAmount(Label? label, int amount, int sound, bool isCounted)
    {
        if (label.IfExists()?.Object.Ensure<DraskNumAnimationScript>() is not { } number)
        {
            return;
        }

        if (isCounted)
        {
            number.SetNum(amount, sound, bMuteFirst: false, delay: 1);
        }
        else
        {
            number.SetCurNum(amount);
        }
    }

    private void ShowLevel(int level, int experience)
    {
        mPlayerLabelLevel.IfExists()?.Text = $"{level}";

        if (PlayerFactory.GetInstance().GetExpItem(level) is { } row)
        {
            var isFull = experience >= row.mPlayerExp;
            mPlayerLevelDesUILabel.IfExists()?.Text = isFull ? "max" : $"{experience}/{row.mPlayerExp}";

            mPlayerLevelUISprite.IfExists()?.Value = isFull ? 1 : (float)experience / row.mPlayerExp;
        }
    }
}
