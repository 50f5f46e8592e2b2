using Pimm.Engine.Ui;
using Pimm.Game.Startup;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens;

/// <summary>The news.</summary>
public sealed class DraskSetDetailScript : Component
{
    public Label? mNew;

    public void Open()
    {
        if (LoginManager.GetInstance().mNewsJosn is { Length: > 0 } news)
        {
            mNew.IfExists()?.Text = news;
            LoginManager.GetInstance().MarkNewsRead();
        }
    }

    public void OnCloseClick() => DraskSetDetailSgl.PopHidden();
}

[Screen("SetDetail", enFuncName.enFuncName_DraskSetDetail, hidesBottom: true)]
public sealed class DraskSetDetailSgl : ScreenSgl<DraskSetDetailSgl, DraskSetDetailScript>
{
    public void Open() => Show()?.Open();
}
