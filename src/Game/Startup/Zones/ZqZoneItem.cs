using Pimm.Engine.Ui;
using Pimm.Game.Languages;

namespace Pimm.Game.Startup;

/// <summary>A zone to choose, with the time of its last ping.</summary>
public sealed class ZqZoneItem : Component
{
    private const int Slow = 50;
    private const int VerySlow = 90;
    private const int NameOfZone = 2499;

    public Label? mName;
    public Sprite? mStatus;
    public Label? mDelay;

    /// <summary>Marks the zone that the player has chosen.</summary>
    public SceneObject? mDes;

    /// <summary>Marks the fastest zone.</summary>
    public SceneObject? mFastObj;

    private NetZone? mData;

    public Notice<NetZone> onClickEvent { get; } = new();

    public NetZone? GetData() => mData;

    public void SetDisplay(NetZone? item, bool bShow)
    {
        if (item is null)
        {
            return;
        }

        SetFastState(false);
        Object.Active = true;
        if (mDes.Exists())
        {
            mDes.Active = bShow;
        }

        mData = item;
        UpdateDisplay();
    }

    public void SetFastState(bool IsFast)
    {
        if (mFastObj.Exists())
        {
            mFastObj.Active = IsFast;
        }
    }

    public void UpdateDisplay()
    {
        if (mData is null)
        {
            return;
        }

        mName.IfExists()?.Text = LocManager.GetInstance().Format(NameOfZone, mData.mName);

        mDelay.IfExists()?.Text = mData.mDelay switch
            {
                < 0 => LocManager.GetInstance().GetText(enLanguage.KEY_LOGIN_SERVER_TESTING),
                0 => "<1ms",
                _ => $"{mData.mDelay}ms",
            };

        if (mStatus.Exists())
        {
            mStatus.Object.Active = mData.mDelay >= 0;
            mStatus.Image = mData.mDelay switch { < Slow => "ic_s_speed1", < VerySlow => "ic_s_speed2", _ => "ic_s_speed3" };
        }
    }

    public void OnClicked()
    {
        if (mData is not null)
        {
            onClickEvent.Tell(mData);
        }
    }
}
