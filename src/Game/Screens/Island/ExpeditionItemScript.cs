using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Island;

/// <summary>An expedition on the map: how long it takes and whom it asks for, when the heroes return, or what they have brought.</summary>
public sealed class ExpeditionItemScript : Component
{
    private const int OnTheWay = 1112, Back = 1113, Collect = 1114;

    /// <summary>How small it is when the player touches it.</summary>
    private const float Pressed = 0.8f;

    private static readonly Color Away = Color.FromBytes(139, 224, 102);

    public Sprite? mSpriteIcon;
    public Label? mLabelDes;
    public Label? mLabelState;
    public Label? mLabelFightValue;
    public Sprite? mSpriteExpeditionQuilty;
    public SceneObject? mFightIconObj;
    public SceneObject? mParticleSys;

    private ExpeditionItemEvent? mExpeditionItemEvent;
    private ExpeditionItemData? mExpeditionItemData;

    public ExpeditionItemData? ExpeditionInfo => mExpeditionItemData;

    /// <summary>Seconds until the heroes are back.</summary>
    public int LeftTime { get; private set; }

    public void SetDisplay(ExpeditionItemData data, ExpeditionItemEvent callback)
    {
        (mExpeditionItemData, mExpeditionItemEvent) = (data, callback);
        Cancel(WaitTime);
        LeftTime = 0;
        if (PlayerFactory.GetInstance().GetAchievementItem(data.iAchievementID) is { } row)
        {
            mSpriteExpeditionQuilty.IfExists()?.Image = $"{row.mAchievementIcon}2";
        }

        var isAway = data.mStateType == ExpeditionStateType.ExpeditionStateType_Fight;
        var isBack = data.mStateType == ExpeditionStateType.ExpeditionStateType_Reward;
        Object.Active = data.mStateType != ExpeditionStateType.ExpeditionStateType_Finish;
        mParticleSys.IfExists()?.Active = isBack;
        mFightIconObj.IfExists()?.Active = isAway;

        // New players may send whom they like.
        var asks = !isAway && !isBack && data.iFightValue > 0;
        mSpriteIcon.IfExists()?.Object.Active = isBack || asks;
        mSpriteIcon.IfExists()?.Image = isBack ? "zcj_box_yz" : "sword";
        mLabelFightValue.IfExists()?.Object.Active = asks;
        mLabelFightValue.IfExists()?.Text = GameTool.Grouped(data.iFightValue);
        mLabelState.IfExists()?.Object.Active = isAway || isBack;
        mLabelState.IfExists()?.Text = LocManager.GetInstance().GetText(isBack ? Collect : OnTheWay);
        mLabelDes.IfExists()?.Color = isAway ? Away : Color.White;
        mLabelDes.IfExists()?.Text = isBack ? LocManager.GetInstance().GetText(Back) : GameTool.GetInstance().GetDscTimeBySecond(data.iTime);
        if (isAway)
        {
            LeftTime = data.iTime;
            WaitTime();
            Every(1, 1, WaitTime);
        }
    }

    public void OnExpeditionItemClick()
    {
        if (Object.Get<TweenScale>() is { } jump)
        {
            jump.From = Vector3.One * Pressed;
            jump.Restart();
        }

        if (mExpeditionItemData is { } data)
        {
            mExpeditionItemEvent?.Invoke(LeftTime > 0 ? data with { iTime = LeftTime } : data);
        }
    }

    private void WaitTime()
    {
        if (LeftTime < 1)
        {
            Cancel(WaitTime);
            ExpeditionScript.Query();
            return;
        }

        mLabelDes.IfExists()?.Text = GameTool.GetInstance().GetFreeChestDscTimeBySecond(LeftTime--);
    }
}
