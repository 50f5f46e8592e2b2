using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Room.Battle;
using Pimm.Room.Framework;
using Pimm.Room.Team;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Tests.Battle;

public class CardTests : BattleTest
{
    [Theory]
    [InlineData("ABCDEF", "AECDFB")]
    [InlineData("ABCD", "ABCDB")]
    public void A_played_card_goes_behind_all_others(string cards, string expected)
    {
        OpenField();
        Assert.True(Global.InitGameServer(1, new RoomClock(0)));
        var hand = new stCommanderObj { m_lstCommmanderTank = [.. cards.Select(card => new TankInfoCommander { iTankID = card })] };
        hand.Play(1);
        Assert.Equal(expected, string.Concat(hand.m_lstCommmanderTank.Select(card => (char)card.iTankID)));
    }

    [Theory]
    [InlineData(1, 3, 18, true)]
    [InlineData(1, 3, 13, true)]
    [InlineData(1, 3, 12, false)]
    [InlineData(1, 3, 6, false)]
    [InlineData(0, 3, 6, true)]
    [InlineData(0, 3, 11, true)]
    [InlineData(0, 3, 12, false)]
    [InlineData(0, 0, 6, false)]
    [InlineData(0, -40, 6, false)]
    public void Cards_go_where_ones_own_side_is(int side, float x, float z, bool isAllowed)
    {
        StartWithCards(1, 3, 26, 27, 28, 81, 82, 84);
        Assert.Equal(isAllowed, Game.CardField.MayGo(side, new Vector3(x, 0, z)));
    }

    [Fact]
    public void The_room_refuses_what_a_player_may_not_play()
    {
        StartWithCards(hasPlayer: true, 1, 3, 26, 27, 28, 81, 82, 84);
        var player = Game.getPlayerEntityBySide(1)!;
        var hand = Game.Cards.m_mapCommander[player.getHandle()];
        var units = hand.Hand.First(card => card.iTankID < 80).iTankID;
        var cost = hand.m_mapTankProp[units].m_iEnergy;

        player.setProperty(PROP_ENTITY_ENERGY, 10);
        Assert.Equal((1, 10), Ask(hand.m_lstCommmanderTank[4].iTankID, 3, 18));
        Assert.Equal((1, 10), Ask(5, 3, 18));
        Assert.Equal((1, 10), Ask(units, 3, 6));
        Assert.Equal((1, 10), Ask(units, float.NaN, 18));
        player.setProperty(PROP_ENTITY_ENERGY, cost - 1);
        Assert.Equal((1, cost - 1), Ask(units, 3, 18));
        player.setProperty(PROP_ENTITY_ENERGY, cost);
        Assert.Equal((0, 0), Ask(units, 3, 18));
        Assert.Single(Heroes(1));

        (int, int) Ask(int card, float x, float z)
        {
            Heard.Clear();
            var use = new CMD_USE_COMMANDER_TANK_CS { tankCommander = new() { iTankID = card }, tankPos = new() { x = x, z = z } };
            Game.onMessage(
                new OrvMessage { strAccount = TrialBattle.Blue, pMsgDataBuff = new() { iCmd = GAMECMD.CMD_USE_COMMANDER_TANK, csUseCommanderTank = use } });
            var reply = Heard.Single(message => message.scUseCommanderTank is not null).scUseCommanderTank!;
            return (reply.iResult, reply.iEnergy);
        }
    }

    [Fact]
    public void Heroes_may_follow_whoever_has_broken_through()
    {
        StartWithCards(hasPlayer: true, 1, 3, 26, 27, 28, 81, 82, 84);
        LetNobodyPlay();
        var leader = Global.getEntityFromHandle(Game.createNPC(1, 3, 18, 1, "", "", null))!;
        Assert.False(MayGo(3, 8));

        PutAt(leader, new Vector3(3, 0, 4));
        Fight(seconds: 1);
        Assert.Equal([true, true, false, false], new[] { MayGo(3, 11), MayGo(3, 8), MayGo(3, 7), MayGo(13, 8) });
        Assert.False(Game.CardField.MayGo(1, new Vector3(3, 0, 8), isHero: false));
        Assert.False(Game.CardField.MayGo(0, new Vector3(3, 0, 16)));

        bool MayGo(int x, int z) => Game.CardField.MayGo(1, new Vector3(x, 0, z));
    }

    [Fact]
    public void Cards_play_themselves_from_the_first_second_on()
    {
        StartWithCards(hasPlayer: true, 1, 3, 26, 27, 28, 81, 82, 84);
        Game.SetPlayerAutoFight(true);
        Fight(seconds: 20);
        var plays = Heard.Select(message => message.scUseCommanderTank).OfType<CMD_USE_COMMANDER_TANK_SC>().ToList();
        Assert.NotEmpty(plays);
        Assert.All(plays, play => Assert.Equal(0, play.iResult));
    }

    /// <summary>A card that flies has the deck deal anew, with the energy after the last card.</summary>
    [Fact]
    public void A_card_that_is_refused_does_not_fly()
    {
        StartWithCards(hasPlayer: true, 1, 3, 26, 27, 28);
        var flights = 0;
        GlobalEventManager.GetInstance().SubscribeEvent(GlobalEventDef.EVENT_BATTLE_ROBOT_PLAY_CARD, (_, _) => flights++);
        const int Nowhere = -5;
        Game.Ground.m_nRowBlue = Nowhere;
        Game.SetPlayerAutoFight(true);
        Fight(seconds: 20);
        Assert.Contains(Heard, message => message.scUseCommanderTank is { iResult: 1 });
        Assert.Equal(0, flights);
    }

