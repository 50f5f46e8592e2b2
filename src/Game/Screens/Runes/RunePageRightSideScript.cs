using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Runes;

/// <summary>
/// Beside the board: what the page gains in all; over it slides the rune of the chosen place, or what could be placed there.
/// </summary>
public sealed class RunePageRightSideScript : Component
{
    private static readonly Vector3 Outside = new(460, 0, 0);

    public RuneInstallScript? mRuneInstallScript;
    public RunePagesScript? mRunePagesScript;
    public PageRuneTotalScript? mPageRuneTotalScript;
    public RightSideRuneBagScript? mRightSideRuneBagScript;
    public RuneShowScript? mRuneShowScript;

    private TweenPosition? twPInGo;
    private bool _isLeaving;

    /// <summary>The whole bag is shown, although no place is chosen.</summary>
    [NotAValue]
    public bool isUnHighlightBagMode { get; set; }

    private int Page => mRuneInstallScript.IfExists()?.pageId ?? 0;

    public void RefreshUI(Action<RuneItem> c, bool isResetBagItemPos)
    {
        var slot = mRunePagesScript.IfExists()?.highLightSlotId ?? 0;
        if (slot < 1 && isUnHighlightBagMode)
        {
            mRightSideRuneBagScript.IfExists()?.RefreshUI((int)RuneType.ALL, c, false);
            return;
        }

        switch (mRunePagesScript.IfExists()?.GetSelectSlotState())
        {
            case SlotState.Fill:
                SlideIn(mRuneShowScript);
                mRuneShowScript.IfExists()?.RefreshUI(mRunePagesScript!.GetHighLightRuneId());
                break;

            case SlotState.Empty:
                SlideIn(mRightSideRuneBagScript);
                mRightSideRuneBagScript.IfExists()?.RefreshUI(RuneFactory.GetInstance().GetRuneSlotItemByID(slot)?.mType ?? 0, c, isResetBagItemPos);
                break;

            default:
                TweenOut();
                mPageRuneTotalScript.IfExists()?.RefreshUI(Page);
                break;
        }
    }

    public void RefreshUIBagMode(Action<RuneItem> c)
    {
        isUnHighlightBagMode = true;
        SlideIn(mRightSideRuneBagScript);
        mRightSideRuneBagScript.IfExists()?.RefreshUI((int)RuneType.ALL, c, false);
    }

    public void BagBack()
    {
        isUnHighlightBagMode = false;
        mRunePagesScript.IfExists()?.OnBackToTotal();
    }

    public void TweenOut() => TweenOutAndIn(null);

    private static TweenPosition? TweenOf(Component? panel) => panel.IfExists()?.Object.Get<TweenPosition>();

    /// <summary>A panel that is on its way out comes back.</summary>
    private void SlideIn(Component? panel)
    {
        if (panel.Exists() && (_isLeaving || !panel.Object.Active))
        {
            TweenOutAndIn(TweenOf(panel));
        }
    }

    /// <summary>What is shown leaves first. Only the last panel that was asked for comes in.</summary>
    private void TweenOutAndIn(TweenPosition? inTw)
    {
        twPInGo = inTw;
        var shown = TweenOf(mRightSideRuneBagScript) is { Object.Active: true } bag ? bag
            : TweenOf(mRuneShowScript) is { Object.Active: true } rune ? rune
            : null;
        if (shown is null)
        {
            TweenIn();
            return;
        }

        _isLeaving = true;
        (shown.From, shown.To) = (shown.Object.LocalPosition, Outside);
        shown.Finished.Set(_ => RuneInstallRightSideTweenOutFinish());
        shown.Restart();
    }

    private void RuneInstallRightSideTweenOutFinish()
    {
        _isLeaving = false;
        mRightSideRuneBagScript.IfExists()?.Object.Active = false;
        mRuneShowScript.IfExists()?.Object.Active = false;
        TweenIn();
    }

    private void TweenIn()
    {
        if (twPInGo.IfExists() is { } panel)
        {
            (panel.From, panel.To) = (Outside, Vector3.Zero);
            panel.Finished.Clear();
            panel.Object.Active = true;
            panel.Restart();
            twPInGo = null;
        }
    }
}
