using Pimm.Room.Framework;
using Pimm.Room.Skills;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Tests.Battle;

public class RequestTests : PlainGameTest
{
    public RequestTests() => StartPlain(RoomGameRule.enRoomGameRule_OnePKOne, robots: 1, withPlayer: true);

    [Fact]
    public void A_player_drives_by_himself_as_far_as_he_can_have_come()
    {
        var start = Player.BodyPosition();
        Game.onCustomMessage("HUMAN", Moves((0.04f, start + Vector3.UnitX, 0)), 30);
        Assert.InRange(Player.BodyPosition().X - start.X, 0.01f, 0.2f);
        Assert.Equal(0, start.Z - Player.BodyPosition().Z, 3);
        Assert.False(Heard.Last(message => message.iCmd == GAMECMD.CMD_MOVE).scMove!.bAckGood);
    }

    [Theory]
    [InlineData(30, 10003, 1)]
    [InlineData(30, 10002, 11)]
    [InlineData(30, 10002, -1)]
    [InlineData(29, 10002, 1)]
    [InlineData(3, 10002, 1)]
    public void Records_of_moves_that_cannot_be_read_move_nobody(int size, int command, int count)
    {
        var (start, record) = (Player.BodyPosition(), Moves((0.04f, Vector3.Zero, 0)));
        BitConverter.TryWriteBytes(record, command);
        BitConverter.TryWriteBytes(record.AsSpan(4), count);
        Game.onCustomMessage("HUMAN", record, size);
        Assert.Equal(start, Player.BodyPosition());
    }

    [Fact]
    public void A_player_who_moves_takes_the_tank_back_from_its_mind()
    {
        Player.setProperty(PROP_EMNTITY_LASTACTIVE_TIME, -10);
        Game.doUseAI(Player.getHandle(), "MiscPlay");
        Assert.Contains(Player.getHandle(), Game.Minds.m_tankAIMap.Keys);
        var start = Player.BodyPosition();
        Game.onCustomMessage("HUMAN", Moves((0.04f, start + Vector3.UnitX, 0)), 30);
        Assert.DoesNotContain(Player.getHandle(), Game.Minds.m_tankAIMap.Keys);
        Assert.Equal(start, Player.BodyPosition());
    }

    [Fact]
    public void Nobody_lets_the_tanks_of_others_use_their_big_skills()
    {
        var robot = PlayerOf("ROBOT1").getHandle();
        Game.doUseAI(robot, "AIPlay");
        Ask(new CSMessage { iCmd = GAMECMD.CMD_USE_SKILL, useSkill = new CMD_USE_SKILL_CS { iHandle = Global.HEntityToInt(robot) } });
        Assert.False(Game.Minds.m_tankAIMap[robot].m_bManualUseBigSkill);
    }

    /// <summary>A wish that waits would end every pause between two shots.</summary>
    [Theory]
    [InlineData(99, false)]
    [InlineData(100, true)]
    public void Big_skills_are_taken_when_they_are_ready(int anger, bool isTaken)
    {
        var tank = Player.getHandle();
        Player.setProperty(PROP_EMNTITY_LASTACTIVE_TIME, -10);
        Game.doUseAI(tank, "MiscPlay");
        Player.setProperty(PROP_ENTITY_ANGER, anger);
        Ask(new CSMessage { iCmd = GAMECMD.CMD_USE_SKILL, useSkill = new CMD_USE_SKILL_CS { iHandle = Global.HEntityToInt(tank) } });
        Assert.Equal(isTaken, Game.Minds.m_tankAIMap[tank].m_bManualUseBigSkill);
    }

    [Theory]
    [InlineData(10, true)]
    [InlineData(0, false)]
    public void A_skill_that_was_picked_up_is_used_by_a_touch_whoever_drives_unless_the_tank_is_beaten(int hp, bool works)
    {
        const int Sprint = 715;
        Player.setProperty(PROP_EMNTITY_LASTACTIVE_TIME, -10);
        Game.doUseAI(Player.getHandle(), "MiscPlay");
        Player.Skills!.setTempSkill(1, Sprint);
        Player.setProperty(PROP_ENTITY_HP, hp);
        Ask(new CSMessage { iCmd = GAMECMD.CMD_USE_TMPSKILL, csUseTmpSkill = new CMD_USE_TMPSKILL_CS { iIndex = 1 } });
        Assert.Equal(works ? 0 : Sprint, Player.Skills!.getTmpSkillList()[1]);
    }

    [Fact]
    public void Pictures_need_a_pause_and_orders_none()
    {
        var emotion = new CSMessage { iCmd = GAMECMD.CMD_EMOTION, emotion = new CMD_EMOTION_CS { iMotionID = 4 } };
        var order = new CSMessage { iCmd = GAMECMD.CMD_FIGHT_COMMAND, csFightCommand = new CMD_FIGHT_COMMAND_CS { iCommandId = 2 } };
        Pass(2.1f);
        Ask(emotion);
        Ask(order);
        Ask(order);
        Ask(emotion);
        Assert.Single(Heard, message => message.iCmd == GAMECMD.CMD_EMOTION && message.scEmotion!.iMotionID == 4);
        Assert.Equal(2, Heard.Count(message => message.iCmd == GAMECMD.CMD_FIGHT_COMMAND && message.scFightCommand!.iCommandId == 2));

        Pass(2.1f);
        Ask(emotion);
        Assert.Equal(2, Heard.Count(message => message.iCmd == GAMECMD.CMD_EMOTION));
    }

    [Fact]
    public void A_card_is_refused_where_nobody_plays_cards()
    {
        Ask(new CSMessage { iCmd = GAMECMD.CMD_USE_COMMANDER_TANK, csUseCommanderTank = new() { tankCommander = new() { iTankID = 3 }, iIndex = 2 } });
        var reply = Heard.Last(message => message.scUseCommanderTank is not null).scUseCommanderTank!;
        Assert.Equal((1, 2, 3, 0), (reply.iResult, reply.iIndex, reply.tankCommander?.iTankID, reply.lstReadyTank.Count));
    }

    [Fact]
    public void Requests_without_a_body_and_from_strangers_change_nothing()
    {
        Heard.Clear();
        foreach (var command in Enum.GetValues<GAMECMD>()
            .Except([GAMECMD.CMD_PING, GAMECMD.CMD_ENABLE_LIVE, GAMECMD.CMD_REQUEST_MIC, GAMECMD.CMD_RESUME_PLAYCONTROL]))
        {
            Ask(new CSMessage { iCmd = command });
            Game.onMessage(new Core.Net.OrvMessage { strAccount = "STRANGER", pMsgDataBuff = new CSMessage { iCmd = command } });
        }

        Assert.Empty(Heard);
        Assert.Empty(Faults);
    }

    private static byte[] Moves(params (float Time, Vector3 Place, int Heading)[] samples)
    {
        var record = new MemoryStream();
        using var writer = new BinaryWriter(record);
        writer.Write((int)GAMECMD.CMD_MOVE);
        writer.Write(samples.Length);
        foreach (var (time, place, heading) in samples)
        {
            writer.Write(time);
            writer.Write((int)(place.X * 100));
            writer.Write((int)(place.Z * 100));
            writer.Write(heading);
            writer.Write(true);
            writer.Write(false);
            writer.Write(heading);
        }

        return record.ToArray();
    }
}
