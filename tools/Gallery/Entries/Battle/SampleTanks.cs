using Pimm.Core;
using Pimm.Game.Actors;

namespace Pimm.Gallery.Entries;

/// <summary>Tanks that nobody sees, for what tells of them.</summary>
internal static class SampleTanks
{
    private const int Player = 1;

    private static readonly (string Name, int Tank)[] Fighters = [("Rosie", 1), ("Moss", 5), ("Pepper", 3), ("Glacier", 13), ("Comet", 19), ("Coral", 26)];

    /// <summary>Three on each side. The first is the player's, and blue.</summary>
    public static List<TankActor> Add(SceneObject shown, RoomGameRule rule)
    {
        CurrentGame.Now.mFightRule = rule;
        List<TankActor> tanks = [];
        foreach (var (i, (name, tank)) in Fighters.Index())
        {
            var actor = new SceneObject(name, shown) { Active = false }.Add<TankActor>();
            var (handle, side) = (i + Player, i < Fighters.Length / 2 ? RoomSide.enRoomSide_Blue : RoomSide.enRoomSide_Red);
            actor.mLocalPlayer = handle == Player;
            actor.SetTankID(tank);
            if (actor.mLocalPlayer)
            {
                actor.SetLocalPlayerData(new() { entityHandle = handle, strNickName = name, iSide = side });
            }
            else
            {
                actor.SetAppearData(new() { objectHandle = handle, strNickName = name, iSide = side, iHP = 100 });
            }

            actor.SetMaxHP(100);
            actor.SetHP(100, enClientAtt.enClientAtt_HP);
            TankActorManager.AddPlayer(actor);
            tanks.Add(actor);
        }

        return tanks;
    }
}
