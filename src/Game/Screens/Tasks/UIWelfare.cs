using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Startup;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Tasks;

/// <summary>Free gifts: for the day, for the week, and for watching adverts where there are any.</summary>
public sealed class UIWelfare : Component
{
    private const int Daily = 186, Videos = 187;

    public UITabList? mTabList;
    public ZqGridScript? mWelfareList;
    public PimmCurrencyPropertyScript? mUIProperty;

    private List<WelfareItemInfo> _shown = [];
    private int mWelfareTab;
    private bool isListTween = true;

    public void SetDisplay()
    {
        if (Own.Gifts is not { } gifts)
        {
            return;
        }

        mUIProperty.IfExists()?.SetDisplay(Currencies.Diamonds, Currencies.Gold);
        var hasVideos = gifts.GetWelfareList().Count > 0;
        if (mTabList.Exists())
        {
            mTabList.Object.Active = hasVideos;
            mTabList.SetTabList([Daily, Videos]);
            mTabList.onTabDelegate = HandleTabEvent;
            mTabList.SetDisplay(mWelfareTab, null);
        }

        HandleTabEvent(hasVideos ? mWelfareTab : 0);
    }

    public void OnBackEvent() => UIWelfareSgl.PopHidden();

    protected override void Created()
    {
        if (mWelfareList.Exists())
        {
            mWelfareList.onSetCell += HandleSetCell;
        }
    }

    private void HandleTabEvent(int index)
    {
        mWelfareTab = index;
        _shown = (index == 0 ? Own.Gifts?.GetLoginList() : Own.Gifts?.GetWelfareList()) ?? [];
        mWelfareList.IfExists()?.SetCount(_shown.Count, bResetMode: false);
        isListTween &= _shown.Count == 0;
    }

    private void HandleSetCell(ZqBaseCellScript cell)
    {
        (cell as UIWelfareListItem)?.SetDisplay(_shown[cell.mRow]);
        if (isListTween)
        {
            RisingRows.FadeIn(cell);
        }
    }
}

/// <summary>A free gift.</summary>
public sealed class UIWelfareListItem : ZqBaseCellScript
{
    private const int Video = 190, Sponsors = 191, FromUs = 192;

    public UITextureInfo? mTextureInfo;
    public Label? mName;
    public Label? mCount;
    public Label? mZanzhuLabel;
    public Label? mItemDes;
    public Label? mLookAds;
    public SceneObject? mBoxCollider;
    public SceneObject? mGeted;

    private WelfareItemInfo? mWelfareItemInfo;
    private bool _isWatching;

    private bool IsVideo => mWelfareItemInfo?.mSubTab == 1;

    public void SetDisplay(WelfareItemInfo info)
    {
        mWelfareItemInfo = info;
        var texts = LocManager.GetInstance();
        mTextureInfo.IfExists()?.SetDisplay(info.mIconShow);
        mName.IfExists()?.Text = info.mName;
        mCount.IfExists()?.Text = info.mCnt > 0 ? $"x{info.mCnt}" : "";
        mItemDes.IfExists()?.Text = info.mDes;
        mZanzhuLabel.IfExists()?.Text = texts.GetText(IsVideo ? Sponsors : FromUs);
        mLookAds.IfExists()?.Text = texts.GetText(IsVideo ? Video : (int)enLanguage.KEY_WELFARE_GET);
        mBoxCollider.IfExists()?.Active = info.mState == enActivityState.enActivityState_CanGet;
        mGeted.IfExists()?.Active = info.mState == enActivityState.enActivityState_Geted;
    }

    /// <summary>Takes it at once, or after an advert.</summary>
    public void OnBtnEvent()
    {
        if (IsVideo)
        {
            _isWatching = true;
            AdManager.GetInstance().ShowAd();
        }
        else
        {
            Claim();
        }
    }

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_GLOBAL_AD_WATCHED, (_, _) =>
        {
            if (_isWatching)
            {
                _isWatching = false;
                Claim();
            }
        });
        this.Listen(GlobalEventDef.EVENT_GLOBAL_GET_WELFARE, (_, args) =>
        {
            if (mWelfareItemInfo is { } gift && args is EventArgs_Get_Welfare taken && taken.mActivityInfo.iID == gift.mActiveID)
            {
                ShowGain([gift.Gain]);
            }
        });
    }

    private void ShowGain(List<AwardUnit> gain)
    {
        Gains.Bring(gain);
        if (!mTextureInfo.Exists() || !Gains.Fly(gain, mTextureInfo.Object, currency => Object.GetAbove<UIWelfare>()?.mUIProperty.CounterOf(currency)))
        {
            Gains.Show(gain);
        }
    }

    private void Claim() => Own.Gifts?.SendGetActivityRequest(mWelfareItemInfo?.mActiveID ?? 0, mRow);
}

[Screen("Welfare", enFuncName.enFuncName_Welfare, hidesBottom: true)]
public sealed class UIWelfareSgl : ScreenSgl<UIWelfareSgl, UIWelfare>
{
    public void Open() => Show()?.SetDisplay();

    /// <summary>There is something new to show.</summary>
    public static void Refresh(bool isToOpen)
    {
        if (isToOpen || GetInstanceWithoutCreate().IfExists()?.mPrefaObj.Exists() == true)
        {
            GetInstance().Open();
        }
    }
}
