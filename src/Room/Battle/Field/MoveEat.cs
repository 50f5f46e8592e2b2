using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle.Field;

/// <summary>The game in which large tanks eat small ones: whoever touches a smaller one takes a part of it, or all.</summary>
internal sealed class MoveEat(TankGame game)
{
    /// <summary>The buff whose count is what a tank has in store.</summary>
    private const int Stock = 28;

    private const int MillisecondsToChew = 800;

    private const int FirstStock = 4;

    /// <summary>Ten-thousandths of its hit points that a tank has more than elsewhere, or most would be shot before anybody could eat them.</summary>
    private const int Toughness = 10000;

    /// <summary>What a berry adds to the radius.</summary>
    private const float Growth = 0.05f;

    private readonly List<Collider> _touched = [];

    public bool IsOn => game.m_iGameRule == (int)RoomGameRule.enRoomGameRule_MoveEat;

    /// <summary>Tanks push each other apart only when neither can eat the other.</summary>
    public bool PushesAside(Collider own, Collider other) =>
        other.Object.Layer != Layers.ColPlayer
        || MathF.Abs(game.getShapeRadius(own.Object) - game.getShapeRadius(other.Object)) < TankGame.EPSILON;

    /// <summary>Gives a new tank enough that nobody swallows it at the first touch.</summary>
    public void Prepare(IEntity tank)
    {
        if (IsOn)
        {
            tank.Buffs?.addBuff(Stock, tank.getHandle(), FastPropset2.Empty, FirstStock);
            tank.changeProperty(PROP_ENTITY_MAXHPADDP, Toughness);
        }
    }

    /// <summary>A berry makes a tank larger, and is one more in its store.</summary>
    public void Feed(IEntity tank)
    {
        game.Bodies.changePlayerShape(tank.getHandle(), Growth);
        tank.AddBuff(Stock);
        game.broadcastMsg(SizeOf(tank, eaten: 1));
    }

    /// <summary>Tells a player who has come back how large all have become.</summary>
    public void TellSizes(IEntity player)
    {
        foreach (var tank in IsOn ? game.LivingPlayers : [])
        {
            player.sendMessage(SizeOf(tank, eaten: 0));
        }
    }

    /// <summary>Lets a tank that has moved eat those it has come upon, and them it.</summary>
    public void EatAround(IEntity entity)
    {
        if (!IsOn || entity.Body() is not { } body || body.Get<Collider>() is not { } own)
        {
            return;
        }

        RoomQueries.OverlapAnyMultiple(own, body.Position, Layers.Mask(Layers.ColPlayer), _touched);
        foreach (var collider in _touched)
        {
            if (RoomQueries.EntityOf(collider) is { } other && other != entity && IsPlayer(other) && IsPlayer(entity) && !performMoveEat(entity, other))
            {
                performMoveEat(other, entity);
            }
        }
    }

    /// <summary>The bite of one tank on another. False when it can't, or not yet.</summary>
    public bool performMoveEat(IEntity pEntitySrc, IEntity pEntityDst)
    {
        var now = game.getMillonSecond();
        if (now - pEntitySrc.getInt64Property(PROP_ENTITY_LAST_MOVEEAT) < MillisecondsToChew || !pEntitySrc.HasBody() || !pEntityDst.HasBody())
        {
            return false;
        }

        var (big, small) = (game.getShapeRadius(pEntitySrc.Body()), game.getShapeRadius(pEntityDst.Body()));
        var overlap = big + small - Vector3.Distance(pEntitySrc.BodyPosition(), pEntityDst.BodyPosition());
        if (big <= small || overlap <= TankGame.EPSILON)
        {
            return false;
        }

        pEntitySrc.setInt64Property(PROP_ENTITY_LAST_MOVEEAT, now);
        pEntityDst.setInt64Property(PROP_ENTITY_LAST_MOVEEAT, now);
        var store = pEntityDst.Buffs?.getBuffFromBaseID(Stock)?.getOverlapCount() ?? 0;
        var count = (int)MathF.Ceiling((overlap / small + 0.2f) * store);
        var bite = new CMD_MOVEEAT_OVERLAP_SC
        {
            entityHandleBig = Global.HEntityToInt(pEntitySrc.getHandle()),
            entityHandleSmall = Global.HEntityToInt(pEntityDst.getHandle()),
        };
        if (store > 0 && store > count)
        {
            var growth = overlap / 5;
            game.Bodies.changePlayerShape(pEntitySrc.getHandle(), growth);
            game.Bodies.changePlayerShape(pEntityDst.getHandle(), -growth);
            count = count == 1 ? 2 : count;
            pEntityDst.Buffs?.decBuffOverlap(Stock, count);
            (bite.fRadiusBig, bite.fRadiusSmall) = (big + growth, small - growth);
        }
        else
        {
            count = store;
            Swallow(pEntitySrc, pEntityDst);
        }

        if (count > 0)
        {
            pEntitySrc.Buffs?.addBuff(Stock, pEntitySrc.getHandle(), FastPropset2.Empty, count);
        }

        (bite.iIncreaseCountBig, bite.iReduceCountSmall) = (count, count);
        game.broadcastMsg(new SCMessage { iCmd = GAMECMD.CMD_MOVEEAT_OVERLAP, scMoveeatOverlap = bite });
        return true;
    }

    private SCMessage SizeOf(IEntity tank, int eaten) => new()
    {
        iCmd = GAMECMD.CMD_MOVEEAT_OVERLAP,
        scMoveeatOverlap = new CMD_MOVEEAT_OVERLAP_SC
        {
            entityHandleBig = Global.HEntityToInt(tank.getHandle()), fRadiusBig = game.getShapeRadius(tank.Body()), iIncreaseCountBig = eaten,
        },
    };

    private static bool IsPlayer(IEntity entity) =>
        entity.getProperty(PROP_ENTITY_TYPE, 0) == (int)EntityType.enEntityType_Tank && entity.getProperty(PROP_ENTITY_HP, 0) > 0;

    private void Swallow(IEntity winner, IEntity eaten)
    {
        eaten.changeProperty(PROP_ENTITY_DEATHCOUNT, 1);
        game.Deaths.CountKill(eaten, winner);
        game.boradCastEntityDeath(eaten.getHandle(), winner.getHandle());
        game.finishGameForPlayer(eaten.getHandle());
        game.Players.TakeOut(eaten);
        RoomBodies.Park(eaten.Body()!);

        // Nobody has beaten him, so whatever he does by himself would go on: mines, for one.
        eaten.Buffs?.EndAll();
    }
}
