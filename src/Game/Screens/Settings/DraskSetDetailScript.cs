using Pimm.Engine.Ui;
using Pimm.Game.Startup;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens;

/// <summary>The news, and the help.</summary>
public sealed class DraskSetDetailScript : Component
{
    public Label? mNew;
    public SceneObject? mNewsPage;
    public SceneObject? mHelpPage;
    public DraskInfoScript? mHelp;

    public void Open()
    {
        OnTap1Click();
        if (LoginManager.GetInstance().mNewsJosn is { Length: > 0 } news)
        {
            mNew.IfExists()?.Text = news;
            LoginManager.GetInstance().MarkNewsRead();
        }
    }

    public void OnTap1Click() => Show(isHelp: false);

    public void OnTap2Click()
    {
        Show(isHelp: true);
        mHelp.IfExists()?.SetDisplay(isMessege: true);
    }

    public void OnCloseClick() => DraskSetDetailSgl.PopHidden();

    private void Show(bool isHelp)
    {
        mNewsPage.IfExists()?.Active = !isHelp;
        mHelpPage.IfExists()?.Active = isHelp;
    }
}

[Screen("SetDetail", enFuncName.enFuncName_DraskSetDetail, hidesBottom: true)]
public sealed class DraskSetDetailSgl : ScreenSgl<DraskSetDetailSgl, DraskSetDetailScript>
{
    public void Open() => Show()?.Open();
}
