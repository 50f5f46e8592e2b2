using Pimm.Room.Battle;
using Pimm.Room.Framework;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Tests.Battle;

/// <summary>A test with tanks that only do what it says, on the open sand of the beach: around x 8, z 12 there is nothing from x 6 to 10.</summary>
public abstract class FieldTest : BattleTest
{
    /// <summary>Where nothing is in the way for a few tiles.</summary>
    protected static readonly Vector3 Open = new(6, 0, 8);

    private protected TankGame Room { get; private set; } = null!;

    /// <summary>Puts tanks on the field, all of them with clients that hear everything.</summary>
    private protected IEntity[] Place(RoomGameRule rule, params Vector3[] places)
    {
        OpenField();
        Assert.True(Global.InitGameServer(seed: 1, new RoomClock(0)));
        GamePlayerRecord[] players = [.. places.Select((_, i) => new GamePlayerRecord
        {
            strUUID = $"P{i}",
            strRs = "local",
            conid = 1,
            iVersion = 1,
            strSegmengInfo = new AccountSegment { iPlayerLevel = 30 },
            useTank = new GameTankData { iTankID = 1, iLevel = 1, iHealthLv = 1, iCommonAttackLv = 1, iSuperSkillLv = 1, iBulletCount = 100 },
        })];
        var context = new GameRuleContext { iRuleID = (int)rule, iMapID = 6 };
        Room = (TankGame)Global.getComponent<IGameFactory>(ComponentConstDef.COMPNAME_GameFactory)!
            .createRoomGame(players, context, new Dictionary<string, string>())!;
        var tanks = Room.Players.m_playerList.Values.Select(handle => handle.getHandle()!).ToArray();
        foreach (var (tank, place) in tanks.Zip(places))
        {
            Room.processLoadFinish(tank.getHandle());
            tank.setProperty(PROP_ENTITY_INVINCIBLE, 0);
            tank.setProperty(PROP_ENTITY_MAXHP, 1000);
            tank.setProperty(PROP_ENTITY_HP, 1000);
            tank.Body()!.JumpTo(place, Quaternion.Identity);
        }

        Heard.Clear();
        return tanks;
    }

    /// <summary>Lets the room's clock go on without its tick.</summary>
    private protected static void Wait(float seconds)
    {
        for (var step = 0; step < seconds * 1000 / RoomClock.StepLength; step++)
        {
            Global.Clock.Step();
        }
    }
}
