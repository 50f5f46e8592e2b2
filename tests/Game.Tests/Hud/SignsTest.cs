using Pimm.Core;
using Pimm.Game.Actors;
using Pimm.Game.Tests.Ui;

namespace Pimm.Game.Tests.Hud;

/// <summary>A test with tanks that stand on no field. The player is 1, on the blue side.</summary>
public abstract class SignsTest : ContentTest
{
    protected const int Own = 1, Friend = 2, Foe = 3, OtherFoe = 4;

    protected SignsTest()
    {
        CurrentGame.Now.mFightRule = RoomGameRule.enRoomGameRule_Team;
        Add(Own, "Rosie", RoomSide.enRoomSide_Blue);
        Add(Friend, "Moss", RoomSide.enRoomSide_Blue);
        Add(Foe, "Glacier", RoomSide.enRoomSide_Red);
        Add(OtherFoe, "[url=x]Comet", RoomSide.enRoomSide_Red);
    }

    protected static TankActor Tank(int handle) => TankActorManager.GetPlayer(handle)!;

    private static void Add(int handle, string name, RoomSide side)
    {
        var tank = new SceneObject(name) { Active = false }.Add<TankActor>();
        tank.mLocalPlayer = handle == Own;
        tank.SetTankID(1);
        if (tank.mLocalPlayer)
        {
            tank.SetLocalPlayerData(new() { entityHandle = handle, strNickName = name, iSide = side });
        }
        else
        {
            tank.SetAppearData(new() { objectHandle = handle, strUUID = name, strNickName = name, iSide = side, iHP = 100 });
        }

        tank.SetMaxHP(100);
        tank.SetHP(100, enClientAtt.enClientAtt_HP);
        TankActorManager.AddPlayer(tank);
    }
}
