using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Game.Player;

namespace Pimm.Game.Startup;

/// <summary>
/// Shows adverts, where there are any, and tells the others through the event bus. After each one there is a rest.
/// </summary>
public sealed class AdManager : ZqSingleton<AdManager>
{
    private const int RestSeconds = 180;
    private const float FirstRetry = 5;
    private const float LongestRetry = 180;

    private readonly List<AdType> mReadyUnits = [];
    private readonly Dictionary<AdType, float> _retries = [];
    private bool mInited;
    private int mShowCoolDown;

    public enum AdType
    {
        ADTYPE_ANY = 0,
        ADTYPE_BANNER = 1,
        ADTYPE_INTERSTITIAL = 2,

        /// <summary>Watched to its end, it brings a reward.</summary>
        ADTYPE_REWARDVIDEO = 3,
    }

    public bool mEnabled { get; private set; }

    /// <summary>Where the adverts come from. Set it before they are enabled.</summary>
    [NotAValue]
    public IAdNetwork Network { get; set; } = new NoAds();

    public void EnableAd(bool yesno = true)
    {
        mEnabled = yesno;
        if (yesno && mInited)
        {
            PrepareAd();
        }
        else if (yesno)
        {
            Initlize();
        }
    }

    public void Initlize()
    {
        if (!mInited)
        {
            (mInited, mEnabled) = (true, true);
            Network.Happened.Add(OnHappened);
            PrepareAd();
        }
    }

    public void PrepareAd() => Network.Load(AdType.ADTYPE_REWARDVIDEO);

    public bool IsReady(AdType type = AdType.ADTYPE_ANY) =>
        mInited && mEnabled && mShowCoolDown < 1 && mReadyUnits.Exists(ready => type is AdType.ADTYPE_ANY || ready == type);

    /// <returns>False when there is none, or the rest isn't over yet.</returns>
    public bool ShowAd(AdType type = AdType.ADTYPE_ANY)
    {
        if (!mInited || mShowCoolDown > 0 || !Pimm_ShowAd(type))
        {
            return false;
        }

        mShowCoolDown = RestSeconds;
        Cancel(ShowAdCoolCountDown);
        Every(0, 1, ShowAdCoolCountDown, realTime: true);
        return true;
    }

    /// <summary>Shows one without a rest after it.</summary>
    public bool Pimm_ShowAd(AdType type = AdType.ADTYPE_ANY)
    {
        var index = mReadyUnits.FindIndex(ready => (type is AdType.ADTYPE_ANY || ready == type) && Network.IsLoaded(ready));
        if (index < 0)
        {
            return false;
        }

        var ready = mReadyUnits[index];
        mReadyUnits.RemoveAt(index);
        Network.Show(ready);
        return true;
    }

    protected override void Destroyed() => Network.Happened.Remove(OnHappened);

    private static void Fire(GlobalEventDef eventID)
    {
        var nothing = new EventArgs_AdInfo([], 0, 0);
        GlobalEventManager.GetInstance().SetEvent(eventID, nothing);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_GLOBAL_AD_CHANGED, nothing);
    }

    private void ShowAdCoolCountDown()
    {
        if (mShowCoolDown > 0)
        {
            mShowCoolDown--;
        }
        else
        {
            Cancel(ShowAdCoolCountDown);
            PrepareAd();
        }
    }

    private void OnHappened((AdEvent Event, AdType Type) news)
    {
        switch (news.Event)
        {
            case AdEvent.Loaded:
                _retries.Remove(news.Type);
                if (!mReadyUnits.Contains(news.Type))
                {
                    mReadyUnits.Add(news.Type);
                }

                Fire(GlobalEventDef.EVENT_GLOBAL_AD_LOADED);
                break;

            case AdEvent.LoadFailed:
                // Asked again at once, a network that is down would be asked without end.
                var wait = _retries.GetValueOrDefault(news.Type, FirstRetry);
                _retries[news.Type] = Math.Min(wait * 2, LongestRetry);
                After(wait, () => Network.Load(news.Type), realTime: true);
                break;

            case AdEvent.Opened:
                Fire(GlobalEventDef.EVENT_GLOBAL_AD_OPENED);
                break;

            case AdEvent.Watched:
                Fire(GlobalEventDef.EVENT_GLOBAL_AD_WATCHED);
                break;

            case AdEvent.Clicked:
                Fire(GlobalEventDef.EVENT_GLOBAL_AD_CLICKED);
                break;

            case AdEvent.Closed:
                Fire(GlobalEventDef.EVENT_GLOBAL_AD_CLOSED);
                if (news.Type == AdType.ADTYPE_INTERSTITIAL)
                {
                    Network.Load(news.Type);
                }

                break;
        }
    }
}
