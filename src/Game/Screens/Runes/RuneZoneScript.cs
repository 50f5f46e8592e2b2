using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Runes;

/// <summary>Draws runes, places them on pages and keeps the rest. Each tab opens with the server's answer.</summary>
public sealed class RuneZoneScript : Component
{
    public enum TabType
    {
        Install,
        Bag,
        Get,
    }

    public RuneLotteryScript? runelotteryScript;
    public RuneInstallScript? runeInstallScript;
    public RuneBagScript? runeBagScript;
    public Button? mBtnInstall;
    public Button? mBtnBag;
    public Button? mBtnGet;
    public SceneObject? mInstallRed;
    public SceneObject? mBagRed;
    public SceneObject? mGetRed;

    private TabType? _shown;

    /// <summary>The three red dots, by the numbers that the server gives them.</summary>
    private SceneObject?[] Dots => [mInstallRed, mBagRed, mGetRed];

    public void RefreshUI(object? data)
    {
        TabType? tab = data switch
        {
            CMD_REQ_RUNEPAGE_INFO_SC => TabType.Install,
            CMD_REQ_ITEMBAG_INFO_SC => TabType.Bag,
            CMD_OPEN_CHEST_DETAIL_SC => TabType.Get,
            _ => null,
        };
        if (tab is null)
        {
            Log.Error("未能识别的类型");
        }

        Set(tab);
        switch (data)
        {
            case CMD_REQ_RUNEPAGE_INFO_SC pages:
                runeInstallScript.IfExists()?.RefreshUI(pages);
                break;
            case CMD_REQ_ITEMBAG_INFO_SC bag:
                mBagRed.IfExists()?.Active = false;
                runeBagScript.IfExists()?.Open(bag);
                break;
            case CMD_OPEN_CHEST_DETAIL_SC draws:
                runelotteryScript.IfExists()?.RefreshUI(draws);
                break;
        }
    }

    /// <summary>An answer for which nobody waits: only the tab that it belongs to is drawn anew.</summary>
    public void RefreshShown(object data)
    {
        switch (data)
        {
            case CMD_REQ_ITEMBAG_INFO_SC when _shown == TabType.Bag:
                runeBagScript.IfExists()?.RefreshUI(false, null);
                break;
            case CMD_OPEN_CHEST_DETAIL_SC draws when _shown == TabType.Get:
                runelotteryScript.IfExists()?.RefreshUI(draws);
                break;
        }
    }

    public void OnInstall() => Own.Runes?.Show(GAMECMD.CMD_REQ_RUNEPAGE_INFO);

    public void OnBag() => Leave(GAMECMD.CMD_REQ_ITEMBAG_INFO);

    public void OnGet() => Leave(GAMECMD.CMD_OPEN_CHEST_DETAIL);

    public void OnClose()
    {
        SawPages();
        Own.Runes?.ShowNothing();

        // The dot on the hall's button knows only what the server says.
        Send(GAMECMD.CMD_OPEN_RUNE_RED);
        RuneZoneSgl.PopHidden();
    }

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_RUNE_REDPOINT, HandleRuneRedPoint);
        this.Listen(GlobalEventDef.EVENT_RUNE_REDPOINTDETAIL, HandleRuneRedPointDetail);
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => AskAgain());
        Send(GAMECMD.CMD_OPEN_RUNE_RED);
    }

    private static void Send(GAMECMD command) => PBNetworkWrapper.SendData(new CSMessage { iCmd = command });

    private static void Mark(Button? button, bool isOn)
    {
        if (button.Exists())
        {
            button.Image = isOn ? "anniu_3" : "anniu_4";
            button.Area.Enabled = !isOn;
        }
    }

    /// <summary>After a new login, when what a sale has left may be unknown, and at midnight, when there are new draws.</summary>
    private void AskAgain()
    {
        switch (_shown)
        {
            case TabType.Bag:
                RuneSystem.SendQueryBag();
                break;
            case TabType.Get:
                Send(GAMECMD.CMD_OPEN_CHEST_DETAIL);
                break;
        }
    }

    private void Set(TabType? tab)
    {
        _shown = tab;
        Mark(mBtnInstall, tab == TabType.Install);
        Mark(mBtnBag, tab == TabType.Bag);
        Mark(mBtnGet, tab == TabType.Get);
        runeInstallScript.IfExists()?.Object.Active = tab == TabType.Install;
        runeBagScript.IfExists()?.Object.Active = tab == TabType.Bag;
        runelotteryScript.IfExists()?.Object.Active = tab == TabType.Get;
    }

    private void Leave(GAMECMD next)
    {
        SawPages();
        Own.Runes?.Show(next);
    }

    private void SawPages()
    {
        Send(GAMECMD.CMD_RESET_ANZHUANG_RED);
        mInstallRed.IfExists()?.Active = false;
    }

    private void HandleRuneRedPoint(int iEventID, object? args)
    {
        if (args is EventArgs_RuneRedPoint news)
        {
            foreach (var (place, dot) in Dots.Index())
            {
                dot.IfExists()?.Active = news.data.iFuncID.Contains(place + 1);
            }
        }
    }

    private void HandleRuneRedPointDetail(int iEventID, object? args)
    {
        if (args is not EventArgs_RuneRedPointDetail news)
        {
            return;
        }

        if (news.funcId is < 1 or > 3)
        {
            Log.Error($"未知类型 {news.funcId}");
            return;
        }

        Dots[news.funcId - 1].IfExists()?.Active = news.b;
    }
}

[Screen("UI/RuneZone", enFuncName.enFuncName_RuneZone, hidesBottom: true)]
public sealed class RuneZoneSgl : ScreenSgl<RuneZoneSgl, RuneZoneScript>
{
    [Door(enFunctionOpen.KEY_FUNCTION_RUNE)]
    private static void Enter(enFunctionOpen function) => Own.Runes?.Show(GAMECMD.CMD_REQ_RUNEPAGE_INFO);

    public void Open(object? data) => Show()?.RefreshUI(data);

    /// <param name="isWanted">The player waits for it. Who has closed the window meanwhile doesn't want it back.</param>
    public void Show(object data, bool isWanted)
    {
        if (isWanted)
        {
            Open(data);
        }
        else
        {
            mPrefaObj.IfExists()?.Get<RuneZoneScript>()?.RefreshShown(data);
        }
    }
}
