namespace Pimm.Game.Ui;

/// <summary>
/// A line of text that goes away by itself: why a request was refused, what is missing, what has been done. There is one at
/// a time; a new text takes the place of the old one.
/// </summary>
[Screen("SampleTips")]
public sealed class SampleTipsSgl : OpenerSgl<SampleTipsSgl, SampleTipsScript>
{
    private SceneObject? _parent;

    /// <summary>What the tip says; null when there is none.</summary>
    public static string? Text => GetInstanceWithoutCreate()?.mPrefaObj.IfExists()?.Get<SampleTipsScript>()?.mContext.IfExists()?.Text;

    /// <param name="tranParent">What the tip stands in; left out, the whole window.</param>
    /// <param name="fTime">Seconds, also while the game stands still.</param>
    public void Open(string strContext, SceneObject? tranParent = null, float fTime = 3, TipsType enType = TipsType.Warn, string strSubtitle = "")
    {
        Log.Info($"A tip says: {strContext}");
        _parent = tranParent;
        if (Show() is not { } tip)
        {
            return;
        }

        if (tip.mIsShow)
        {
            tip.Nudge();
        }

        tip.SetDisplay(strContext, fTime, enType, strSubtitle);
    }

    public void OpenGoodNews(string strContext, SceneObject? tranParent = null, float fTime = 3) =>
        Open(strContext, tranParent, fTime, TipsType.Good);

    /// <summary>Closes the tip if it still says this.</summary>
    public static void TakeBack(string text)
    {
        if (Text == text)
        {
            Hidden();
        }
    }

    protected override SceneObject FindParent(SceneObject root) => _parent.IfExists() ?? root;
}