    [Fact]
    public void Whoever_comes_back_in_overtime_is_told_what_is_left_of_it_and_the_first_star_ends_it()
    {
        StartWithCards(hasPlayer: true, 1, 3, 26, 27, 28, 81, 82, 84);
        LetNobodyPlay();
        Fight(seconds: 200);
        Assert.InRange(Game.getGameLeftTime(), 95, 105);
        Assert.True(Game.m_bOverTimeGame);

        ((TeamTankGame)Game).updateTeamScore(0, 1);
        Fight(seconds: 5);
        Assert.Equal((true, 0), (Game.m_bFinish, Winner));
    }

    [Fact]
    public void Robots_play_until_a_crystal_falls_or_somebody_has_more_stars()
    {
        StartWithCards(1, 3, 26, 27, 28, 81, 82, 84);
        Fight(seconds: 320);
        Assert.True(Game.m_bFinish);
        Assert.NotNull(Winner);
        Assert.Empty(Faults);
    }

    [Fact]
    public void Robots_end_a_late_battle_with_a_spell()
    {
        StartWithCards(hasPlayer: true, 1, 3, 81, 82);
        Fight(seconds: 5);
        var robot = Game.getPlayerEntityBySide(0)!;
        var mind = Game.Minds.m_tankAIMap[robot.getHandle()];
        robot.setProperty(PROP_ENTITY_ENERGY, 10);
        Global.getEntityFromHandle(Game.findEnemyCrystal(robot.getHandle()))!.setProperty(PROP_ENTITY_HP, 400);
        Assert.False(Ends());
        Game.m_gameBeginTime -= 240;
        Assert.True(Ends());
        Fight(seconds: 4);
        Assert.Equal((true, 0), (Game.m_bFinish, Winner));

        bool Ends() => mind.CheckUsableCommandCard() && mind.CheckMatchPoint();
    }

    /// <summary>Turrets that a hero has built are no towers, neither while they stand nor when they fall.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Every_tower_is_a_star(bool hasTurrets)
    {
        StartWithCards(hasPlayer: true, 1, 3, 26, 27, 28, 81, 82, 84);
        LetNobodyPlay();
        Fight(seconds: 5);
        if (hasTurrets)
        {
            var foundry = Global.getEntityFromHandle(Game.createNPC(25, 6, 6, 0, "", "", null))!;
            var order = new FastPropset2();
            order.setObject(EffectPropDef.PROP_EFFECT_ENTITY, foundry.getHandle());
            Game.createNPCEx(72, order, 0, "", "", null);
            Kill(Standing(0, 72)[0]);
            Assert.Equal(0, Stars(1));
        }

        foreach (var (tower, stars) in Standing(0, 71).Zip([1, 2]))
        {
            Kill(tower);
            Assert.Equal(stars, Stars(1));
            Fight(seconds: 5);
        }

        Kill(Standing(1, 71)[0]);
        Assert.Equal((1, 2, 1), (Stars(0), Stars(1), Winner));

        int Stars(int side) => ((TeamTankGame)Game).getTeamScore(side);

        IEntity[] Standing(int side, int id) =>
            [.. Game.LivingNpcs.Where(npc => npc.getProperty(PROP_ENTITY_BASEID, 0) == id && npc.getProperty(PROP_ENTITY_SIDE, -1) == side)];

        static void Kill(IEntity building)
        {
            building.setProperty(PROP_ENTITY_HP, 0);
            building.SetEvent(EntityEventDef.EVENT_ENTITY_DEATH, new EventArgs_Death());
        }
    }

    [Fact]
    public void Cards_of_the_hand_bring_heroes_for_energy()
    {
        Start([new(1), new(3)], [new(1)]);
        var player = Game.getPlayerEntityBySide(1)!;
        var hand = Game.Cards.m_mapCommander[player.getHandle()] = new stCommanderObj
        {
            m_lstCommmanderTank = [.. new[] { 1, 3, 13, 19, 26 }.Select(id => new TankInfoCommander { iTankID = id })],
            m_mapTankProp = { [13] = new stTankProp(4, false, 0), [26] = new stTankProp(1, false, 0) },
        };
        var heroes = Heroes(1).Count;

        player.setProperty(PROP_ENTITY_ENERGY, 3);
        Assert.False(Play(13));
        player.setProperty(PROP_ENTITY_ENERGY, 6);
        Assert.False(Play(26));
        Assert.True(Play(13));
        Assert.Equal((heroes + 1, 2), (Heroes(1).Count, player.getProperty(PROP_ENTITY_ENERGY, 0)));
        Assert.Equal(26, hand.m_lstCommmanderTank[2].iTankID);

        bool Play(int id) => Game.doNewCommander(new TankInfoCommander { iTankID = id }, 8, 18, hand, player.getHandle());
    }

    private void LetNobodyPlay() => Game.Minds.m_tankAIMap.Keys.ToList().ForEach(robot => Game.doRemoveAI(robot));
}
