using Pimm.Engine.Ui;

namespace Pimm.Game.Hud;

/// <summary>A clock over who is on the way to the field, such as the guards of a post. Each group has one at a time.</summary>
public sealed class UIDeploy : Component
{
    private static readonly Color Friend = new(61 / 256f, 147 / 256f, 227 / 256f), Foe = new(246 / 256f, 75 / 256f, 51 / 256f);
    private static readonly Static<Dictionary<int, UIDeploy>> ExistUIDeploy = new(() => []);

    public SceneObject? mClockPointer;
    public Sprite? mUIClockFillSprite;

    private TweenNumber? m_ClockCountDown;
    private int mGroupID;

    public void BeginCountDown(int iGroupID, float fDuration, bool bFriend)
    {
        if (!ExistUIDeploy.Value.TryAdd(iGroupID, this))
        {
            return;
        }

        mGroupID = iGroupID;
        Object.Active = true;
        m_ClockCountDown = Object.Ensure<TweenNumber>();
        (m_ClockCountDown.From, m_ClockCountDown.To, m_ClockCountDown.Duration, m_ClockCountDown.GameTime) = (0, 1, fDuration, true);
        m_ClockCountDown.Restart();
        Cancel(Finish);
        After(fDuration, Finish);
        mUIClockFillSprite.IfExists()?.Color = bFriend ? Friend : Foe;
        ShowPart(0);
    }

    /// <summary>Who was expected is there, perhaps a little before the clock says so.</summary>
    public void Finish()
    {
        Cancel(Finish);
        Object.Active = false;
        Leave();
    }

    protected override void EachFrame()
    {
        if (m_ClockCountDown.Exists())
        {
            ShowPart(Math.Clamp(m_ClockCountDown.Value, 0, 1));
        }
    }

    protected override void Destroyed() => Leave();

    private void Leave()
    {
        if (ExistUIDeploy.Value.GetValueOrDefault(mGroupID) == this)
        {
            ExistUIDeploy.Value.Remove(mGroupID);
        }
    }

    private void ShowPart(float part)
    {
        mClockPointer.IfExists()?.LocalAngles = new Vector3(0, 0, -360 * part);
        mUIClockFillSprite.IfExists()?.Fill = part;
    }
}
