using Pimm.Engine.Drawing;
using Pimm.Engine.Ui;

namespace Pimm.Game.Screens.Settings;

/// <summary>Who plays the game before others just now, in groups.</summary>
public sealed class DraskLiveScript : Component
{
    public SceneObject? mRoot;
    public Template? mLiveGroupItemObj;

    /// <summary>Stands there while there is no group.</summary>
    public SceneObject? mNobody;

    public void SetDisplay(string strDes)
    {
        if (!mRoot.Exists())
        {
            return;
        }

        mRoot.DestroyChildren();
        var groups = LiveJosnData.Parse(strDes).groups ?? [];
        mNobody.IfExists()?.Active = groups.Count == 0;
        foreach (var (index, group) in groups.Index())
        {
            mLiveGroupItemObj?.Create(mRoot)?.Get<DraskGroupLiveItemScript>()?.SetDisplay(group, index);
        }
    }
}

/// <summary>A group of live streams under its heading.</summary>
public sealed class DraskGroupLiveItemScript : Component
{
    private const float BetweenCells = 0.1f;
    private static readonly string[] Banners = ["home_banner_blue", "home_banner_green", "home_banner_orange", "home_banner_red"];

    public SceneObject? mGrid;
    public Template? mCell;
    public Label? mLabelTitle;
    public Sprite? mSpriteTitle;

    public void SetDisplay(LiveGroupData? groupData, int iIndex)
    {
        mSpriteTitle.IfExists()?.Image = Banners[iIndex % Banners.Length];
        mLabelTitle.IfExists()?.Text = groupData?.title;
        foreach (var (place, stream) in (groupData?.list ?? []).OfType<LiveData>().Index())
        {
            if (mGrid.Exists() && mCell?.Create(mGrid) is { } cell)
            {
                cell.Get<DraskLiveItemScript>()?.SetDisPlay(stream);
                var fade = cell.Ensure<TweenAlpha>();
                (fade.From, fade.To, fade.Duration, fade.Delay) = (0, 1, 0.2f, place * BetweenCells);
                fade.Restart();
            }
        }
    }
}

/// <summary>A live stream, which opens in the browser.</summary>
public sealed class DraskLiveItemScript : Component
{
    public Picture? mTexturePlayer;
    public Label? mLabelLiveItemTitle;

    private string mUrl = "";

    public void SetDisPlay(LiveData liveData)
    {
        mUrl = liveData.url ?? "";
        mLabelLiveItemTitle.IfExists()?.Text = liveData.t;
        if (!string.IsNullOrEmpty(liveData.img))
        {
            Run(GetSend(liveData.img));
        }
    }

    public void OnLinkClick() => Device.OpenWebPage(mUrl);

    /// <summary>Fetches the picture. Without an answer the usual one stays.</summary>
    private IEnumerator<Wait> GetSend(string url)
    {
        using var request = HttpRequest.Get(url);
        yield return request;
        if (request.Error is null)
        {
            mTexturePlayer.IfExists()?.Texture = Texture.FromDownload(url, request.Data);
        }
    }
}
