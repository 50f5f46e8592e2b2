using Pimm.Core;
using Pimm.Game.Actors;
using Pimm.Game.Tests.Ui;
using Pimm.Shared.Wire;

namespace Pimm.Game.Tests.Actors;

/// <summary>A field with the player's own tank, which hears everything, and as many others as a test wants.</summary>
public abstract class BattleTest : ContentTest
{
    protected const int Own = 100;

    protected BattleTest()
    {
        CurrentGame.Now.mFightRule = RoomGameRule.enRoomGameRule_Commander;
        _ = new SceneObject("SceneRoot");
        Player = TankActor.Create(Assets.Get<Template>("Rusty")!, 1);
        Player.SetLocalPlayerData(new() { entityHandle = Own, iSide = RoomSide.enRoomSide_Blue, iHP = 10, iMaxHP = 10, strUserUUID = "me" });
        TankActorManager.AddPlayer(Player);
        Host.Frame();
    }

    protected TankActor Player { get; }

    protected TankActor Hero(int handle, RoomSide side, int tank = 3, float x = 0, float z = 0)
    {
        var appear = new CMD_NPC_APPEAR_SC();
        appear.szNpcList.Add(new()
        {
            iBaseID = tank, iHandle = handle, iSide = side, pos = new() { x = x, z = z }, iHP = 100, iMaxHP = 100, bCanMoveInClient = true,
        });
        Hear(new() { iCmd = GAMECMD.CMD_NPC_APPEAR, scNpcAppear = appear });
        Host.Frame();
        return TankActorManager.GetPlayer(handle)!;
    }

    protected void Hear(SCMessage message) => Player.OnRecvPackage(message);

    /// <summary>Tells of one move after the other.</summary>
    protected void Move(int handle, params (float X, float Seconds)[] moves)
    {
        var record = new ReplicateMsg { count = moves.Length };
        foreach (var (i, (x, seconds)) in moves.Index())
        {
            record.szMoveList[i] = new() { entityHandle = handle, posX = x, deltaTime = seconds };
        }

        Player.OnReplicateMoveMsg(record);
        SceneEntityManager.GetInstance().OnReplicateMoveMsg(record);
    }

    /// <summary>Lets steps of 0.04 s pass.</summary>
    protected void Steps(int count)
    {
        var end = Clock.Step + count;
        while (Clock.Step < end)
        {
            Host.Frame();
        }
    }
}
