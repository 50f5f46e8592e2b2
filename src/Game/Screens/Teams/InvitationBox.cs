using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>Somebody asks the player to come along. The caller hears the answer and closes the box.</summary>
public abstract class InvitationBox : Component
{
    /// <summary>Left, middle, right; the same for the list below.</summary>
    public List<SceneObject> mBtnArray = [];
    public List<Label> mBtnLabelArray = [];
    public Label? mTitle;
    public Label? mContent;
    public SceneObject? mCloseBtnObj;
    public UITextureInfo? mHead;
    public Label? mLabelLevel;

    /// <summary>The tier of a player alone, and of one in teams.</summary>
    public Sprite? mRankObj;
    public Sprite? mDanObj;

    private OnEventCallBack? onEventCallBack;
    private enMessageBoxType _type;

    /// <summary>A newer invitation takes the place of the one that is shown.</summary>
    public void Open(MessageBoxData data, OnEventCallBack? callback)
    {
        (onEventCallBack, _type) = (callback, data.mMessageBoxType);
        mTitle.IfExists()?.Text = data.mTitle;
        mCloseBtnObj.IfExists()?.Active = data.mShowClose;
        ClanLook.ShowPortrait(mHead, Math.Max(data.mHeadID, 1));
        var isPair = _type is enMessageBoxType.enType_YES_NO or enMessageBoxType.enType_OK_CANCEL;
        ShowButton(0, isPair, data.mLeftBtnDes);
        ShowButton(1, !isPair, data.mMidBtnDes);
        ShowButton(2, isPair, data.mRightBtnDes);
        Show(data);
    }

    public void OnLeftBtnEvent() => onEventCallBack?.Invoke(enClickType.enType_NO);

    public void OnMidBtnEvent() => onEventCallBack?.Invoke(_type == enMessageBoxType.enType_OK ? enClickType.enType_YES : enClickType.enType_NO);

    public void OnRightBtnEvent() => onEventCallBack?.Invoke(enClickType.enType_YES);

    public void OnCloseEvent() => onEventCallBack?.Invoke(enClickType.enType_NO);

    protected abstract void Show(MessageBoxData data);

    protected void ShowTier(MessageBoxData data, bool isTeam)
    {
        mRankObj.IfExists()?.Object.Active = !isTeam;
        mDanObj.IfExists()?.Object.Active = isTeam;
        if (isTeam)
        {
            Tiers.ShowTeam(data.mDanID, mDanObj, mLabelLevel);
        }
        else
        {
            Tiers.Show(data.mRank, mRankObj, mLabelLevel);
        }
    }

    private void ShowButton(int place, bool isShown, string? text)
    {
        mBtnArray.ElementAtOrDefault(place).IfExists()?.Active = isShown;
        mBtnLabelArray.ElementAtOrDefault(place).IfExists()?.Text = text;
    }
}

/// <summary>Into a group of the clan, or into a championship.</summary>
public sealed class UIFTGroupInvitationMessageBoxScript : InvitationBox
{
    public Label? mLabelDes;

    protected override void Show(MessageBoxData data)
    {
        mContent.IfExists()?.Text = data.mPlayerName;
        mLabelDes.IfExists()?.Text = data.strInvitationDes;
        ShowTier(data, isTeam: true);
    }
}

/// <summary>Into a room for a battle.</summary>
public sealed class UIInvatationMessageBoxScript : InvitationBox
{
    /// <summary>Stars that the player has, over those of the tier.</summary>
    public List<SceneObject> mRankStars = [];
    public List<SceneObject> mRankMaxStars = [];

    protected override void Show(MessageBoxData data)
    {
        mContent.IfExists()?.Text = data.mContent;
        var isTeam = BattleKinds.Of((RoomGameRule)data.mRoomRule) is not { HasSides: false };
        ShowTier(data, isTeam);
        ShowFirst(mRankStars, isTeam ? 0 : data.mRankStar);
        ShowFirst(mRankMaxStars, isTeam ? 0 : SegmentManager.GetInstance().GetSegmentItem(data.mRank)?.mMaxStar ?? 0);
    }

    private static void ShowFirst(List<SceneObject> stars, int count)
    {
        foreach (var (place, star) in stars.Index())
        {
            star.Active = place < count;
        }
    }
}

[Screen("FTGroupInvatationMessageBox", enFuncName.enFuncName_FTInvatationMessageBox)]
public sealed class UIFTGroupInvitationMessageBoxSgl : ScreenSgl<UIFTGroupInvitationMessageBoxSgl, UIFTGroupInvitationMessageBoxScript>
{
    public void Open(MessageBoxData data, OnEventCallBack callback) => Show()?.Open(data, callback);
}

[Screen("InvatationMessageBox", enFuncName.enFuncName_InvatationMessageBox)]
public sealed class UIInvatationMessageBoxSgl : ScreenSgl<UIInvatationMessageBoxSgl, UIInvatationMessageBoxScript>
{
    public void Open(MessageBoxData data, OnEventCallBack callback) => Show()?.Open(data, callback);
}
