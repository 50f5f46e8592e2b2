using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Runes;

/// <summary>A button for each page of runes, with the job that it strengthens, and one for a new page.</summary>
public sealed class RunePageTopScript : Component
{
    private const int Title = 571, Question = 1313, No = 1312, Yes = 1311;

    public RuneInstallScript? mRuneInstallScript;
    public Label? mPageName;
    public Button[] mPageBtn = [];
    public SceneObject? mAddBtn;
    public RunePageModifyNameBoxScript? mRunePageModifyNameBoxScript;

    public void RefreshUI()
    {
        var pages = Own.Runes?.GetRunePages() ?? [];
        var shown = mRuneInstallScript.IfExists()?.pageId;
        mPageName.IfExists()?.Text = pages.FindLast(page => page.iRunePageId == shown) is { } named ? RuneSystem.NameOf(named) : "";
        for (var i = 0; i < mPageBtn.Length; i++)
        {
            mPageBtn[i].Object.Active = i < pages.Count;
            SetQBtn(mPageBtn[i], i < pages.Count && pages[i].iRunePageId == shown);
        }

        mAddBtn.IfExists()?.Active = pages.Count < PlayerFactory.GetInstance().GetGlobalInt(enGlobal.KEY_RUNEPAGE_MAX) && GetCost() is not null;
    }

    /// <summary>The chosen one of a row of buttons can't be pressed again.</summary>
    public static void SetQBtn(Button btn, bool selected)
    {
        btn.Image = selected ? "zb_anniu1" : "zb_anniu2";
        btn.Area.Enabled = !selected;
    }

    public void OnPageBtn(int index)
    {
        if (mRuneInstallScript.Exists() && Own.Runes?.GetRunePages().ElementAtOrDefault(index) is { } page)
        {
            mRuneInstallScript.pageId = page.iRunePageId;
            RefreshUI();
            mRuneInstallScript.GoToPageAndReset();
        }
    }

    /// <summary>Sells a new page.</summary>
    public void Add()
    {
        if (GetCost() is { } price)
        {
            var texts = LocManager.GetInstance();
            UIMessageBoxSgl.PayWithDiamonds(
                new MessageBoxData
                {
                    mTitle = texts.GetText(Title),
                    mContent = texts.Format(Question, price),
                    mLeftBtnDes = texts.GetText(No),
                    mRightBtnDes = texts.GetText(Yes),
                    mCost = price,
                },
                () => Own.Runes?.SendBuyPage());
        }
    }

    public void OnModifyName()
    {
        if (mRunePageModifyNameBoxScript.Exists() && mRuneInstallScript.Exists())
        {
            mRunePageModifyNameBoxScript.Object.Active = true;
            mRunePageModifyNameBoxScript.SetDisplay(mRuneInstallScript.pageId);
        }
    }

    private static int? GetCost() =>
        RuneRules.PagePrice(PlayerFactory.GetInstance().GetGlobalValue(enGlobal.KEY_RUNAPAGECOSTLIST), Own.Runes?.GetRunePages().Count ?? 0);
}

/// <summary>Asks what a page is to be called.</summary>
public sealed class RunePageModifyNameBoxScript : Component
{
    public InputField? mInput;

    private int mPageId;

    public void SetDisplay(int pageId)
    {
        mPageId = pageId;
        mInput.IfExists()?.Value = "";
        mInput.IfExists()?.Focus();
    }

    public void Confirm()
    {
        if (mInput.IfExists()?.Value is { Length: > 0 } name)
        {
            PBNetworkWrapper.SendData(
                new CSMessage { iCmd = GAMECMD.CMD_CHANGE_RUNE_PAGE_NAME, csChangeRunePageName = new() { iRunePageId = mPageId, strNewName = name } });
            OnClose();
        }
    }

    public void OnClose() => Object.Active = false;
}
