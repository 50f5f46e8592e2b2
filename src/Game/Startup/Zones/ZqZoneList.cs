using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;

namespace Pimm.Game.Startup;

/// <summary>The chosen zone, and below it the others as long as the player chooses.</summary>
public sealed class ZqZoneList : Component
{
    /// <summary>New ping times show after so many frames.</summary>
    private const int mMaxFrame = 10;

    public SceneObject? mDropList;
    public ZqZoneItem? mCurZone;
    public List<ZqZoneItem> mZones = [];
    public Label? mLabelAccount;
    public Label? mLabelSocialSSO;
    public Label? mLabelGuest;

    /// <summary>Guest, social account, account of the store.</summary>
    public List<SceneObject> mLoginBtns = [];

    private int mCurFrame;

    public void Open()
    {
        Init();
        SelectZone(Preferences.GetInt(LocalConstKey.ZoneId, -1));
        ShowDropList(false);
        Object.Active = true;
        if (GetSelectedZone() is { mDelay: < 0 })
        {
            LoginManager.GetInstance().TestHosts(null);
        }
    }

    public void Init()
    {
        mCurZone.IfExists()?.onClickEvent.Set(OnZoneClicked);
        mZones.ForEach(row => row.onClickEvent.Set(OnZoneChanged));
    }

    public void SelectZone(int id)
    {
        var login = LoginManager.GetInstance();
        login.SetZoneID();
        if ((login.GetNetZone(id) ?? login.mZones.FirstOrDefault()) is { } zone)
        {
            mCurZone.IfExists()?.SetDisplay(zone, false);
        }
    }

    public NetZone? GetSelectedZone() => mCurZone.IfExists()?.GetData();

    /// <summary>Unfolds the list, with fresh ping times, or folds it up.</summary>
    public void OnZoneClicked(NetZone item)
    {
        var isOpen = mDropList.IfExists() is { Active: false };
        ShowDropList(isOpen);
        if (isOpen)
        {
            SetDisplay();
            LoginManager.GetInstance().TestHosts(null);
        }
    }

    public void OnZoneChanged(NetZone item)
    {
        ShowDropList(false);
        mCurZone.IfExists()?.SetDisplay(item, false);
        Preferences.Set(LocalConstKey.ZoneId, item.mId);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_GLOBAL_ZONE_CHANGE, new EventArgs_ZoneChange(item.mId));
    }

    public void OnCloseDropListClick() => ShowDropList(false);

    public void SetDisplay()
    {
        var zones = LoginManager.GetInstance().mZones;
        var stored = Preferences.GetInt(LocalConstKey.ZoneId, -1);
        mCurZone.IfExists()?.UpdateDisplay();
        foreach (var (index, row) in mZones.Index())
        {
            row.Object.Active = index < zones.Count;
            if (index < zones.Count)
            {
                row.SetDisplay(zones[index], zones[index].mId == stored);
                row.SetFastState(index == 0);
            }
        }
    }

    protected override void FirstFrame()
    {
        SetCaption(mLabelGuest, enLanguage.KEY_LOGIN_GUEST);
        SetCaption(mLabelSocialSSO, enLanguage.KEY_LOGIN_FACEBOOK);
        SetCaption(mLabelAccount, enLanguage.KEY_LOGIN_GOOGLE);
        foreach (var (index, button) in mLoginBtns.Index())
        {
            button.Active = index == 0 || CanSignIn(isSocial: index == 1);
        }
    }

    protected override void EachFrame()
    {
        if (mCurFrame == 0)
        {
            SetDisplay();
        }

        mCurFrame = mCurFrame < mMaxFrame ? mCurFrame + 1 : 0;
    }

    /// <summary>A way to log in that can't work here isn't offered.</summary>
    private static bool CanSignIn(bool isSocial) => BuildSystemConfig.BUILD_TARGET switch
    {
        BuildSystemConfig.TARGET_banshu => false,
        BuildSystemConfig.TARGET_custom when !isSocial => true,
        _ => SignInServices.Current.Has(isSocial ? UIDownLoad.SocialProvider : UIDownLoad.StoreProvider),
    };

    private static void SetCaption(Label? label, enLanguage text)
    {
        if (label is not null)
        {
            label.Text = PreRunManager.GetInstance().GetText(text);
        }
    }

    private void ShowDropList(bool isShown)
    {
        if (mDropList.Exists())
        {
            mDropList.Active = isShown;
        }
    }
}
