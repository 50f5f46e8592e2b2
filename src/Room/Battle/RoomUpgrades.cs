using Pimm.Room.Framework;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>
/// Where each player has one hero, he makes it better while it fights: every now and then he takes one of three upgrades. If he doesn't, the
/// hero takes one before the next offer, so nobody is weaker for only watching.
/// </summary>
internal sealed class RoomUpgrades(TankGame game)
{
    /// <summary>Seconds from one offer to the next.</summary>
    private const int Pause = 20;

    private const int Most = 6;

    /// <summary>The battle has begun, or begins anew. Where one hit ends a tank, nothing makes it better.</summary>
    public void Begin()
    {
        if (game.Kind is { BringsLineUp: false } && !game.m_bGuide && !game.Players.IsFragile)
        {
            game.Timers.Every(1, Tick);
        }
    }

    /// <summary>Another hero goes on for a player.</summary>
    public static void PassOn(IEntity old, IEntity tank)
    {
        if (Of(old) is { } before)
        {
            Of(tank)?.TakeOver(before);
        }
    }

    /// <summary>Null for a player whose tank isn't in the tables.</summary>
    private static MiscSystem? Of(IEntity player) =>
        player.getProperty(PROP_ENTITY_ACTOR_CREATEFINISH, 0) == 1 ? player.querySubsystem(ComponentIdDef.IID_IMiscSystem) as MiscSystem : null;

    private void Tick()
    {
        var due = 1 + (Global.TimeNowS() - game.m_gameBeginTime) / Pause;
        foreach (var player in game.LivingPlayers)
        {
            if (Of(player) is { } upgrades && !game.Loading.m_waitLoadList.ContainsKey(player.getHandle()))
            {
                if (upgrades.Offer.Count > 0 && (player.getProperty(PROP_ENTITY_LOCAL_ROBOT, 0) == 1 || upgrades.Offers < due))
                {
                    upgrades.chooseAddPropUpgrade(upgrades.getRobotPropUpgradeId());
                }

                upgrades.addPropUpgrade(Math.Min(due, Most));
            }
        }
    }
}
