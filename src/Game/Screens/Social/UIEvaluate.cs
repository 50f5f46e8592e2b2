using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Startup;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Social;

/// <summary>
/// Asks how the player likes the game, with one to five stars. Five lead to the store, fewer to a field for what could be better,
/// which goes to the address in the start-up configuration.
/// </summary>
public sealed class UIEvaluate : Component
{
    private const int AllStars = 5, Thanks = 29, Refused = 558;

    /// <summary>Lit for each star that was given.</summary>
    public List<SceneObject> mStars = [];

    /// <summary>The question, and the thanks in the end.</summary>
    public Label? mContentLabel;

    public SceneObject? mComment;
    public InputField? mInput;

    /// <summary>Leads to the store.</summary>
    public SceneObject? mStore;
    public SceneObject? mLikeBtnObj;

    private int mStarCnt;
    private bool mIsComment;
    private bool _isSending;

    private static string RateUrl => LoginManager.GetInstance().mLoginJosnData?.app_rate_url ?? "";

    public void SetDisplay()
    {
        ShowStars(0);
        mContentLabel.IfExists()?.Object.Active = true;
        mComment.IfExists()?.Active = false;
        mStore.IfExists()?.Active = false;
        mLikeBtnObj.IfExists()?.Active = RateUrl.Length > 0;
    }

    /// <param name="stars">From 1 to 5.</param>
    public void HandleClickEvent(int stars)
    {
        if (!mIsComment && !_isSending)
        {
            ShowStars(stars);
            mContentLabel.IfExists()?.Object.Active = false;
            mStore.IfExists()?.Active = stars == AllStars;
            mComment.IfExists()?.Active = stars < AllStars;
            if (stars < AllStars)
            {
                mInput.IfExists()?.Focus(goesOn: true);
            }
        }
    }

    public void OnLikeEvent()
    {
        if (RateUrl.Length > 0)
        {
            Device.OpenWebPage(RateUrl);
        }
    }

    public void OnSumbitEvent()
    {
        if (!mIsComment && !_isSending && mStarCnt > 0)
        {
            Run(PostSend(LoginManager.GetInstance().GetFeedbackUrl()));
        }
    }

    public void OnCloseClick() => UIEvaluateSgl.PopHidden();

    private void ShowStars(int count)
    {
        mStarCnt = count;
        foreach (var (place, star) in mStars.Index())
        {
            star.Active = place < count;
        }
    }

    /// <summary>Says thank you once it has arrived. Until then the player keeps what was typed.</summary>
    private IEnumerator<Wait> PostSend(string url)
    {
        _isSending = true;
        using var request = HttpRequest.Post(
            url,
            ("rate", $"{mStarCnt}"),
            ("lang", LocManager.GetInstance().GetCurLangStr()),
            ("comment", mInput.IfExists()?.Value ?? ""),
            ("version", BuildSystemConfig.BUILD_VERSION));
        yield return request;
        _isSending = false;
        if (request.Error is { } error)
        {
            Log.Warning($"The feedback hasn't arrived at {url}: {error}");
            Feedback.Warn(Refused);
            yield break;
        }

        mIsComment = true;
        mComment.IfExists()?.Active = false;
        mContentLabel.IfExists()?.Text = LocManager.GetInstance().GetText(Thanks);
        mContentLabel.IfExists()?.Object.Active = true;
    }
}

[Screen("Feedback", enFuncName.enFuncName_Evaluate)]
public sealed class UIEvaluateSgl : ScreenSgl<UIEvaluateSgl, UIEvaluate>
{
    public void Open() => Show()?.SetDisplay();
}
