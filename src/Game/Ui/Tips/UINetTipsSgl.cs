namespace Pimm.Game.Ui;

/// <summary>
/// Shown from a request until its reply. There is one for all requests, without counting: the first reply ends it, and a
/// second opening doesn't prolong it.
/// </summary>
[Screen("NetTips")]
public sealed class UINetTipsSgl : OpenerSgl<UINetTipsSgl, UINetTips>
{
    /// <summary>What nearly all requests want.</summary>
    public static new void Show() => GetInstance().Open(10, true);

    /// <summary>Counts as closed from this call on, so that another one can open in the same frame.</summary>
    public static new void Hidden() => GetInstanceWithoutCreate()?.Object.DestroyNow();

    /// <param name="fTime">Seconds until it gives up.</param>
    public void Open(float fTime, bool isShowAnimation)
    {
        if (mPrefaObj.Exists())
        {
            mPrefaObj.Active = true;
        }
        else
        {
            base.Show()?.SetDisplay(fTime, isShowAnimation);
        }
    }

    /// <summary>Stays until somebody hides it, also if a request has shown it that would have given up.</summary>
    public void OpenForGood()
    {
        Show();
        mPrefaObj.IfExists()?.Get<UINetTips>()?.Stay();
    }
}
