using Pimm.Game.Actors;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>What notices tell of a tank.</summary>
/// <param name="Art">The picture of its skin.</param>
/// <param name="IsFriend">It is on the player's side.</param>
public sealed record Fighter(int Handle, int TankID, string Name, string Art, RoomSide Side, bool IsFriend, bool IsLocal)
{
    public static Fighter? Find(int handle) => TankActorManager.GetPlayer(handle) is { } actor ? Of(actor) : null;

    public static Fighter Of(TankActor actor)
    {
        var chosen = actor.mLocalPlayerBase?.iSkinId ?? actor.mOtherPlayer?.iSkinId ?? 0;
        var skin = TankFactory.GetInstance().GetKnownSkin(actor.mTankID, chosen);
        var name = actor.GetName() is { Length: > 0 } own ? own : LocManager.GetInstance().GetText(skin?.mNameLocID ?? 0) ?? "";
        return new Fighter(
            actor.GetHandle(),
            actor.mTankID,
            name,
            skin?.mKillUIArtName ?? "",
            actor.GetRoomSide(),
            actor.GetRoomSide() == TankActorManager.GetLocalPlayer()?.GetRoomSide(),
            actor.mLocalPlayer);
    }
}
