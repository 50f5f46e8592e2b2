using Pimm.Engine.Ui;
using Pimm.Game.Ui;

namespace Pimm.Game.Startup;

/// <summary>Says that there is a newer version, and where.</summary>
public sealed class UINewVersion : Component
{
    private const string GamePage = "https://pimm.example";

    public Label? mContent;

    private bool mError = true;

    internal static void OpenPage() =>
        Device.OpenWebPage(LoginManager.GetInstance().mLoginJsonData?.app_update_url is { Length: > 0 } page ? page : GamePage);

    public void SetDisplay(string content, bool bError)
    {
        mError = bError;
        Object.Active = true;
        mContent.IfExists()?.Text = content;
    }

    public void OnNewVersionEvent()
    {
        if (mError)
        {
            UINewVersionSgl.PopHidden();
        }
        else
        {
            OpenPage();
        }
    }
}

[Screen("NewVersion", enFuncName.enFuncName_NewVersion)]
public sealed class UINewVersionSgl : ScreenSgl<UINewVersionSgl, UINewVersion>
{
    /// <param name="bError">The button closes the window instead of showing the page.</param>
    public void Open(string content, bool bError) => Show()?.SetDisplay(content, bError);
}
