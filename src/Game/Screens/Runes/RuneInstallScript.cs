using Pimm.Core.Events;
using Pimm.Game.Player;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Runes;

/// <summary>The pages of runes: a bar to choose one, its board, and what stands beside it. Exchanging a rune takes the board's place.</summary>
public sealed class RuneInstallScript : Component
{
    public RunePagesScript? mRunePagesScript;
    public ExchangeRuneScript? mExchangeRuneScript;
    public RunePageTopScript? mRunePageTopScript;

    [NotAValue]
    public int pageId { get; set; } = RuneRules.FirstRunePage;

    public void RefreshUI(CMD_REQ_RUNEPAGE_INFO_SC? data)
    {
        if (data is not null)
        {
            Own.Runes?.SetRunePageData(data);
        }

        GoToPage();
        Redraw();
    }

    public void GoToPage() => ShowBoard(true);

    public void GoToPageAndReset()
    {
        GoToPage();
        mRunePagesScript.IfExists()?.OnBackToTotal();
    }

    public void GoToExchange()
    {
        // The button slides away when the rune has just been taken out, and may still be touched.
        if (mRunePagesScript.IfExists()?.GetHighLightRuneId() is > 0 and var rune)
        {
            ShowBoard(false);
            mExchangeRuneScript.IfExists()?.RefreshUI(rune, 0, true);
        }
    }

    /// <summary>Whatever was placed, taken out, bought or renamed shows at once.</summary>
    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_QUERY_SCIENCE_INFO, (_, _) => Redraw());
        this.Listen(GlobalEventDef.EVENT_SCIENCE_UPGRADE_FINISH, (_, _) => Redraw());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => RuneSystem.SendQueryScienceInfo());
    }

    private void ShowBoard(bool isShown)
    {
        mRunePagesScript.IfExists()?.Object.Active = isShown;
        mExchangeRuneScript.IfExists()?.Object.Active = !isShown;
    }

    private void Redraw()
    {
        if (Object.IsShown)
        {
            mRunePagesScript.IfExists()?.RefreshUI();
            mRunePageTopScript.IfExists()?.RefreshUI();
        }
    }
}
