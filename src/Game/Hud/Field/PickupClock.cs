using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>Over the player's tank while it takes something that needs a moment.</summary>
public sealed class PickupClock : Component
{
    /// <summary>Posts have the first numbers of clocks.</summary>
    private const int Group = 100;

    private const float Milliseconds = 1000;

    private static readonly Vector3 Above = new(0, 2.2f, 0);

    public UIDeploy? mClock;

    private int _thing;

    protected override void Created() => this.Listen(message =>
    {
        // Whoever was there first may have taken it.
        if (message.scSceneEntityDisApp?.delEntityList.Contains(_thing) == true)
        {
            mClock.IfExists()?.Finish();
        }

        if (message.scPickitemState is { } news && mClock.Exists())
        {
            _thing = news.iBaseIDHandle;
            mClock.Finish();
            if (news.iState == enPickItemState.enPickItemState_Begin)
            {
                mClock.BeginCountDown(Group, news.iTimeToPick / Milliseconds, bFriend: true);
                Place();
            }
        }
    });

    protected override void FrameEnd()
    {
        if (mClock.Exists() && mClock.Object.Active)
        {
            Place();
        }
    }

    private void Place()
    {
        if (TankActorManager.GetLocalPlayer() is { IsOnField: true } own && BattleStage.GetMainCamera() is { } camera)
        {
            var seen = camera.WorldToScreen(own.Object.Position + Above);
            mClock!.Object.Position = Interface.ToWorld(new Vector2(seen.X, seen.Y));
        }
        else
        {
            mClock!.Finish();
        }
    }
}
