using Pimm.Engine.Ui;
using Pimm.Game.Screens.Lessons;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Startup;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Settings;

/// <summary>The news, the help, and who plays live.</summary>
public sealed class DraskSetDetailScript : Component
{
    public Toggle? mFirstTab;
    public Toggle? mHelpTab;
    public Label? mNew;
    public SceneObject? mNewsPage;
    public SceneObject? mHelpPage;
    public DraskInfoScript? mHelp;
    public SceneObject? mLivePage;
    public DraskLiveScript? mLive;

    /// <summary>There is something that the player hasn't seen. The news need none: they are what opens first.</summary>
    public SceneObject? mLiveRedObj;

    private static LoginManager Texts => LoginManager.GetInstance();

    public void Open()
    {
        ShowRedDot();
        mFirstTab.IfExists()?.On = true;
        OnTap1Click();
    }

    public void OpenHelp()
    {
        ShowRedDot();
        mHelpTab.IfExists()?.On = true;
        OnTap2Click();
    }

    public void OnTap1Click()
    {
        Show(mNewsPage);
        if (Texts.mNewsJosn is { Length: > 0 } news)
        {
            mNew.IfExists()?.Text = news;
            Texts.MarkNewsRead();
        }
    }

    public void OnTap2Click()
    {
        Show(mHelpPage);
        mHelp.IfExists()?.SetDisplay(isMessege: true);
    }

    public void OnTap3Click()
    {
        if (mLivePage.IfExists()?.Active == true)
        {
            return;
        }

        Show(mLivePage);
        mLive.IfExists()?.SetDisplay(Texts.mLiveInfoJosn);
        mLiveRedObj.IfExists()?.Active = false;
        Texts.MarkLiveSeen();
    }

    /// <summary>What the player does in a battle.</summary>
    public void OnControlsClick() => UIGuideSgl.GetInstance().Open();

    /// <summary>What there is to do, page by page.</summary>
    public void OnFirstStepsClick() => UILoginGuideSgl.GetInstance().Open(UILoginGuideSgl.FirstSteps);

    public void OnCloseClick() => DraskSetDetailSgl.PopHidden();

    private void ShowRedDot() =>
        mLiveRedObj.IfExists()?.Active = Texts.HasUnseenLive && LiveJosnData.Parse(Texts.mLiveInfoJosn).groups is [_, ..];

    private void Show(SceneObject? page)
    {
        mNewsPage.IfExists()?.Active = page == mNewsPage;
        mHelpPage.IfExists()?.Active = page == mHelpPage;
        mLivePage.IfExists()?.Active = page == mLivePage;
    }
}

[Screen("SetDetail", enFuncName.enFuncName_DraskSetDetail, hidesBottom: true)]
public sealed class DraskSetDetailSgl : ScreenSgl<DraskSetDetailSgl, DraskSetDetailScript>
{
    public void Open() => Show()?.Open();

    /// <summary>Without the news in front, which new players don't have yet.</summary>
    public void OpenHelp() => Show()?.OpenHelp();

    [Door(enFunctionOpen.KEY_PLACE_NEWS)]
    private static void Enter(enFunctionOpen function) => GetInstance().Open();
}
