using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Startup;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>A text that may come from the news page of the server.</summary>
public sealed class UIAnnouncementScript : Component
{
    public Label? mLabelDes;

    private OnOKCallBack? onOKCallBack;

    /// <summary>Asks the server for the news in the player's language. Without an answer the text stays.</summary>
    public void SetAnnouncement(OnOKCallBack? c)
    {
        if (LoginManager.GetInstance().mLoginJosnData is { news_url: { Length: > 0 } url })
        {
            Run(Fetch(url, c));
        }
    }

    public void Open(string strNews, OnOKCallBack? c)
    {
        onOKCallBack = c;
        SetDisplay(strNews);
    }

    public void SetDisplay(string strNews) => mLabelDes.IfExists()?.Text = strNews;

    public void OnCloseClick()
    {
        UIAnnouncementSgl.Hidden();
        onOKCallBack?.Invoke();
    }

    private IEnumerator<Wait> Fetch(string url, OnOKCallBack? c)
    {
        UINetTipsSgl.Show();
        using var request = HttpRequest.Post(url, ("lang", LocManager.GetInstance().GetCurLangStr()));
        yield return request;
        UINetTipsSgl.Hidden();
        if (request.Error is { } error)
        {
            Log.Warning($"There are no news: {error}");
        }
        else
        {
            Open(request.Text, c);
        }
    }
}
