namespace Pimm.Game.Actors;

/// <summary>
/// The ear of a battle: it goes with the player's own tank and is turned like the picture, so that left is left. Whoever has no tank
/// on the field hears from the middle of the picture.
/// </summary>
public sealed class BattleEar : Component
{
    protected override void EachFrame()
    {
        if (BattleStage.GetMainCamera() is { } camera)
        {
            Object.Position = TankActorManager.GetLocalPlayer() is { IsOnField: true } own ? own.Object.Position : FightCamera.MiddleOf(camera);
            Object.LocalAngles = new Vector3(0, Angles3.Of(camera.Object.Rotation).Y, 0);
        }
    }
}
