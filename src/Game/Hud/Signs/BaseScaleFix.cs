using Pimm.Game.Actors;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>Turns the art of an enemy's base round, so that both bases face each other.</summary>
public sealed class BaseScaleFix : Component
{
    protected override void FirstFrame()
    {
        if (Object.GetAbove<TankActor>() is { mNPCType: (int)enNPCType.emNPCTypeCrystal } tower
            && TankActorManager.GetLocalPlayer()?.IsFriend(tower, tower.mNPCSide) == false)
        {
            Object.LocalScale *= new Vector3(-1, 1, 1);
        }
    }
}
