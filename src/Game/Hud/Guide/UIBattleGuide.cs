using Pimm.Engine.Ui;
using Pimm.Game.Audio;
using Pimm.Game.Languages;

namespace Pimm.Game.Hud;

/// <summary>Words and pointing hands that teach a new player in a battle, one item a step.</summary>
public sealed class UIBattleGuide : Component
{
    private const int LastStepToSkip = 7;

    /// <summary>Item k shows step k + 1.</summary>
    public List<UIBattleGuideItem> mUIBattleGuideItemArray = [];
    public UIBattleGuideItem? mStartStep;
    public UIBattleGuideItem? mEndStep;
    public SceneObject? mSkipBtn;
    public SceneObject? mChatObj;
    public Label? mChatLabel;

    /// <param name="iStrStep">The step whose words it says, 0 for its own.</param>
    public void DoStep(int iStep, int iStrStep)
    {
        mSkipBtn.IfExists()?.Active = iStep <= LastStepToSkip;
        OpenPoint();
        mStartStep.IfExists()?.Object.Active = false;
        Close();
        if (mUIBattleGuideItemArray.ElementAtOrDefault(iStep - 1).IfExists() is { } item)
        {
            var words = GetStepStr(iStrStep == 0 ? iStep : iStrStep);
            item.Object.Active = words.Length > 0;
            item.SetDisplay(words);
        }
    }

    public void DoChatLabelDes(bool isShow, int iStep)
    {
        mChatLabel.IfExists()?.Text = GetStepStr(iStep);
        mChatObj.IfExists()?.Active = isShow;
        mChatObj.IfExists()?.Get<TweenScale>()?.Restart();
        ZqAudioSgl.GetInstance().PlayUISoundEffect(enSound.KEY_GUIDE_COMPLETE);
    }

    public static string GetStepStr(int iStep)
    {
        var text = iStep switch
        {
            0 => 1100,
            1 => 1584,
            2 => 1586,
            3 => 1587,
            4 => 3101,
            5 => 1108,
            6 => 1110,
            7 => 3102,
            8 => 3103,
            9 => 2356,
            11 => 2357,
            12 => 2358,
            13 or 18 => 1585,
            14 => 1588,
            15 => 1589,
            16 => 3104,
            17 => 1591,
            _ => 0,
        };
        return text == 0 ? "" : LocManager.GetInstance().GetText(text) ?? "";
    }

    public void Close() => mUIBattleGuideItemArray.ForEach(item => item.Object.Active = false);

    public void OpenPoint() => mUIBattleGuideItemArray.ForEach(item => item.SetPoint(true));

    public void EndStep()
    {
        mStartStep.IfExists()?.Object.Active = false;
        ShowOnly(mEndStep);
    }

    public void OnSkipGuide() => UIBattle.GetInstanceWithoutCreate()?.SendGuideFinish();

    public void OnChatClick() => UIBattle.GetInstanceWithoutCreate()?.OnBattleGuideChat();

    private void ShowOnly(UIBattleGuideItem? item)
    {
        Close();
        if (item.Exists())
        {
            item.Object.Active = true;
            item.SetDisplay(null);
        }
    }
}
