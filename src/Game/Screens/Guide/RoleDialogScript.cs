using Pimm.Engine.Ui;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Languages;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Guide;

/// <summary>Somebody tells the player something, a sentence a touch. Who speaks stands on the left or on the right.</summary>
public sealed class RoleDialogScript : Component
{
    /// <summary>Who says what stands in no table: the guide's own portrait and name.</summary>
    private const string Guide = "welcome_smile";

    private const int GuideName = 39200;

    public SceneObject? mLeft;
    public SceneObject? mRight;
    public UITextureInfo? mTextureLeftInfo;
    public Label? mLabelTalkLeftDes;
    public UITextureInfo? mTextureRightInfo;
    public Label? mLabelTalkRightDes;
    public Sprite? mSpriteMask;
    public TweenPosition? mTweenPosLeft;
    public TweenPosition? mTweenPosRight;
    public TweenScale? mTweenScaleLeft;
    public TweenScale? mTweenScaleRight;
    public Label? mLabelNameLeft;
    public Label? mLabelNameRight;
    public HitArea? mAnywhere;

    private List<DialogData> mEventActionList = [];
    private Action<enGuide>? mOnRoleDialog;
    private int mIndex;
    private enGuide mGuide;

    /// <summary>The side of whoever speaks; -1 before the first sentence.</summary>
    private int mIsCurrentRoleFrient = -1;

    /// <summary>Until when the last sentence stays, whoever taps.</summary>
    private double _end;

    /// <param name="type">A dialog of the table.</param>
    /// <param name="onRoleDialogFinish">Told once, when the player has heard everything.</param>
    /// <param name="fWaitTime">How long it stays at least.</param>
    public void Open(enGuide guide, int type, Action<enGuide>? onRoleDialogFinish, float fWaitTime) =>
        Open(guide, GuideFactory.GetInstance().GetGuideDialogSentenceList(type), onRoleDialogFinish, fWaitTime);

    /// <inheritdoc cref="Open(enGuide, int, Action{enGuide}?, float)"/>
    public void Open(enGuide guide, string strText, Action<enGuide>? onRoleDialogFinish, float fWaitTime) =>
        Open(guide, [new(new() { mTexture = Guide, mNameLoc = GuideName }, strText)], onRoleDialogFinish, fWaitTime);

    /// <summary>Shows the next sentence. After the last one the dialog ends.</summary>
    public void DialogTalkRefresh()
    {
        if (mIndex < mEventActionList.Count)
        {
            Say(mEventActionList[mIndex++]);
        }
        else if (Clock.RealNow >= _end && mEventActionList is var heard)
        {
            var finished = mOnRoleDialog;
            mOnRoleDialog = null;
            finished?.Invoke(mGuide);

            // Whoever was told may have begun the next dialog here.
            if (Object.Exists() && mEventActionList == heard)
            {
                Object.Active = false;
            }
        }
    }

    private void Open(enGuide guide, List<DialogData> sentences, Action<enGuide>? finished, float wait)
    {
        (mGuide, mEventActionList, mOnRoleDialog, mIndex, mIsCurrentRoleFrient) = (guide, sentences, finished, 0, -1);
        _end = Clock.RealNow + wait;
        Object.Active = true;
        DialogTalkRefresh();
    }

    private void Say(DialogData data)
    {
        var sentence = data.dialogSentenceItem;
        var isRight = sentence.mIsFriend != 0;
        mLeft.IfExists()?.Active = !isRight;
        mRight.IfExists()?.Active = isRight;
        if (sentence.mIsFriend != mIsCurrentRoleFrient)
        {
            (isRight ? mTweenPosRight : mTweenPosLeft).IfExists()?.Restart();
            (isRight ? mTweenScaleRight : mTweenScaleLeft).IfExists()?.Restart();
        }

        mIsCurrentRoleFrient = sentence.mIsFriend;
        var texts = LocManager.GetInstance();
        (isRight ? mLabelTalkRightDes : mLabelTalkLeftDes).IfExists()?.Text = data.strContext.Length > 0 ? data.strContext : texts.GetText(sentence.mContextID);
        (isRight ? mLabelNameRight : mLabelNameLeft).IfExists()?.Text = texts.GetText(sentence.mNameLoc);
        (isRight ? mTextureRightInfo : mTextureLeftInfo).IfExists()?.SetDisplay(sentence.mTexture);
        mSpriteMask.IfExists()?.Object.Active = sentence.mIsMask == 0;
        ZqAudioSgl.GetInstance().PlayUISoundEffect(sentence.mSound);

        // Whoever clicks twice on everything would miss every second sentence.
        mAnywhere.IfExists()?.BeginDelay();
    }
}
