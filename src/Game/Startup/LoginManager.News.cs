using Pimm.Core.Events;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Startup;

/// <content>Texts that the configuration's web server has for players.</content>
public sealed partial class LoginManager
{
    private const string NewsDigest = "NewsJsonMD5";
    private const string LiveDigest = "LiveInfoMD5";

    /// <summary>The news, with the tags of labels.</summary>
    public string mNewsJosn { get; private set; } = "";

    /// <summary>The live streams, as JSON.</summary>
    public string mLiveInfoJosn { get; private set; } = "";

    /// <summary>Fetches the news, and tells whether the player has yet to read them.</summary>
    public void SetAnnouncement() => Fetch(mLoginJosnData?.news_url, news =>
    {
        if (news is null or "")
        {
            return;
        }

        mNewsJosn = news;
        var isUnread = Preferences.GetString(NewsDigest) != GameTool.CalcStringMd5(news);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_NEWS_RED, new EventArgs_Mail_RedNotice(isUnread));
        Send(GAMECMD.CMD_MAIL_RED_NOTICE);
    });

    /// <summary>Fetches the list of live streams.</summary>
    public void SetLive() => Fetch(mLoginJosnData?.tv_url, streams =>
    {
        mLiveInfoJosn = streams ?? mLiveInfoJosn;
        Send(GAMECMD.CMD_MAIL_RED_NOTICE);
    });

    internal void MarkNewsRead()
    {
        Preferences.Set(NewsDigest, GameTool.CalcStringMd5(mNewsJosn));
        Send(GAMECMD.CMD_MAIL_RED_NOTICE);
    }

    /// <summary>The list of streams isn't the one that the player saw last.</summary>
    internal bool HasUnseenLive => mLiveInfoJosn.Length > 0 && Preferences.GetString(LiveDigest) != GameTool.CalcStringMd5(mLiveInfoJosn);

    internal void MarkLiveSeen()
    {
        Preferences.Set(LiveDigest, GameTool.CalcStringMd5(mLiveInfoJosn));
        Send(GAMECMD.CMD_MAIL_RED_NOTICE);
    }

    /// <param name="onAnswer">Gets null when there was no answer, or only an error page.</param>
    private void Fetch(string? address, Action<string?> onAnswer)
    {
        if (!string.IsNullOrEmpty(address))
        {
            UINetTipsSgl.Show();
            Run(FetchText(address, onAnswer));
        }
    }

    private static IEnumerator<Wait> FetchText(string address, Action<string?> onAnswer)
    {
        using var request = HttpRequest.Post(address, ("lang", LocManager.GetInstance().GetCurLangStr()));
        yield return request;
        UINetTipsSgl.Hidden();
        if (request.Error is { } error)
        {
            Log.Warning($"{address} has no answer: {error}");
        }

        onAnswer(request.Error is null && request.Status is >= 200 and < 300 ? request.Text : null);
    }
}
