using Pimm.Core.Events;
using Pimm.Game.Actors;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>Hears who is beaten in a battle and who takes a post, counts the streaks, and has one notice shown after the other.</summary>
public sealed class KillNotices : Component
{
    /// <summary>Older news would tell of what nobody remembers.</summary>
    private const int MostWaiting = 3;

    /// <summary>How many in a row make a streak that others end.</summary>
    private const int Streak = 3;

    public UIKill? mKill;

    private readonly Queue<DeathTips> _waiting = [];
    private readonly Dictionary<int, int> _streaks = [];
    private bool _hasBlood;
    private bool _isTelling;

    protected override void Created() => this.Listen(OnRecvPackage);

    private void OnRecvPackage(SCMessage msg)
    {
        switch (msg.iCmd)
        {
            case GAMECMD.CMD_DEATH when msg.scDeath is { } death:
                Tell(death.killerHandle, death.entityHandle, death.iContinueKill);
                break;

            case GAMECMD.CMD_NPC_DISAPPEAR when msg.scNpcDisAppear is { entityKiller: not 0 } gone:
                foreach (var handle in gone.szNpcDelList)
                {
                    Tell(gone.entityKiller, handle);
                }

                break;

            case GAMECMD.CMD_FINISH_HOLD when msg.scFinishHold is { } taken:
                Add(new DeathTips
                {
                    mDeath = false, mHandleID = taken.entityHandle, mFortressID = taken.iFortressID, Actor = Fighter.Find(taken.entityHandle),
                });
                break;

            case GAMECMD.CMD_FINISH_GAME or GAMECMD.CMD_GAME_FINISH:
                _waiting.Clear();
                break;
        }
    }

    /// <param name="streak">What the room counts; line-ups are counted here.</param>
    private void Tell(int killer, int victim, int streak = 0)
    {
        // A fall by one's own hand ends it, too.
        _streaks.Remove(victim, out var ended);
        if (killer == victim || Fighter.Find(killer) is not { } actor || TankActorManager.GetPlayer(victim) is not { } beaten || !IsHero(beaten))
        {
            return;
        }

        var count = _streaks[killer] = streak > 0 ? streak : _streaks.GetValueOrDefault(killer) + 1;
        var flag = !_hasBlood && !WasBloodBefore() ? Type_KillFlag.Type_KillFlag_FirstBlood
            : IsLast(beaten) ? Type_KillFlag.Type_KillFlag_Ace
            : ended >= Streak ? Type_KillFlag.Type_KillFlag_ShutDown
            : Type_KillFlag.Type_KillFlag_None;
        _hasBlood = true;
        Add(new DeathTips
        {
            mKillerID = killer, mBeKillerID = victim, mKillCount = count, mKillFlag = flag, Actor = actor, Victim = Fighter.Of(beaten),
        });
    }

    private void Add(DeathTips notice)
    {
        if (_waiting.Count < MostWaiting)
        {
            _waiting.Enqueue(notice);
        }

        TellNext();
    }

    /// <summary>Whoever comes back into a battle has missed some.</summary>
    private static bool WasBloodBefore() => TankActorManager.GetFallen().Count > 0
        || TankActorManager.GetAllTank().Exists(static tank => (tank.mLocalPlayerBase?.killCount ?? tank.mOtherPlayer?.killCount) > 0);

    /// <summary>Towers, walls and what grows on the field make no news.</summary>
    private static bool IsHero(TankActor actor) =>
        !actor.mNPC || (enNPCType)actor.mNPCType is enNPCType.emNPCTypeNone or enNPCType.emNPCTypeBoss;

    private static bool IsLast(TankActor beaten)
    {
        foreach (var other in TankActorManager.GetAllTank())
        {
            if (other != beaten && other.mNPC == beaten.mNPC && other.GetRoomSide() == beaten.GetRoomSide() && other.GetHp() > 0 && IsHero(other))
            {
                return false;
            }
        }

        return true;
    }

    private void TellNext()
    {
        if (!_isTelling && mKill.Exists() && _waiting.TryDequeue(out var next))
        {
            _isTelling = true;
            mKill.SetDisplay(next, () =>
            {
                _isTelling = false;
                TellNext();
            });
        }
    }
}
