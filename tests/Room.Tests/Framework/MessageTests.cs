using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Room.Framework;
using Pimm.Shared.Wire;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Tests.Framework;

public sealed class MessageTests : RoomTest
{
    private readonly List<string> _heard = [];

    public MessageTests()
    {
        PBNetworkWrapper.mRecvEvent += message => _heard.Add($"{(int)message.iCmd}");
        PBNetworkWrapper.mReplicateEvent += record => _heard.Add($"moves {record.count}");
    }

    [Fact]
    public void Only_the_player_at_this_machine_hears_the_room()
    {
        var message = new SCMessage { iCmd = GAMECMD.CMD_PING };
        var (player, robot, npc, gone) = (Make("Actor", "local", 1), Make("Actor", "", 0), Make("Npc", "local", 1), Make("Actor", "local", 1));
        gone.Object.Destroy();
        foreach (var entity in new[] { player, robot, npc, Make("Actor", "local", 0) })
        {
            entity.sendMessage(message);
        }

        Assert.Single(_heard);
        Global.getComponent<IMessageLayer>("MessageLayer")!.broadcastMsg([player.getHandle(), robot.getHandle(), gone.getHandle()], message);
        Assert.Equal(2, _heard.Count);
    }

    [Fact]
    public void A_recorded_battle_says_everything_in_its_step()
    {
        var recorded = new stGameMessage
        {
            lstReplayMsg = { Message(0, Join()), Message(5, Buff()), Message(5, Buff()), Message(7, Buff()) },
            lstprotoReplayCustomMsg = { Moves(6), Moves(7) },
        };
        var replay = GameReplay.Read(new CMD_GET_PLAYBACK_SC { gameMessage = ZipHelper.Compress(MessageCodec.ToBytes(recorded)) })!;
        GlobalEventManager.GetInstance().SubscribeEvent(GlobalEventDef.EVENT_PIMM_BACKPLAY_FINISH, (_, _) => _heard.Add("end"));

        Assert.True(Global.InitGameReplay(replay));
        Assert.True(CurrentGame.Now.m_bClientGame);
        Host.Frames(10);
        Assert.Equal(["10001"], _heard);

        PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_SCENE_LOADFINISH });
        Host.Frames(10);
        var buff = $"{(int)GAMECMD.CMD_ADD_BUFF}";
        Assert.Equal(["10001", buff, buff, "moves 0", buff, "moves 0", "end"], _heard);

        static SCMessage Join() => new() { iCmd = GAMECMD.CMD_FAST_JOINGAME, scFastJoinGame = new CMD_FAST_JOINGAME_SC() };

        static SCMessage Buff() => new() { iCmd = GAMECMD.CMD_ADD_BUFF };
    }

    [Fact]
    public void A_damaged_recording_is_refused_before_anything_changes()
    {
        Assert.Null(GameReplay.Read(new CMD_GET_PLAYBACK_SC { gameMessage = [1, 2, 3] }));
        Assert.Null(GameReplay.Read(new CMD_GET_PLAYBACK_SC { gameMessage = ZipHelper.Compress([255, 255, 255]) }));
        Assert.Equal(2, Faults.Count);
    }

    private static protoReplayMsg Message(int frame, SCMessage message) =>
        new() { iFrameCount = frame, strMsgPack = MessageCodec.ToBytes(message) };

    private static protoReplayCustomMsg Moves(int frame) =>
        new() { iFrameCount = frame, pBuff = [.. BitConverter.GetBytes((int)GAMECMD.CMD_REPLICATE_MOVE), 0, 0, 0, 0], iLen = 8 };

    private static IEntity Make(string kind, string address, long connection)
    {
        var entity = Global.getCompomentObjectManager().createObject(kind)!;
        entity.setProperty(PROP_ENTITY_RS, address);
        entity.setInt64Property(PROP_ENTITY_CONNID, connection);
        return entity;
    }
}
