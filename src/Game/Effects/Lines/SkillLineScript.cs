using Pimm.Game.Actors;

namespace Pimm.Game.Effects;

/// <summary>Links the tank that carries it with the enemy whose work it is.</summary>
public sealed class SkillLineScript : Component
{
    /// <summary>The hero whose work it is.</summary>
    public int mTankID = 41;

    private bool _isLinked;

    protected override void EachFrame()
    {
        if (_isLinked || Object.Parent.IfExists()?.Get<TankActor>() is not { } target)
        {
            return;
        }

        _isLinked = true;
        if (TankActorManager.GetAllTank().FirstOrDefault(tank => tank.mTankID == mTankID && !tank.IsFriend(target, target.GetRoomSide())) is { } start)
        {
            Object.Ensure<SkillChainLight2>().SetDisplay(start.TankActorCenterTra("CENTER"), target.TankActorCenterTra("CENTER"));
        }
    }

    protected override void SwitchedOff() => _isLinked = false;
}
