using Pimm.Core;
using Pimm.Engine.Drawing;
using Pimm.Game.Actors;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Effects;

/// <summary>Shows buffs on tanks: a flash when one begins, something that lasts as long as it does, and its end.</summary>
public static class BuffShow
{
    /// <summary>With this one the line-ups march in.</summary>
    public const int BattleStartBuffID = 20;

    /// <summary>Fruit that was picked up.</summary>
    private const int Loot = 30;

    /// <summary>Against a level's enemies it would only hide them.</summary>
    private const string Dazed = "BuffStop";

    private const float MarchWay = 4, MarchSeconds = 2;

    /// <summary>What a tank gives back when it dies.</summary>
    private const string EffectTag = "Effect";

    private static readonly Static<Dictionary<int, Dictionary<int, BuffEffectCtx>>> mRoleBuffInfoDic = new(() => []);

    private static enPVEType? LevelKind => PVEFactory.GetInstance().PvELevelItem(CurrentGame.Now.mPVELevelID)?.Kind;

    extension(BuffFactory)
    {
        /// <summary>Forgets everything. What is shown goes with its battle.</summary>
        public static void Clear() => mRoleBuffInfoDic.Value.Clear();

        public static bool bIsAddBuff(int iBuffID, int iHandleID) => Find(iBuffID, iHandleID) is not null;

        /// <summary>Shows a buff. One that is there already stays as it is.</summary>
        public static void AddBuff(BuffEffectCtx ctc)
        {
            if (!mRoleBuffInfoDic.Value.TryGetValue(ctc.iHandleID, out var buffs))
            {
                mRoleBuffInfoDic.Value[ctc.iHandleID] = buffs = [];
            }

            if (!buffs.TryAdd(ctc.iBuffID, ctc))
            {
                Log.Error($"HANDLEID|{ctc.iHandleID}|BUFFID|{ctc.iBuffID}");
                return;
            }

            var actor = TankActorManager.GetPlayer(ctc.iHandleID);
            if (BuffFactory.GetInstance().GetBuffItem(ctc.iBuffID) is { } row && !IsCommander(actor))
            {
                PlayOnce(row.mStartEffect, ctc.mainObj);
                ctc.effectObj = IsSeen(row.mEffectShow, actor) ? Show(row, ctc.mainObj, actor) : null;
                if (row.mBuffSound.Length > 0)
                {
                    BattleSounds.Play(row.mBuffSound, ctc.mainObj);
                }
            }

            if (actor is not null)
            {
                BuffWords.Apply(ctc.iBuffID, actor, bAdd: true);
                if (ctc.iBuffID == BattleStartBuffID)
                {
                    MarchIn(actor);
                }
            }
        }

        /// <summary>It has begun anew, or lies on the tank once more.</summary>
        public static void UpdateBuff(BuffEffectCtx ctc)
        {
            if (!mRoleBuffInfoDic.Value.TryGetValue(ctc.iHandleID, out var buffs))
            {
                return;
            }

            if (buffs.TryGetValue(ctc.iBuffID, out var shown))
            {
                ctc.effectObj = shown.effectObj;
                buffs[ctc.iBuffID] = ctc;
            }

            if (!IsCommander(TankActorManager.GetPlayer(ctc.iHandleID)))
            {
                PlayOnce(BuffFactory.GetInstance().GetBuffItem(ctc.iBuffID)?.mStartEffect, ctc.mainObj);
            }
        }

        public static void RemoveBuff(int iBuffID, int iHandleID)
        {
            if (!mRoleBuffInfoDic.Value.TryGetValue(iHandleID, out var buffs))
            {
                return;
            }

            if (buffs.Remove(iBuffID, out var shown))
            {
                ZqObjectPoolManager.GetInstance().Release(shown.effectObj);
                PlayOnce(BuffFactory.GetInstance().GetBuffItem(iBuffID)?.mEndEffect, shown.mainObj);
            }

            if (TankActorManager.GetPlayer(iHandleID) is { } actor)
            {
                BuffWords.Apply(iBuffID, actor, bAdd: false);
                if (iBuffID == BattleStartBuffID)
                {
                    actor.GetCustomCharacterController().StopBattleStartAnimation();
                }
            }
        }

        /// <summary>Does its first lasting effect name this word?</summary>
        public static bool IsContainsNormalEffectInBuff(string strEffect, int iBuffId) =>
            BuffFactory.GetInstance().GetBuffItem(iBuffId)?.mNormalEffect1.Split('#').Contains(strEffect) == true;

        /// <summary>The fruit that the player's side carries, and that of all others.</summary>
        public static int[] GetLootScores()
        {
            var (scores, player) = (new int[2], TankActorManager.GetLocalPlayer());
            foreach (var actor in TankActorManager.GetAllTank())
            {
                var side = player?.IsFriend(actor, actor.GetRoomSide()) == true ? 0 : 1;
                scores[side] += actor.GetPlayerBuffList()?.Where(static buff => buff.iBuffID == Loot).Sum(static buff => buff.iOverlap) ?? 0;
            }

            return scores;
        }
    }

    private static BuffEffectCtx? Find(int iBuffID, int iHandleID) =>
        mRoleBuffInfoDic.Value.GetValueOrDefault(iHandleID)?.GetValueOrDefault(iBuffID);

    private static bool IsFriend(TankActor actor) => TankActorManager.GetLocalPlayer() is not { } player || player.IsFriend(actor, actor.GetRoomSide());

    /// <summary>Whoever commands heroes gets buffs too, but isn't to be seen on the field.</summary>
    private static bool IsCommander(TankActor? actor) =>
        actor is { mNPC: false } && CurrentGame.Now.Kind is { BringsLineUp: true };

    private static bool IsSeen(string effect, TankActor? actor) =>
        effect.Length > 0 && (effect != Dazed || actor is null || IsFriend(actor) || LevelKind is not (enPVEType.emPVETeamBoss or enPVEType.emPVEExoticBoss));

    /// <summary>A pause for a big skill doesn't stop it: it may belong to that skill.</summary>
    private static void PlayOnce(string? strEffect, SceneObject? tank)
    {
        if (!tank.Exists() || !tank.IsShown || ActionRun.Take(strEffect) is not { } effect)
        {
            return;
        }

        effect.Object.SetParent(tank, keepWorld: false);
        effect.Object.LocalScale = Vector3.One;
        effect.Object.JumpTo(tank.Position, Quaternion.Identity);
        if (effect.Object.Has<Particles>(out _))
        {
            effect.Object.Ensure<RealTimeParticle>();
        }

        effect.DelayRelease(EffectLength.Of(effect));
    }

    private static SceneObject? Show(Rows.BuffItem row, SceneObject? tank, TankActor? actor)
    {
        if (!tank.Exists() || ActionRun.Take(row.mEffectShow) is not { } effect)
        {
            return null;
        }

        var (parent, place) = actor is null ? (tank, tank) : (BuffPlace)row.mEffectShowPos switch
        {
            BuffPlace.Bottom or BuffPlace.BottomToo => (tank, actor.TankActorCenterTra("BOTTOM")),
            BuffPlace.Gun when actor.mGunTransform.IfExists() is { } gun => (gun, gun),
            BuffPlace.Muzzle when actor.TankActorCenterTra("CUSTOM") is var muzzle => (muzzle, muzzle),
            BuffPlace.Top => (tank, actor.TankActorCenterTra("TOP")),
            BuffPlace.Center => (tank, actor.TankActorCenterTra("CENTER")),
            _ => (tank, tank),
        };
        effect.Object.SetParent(parent, keepWorld: false);
        (effect.Object.LocalRotation, effect.Object.Tag) = (Quaternion.Identity, EffectTag);
        effect.Object.JumpTo(place.Position);
        return effect.Object;
    }

    /// <summary>It comes from behind its own side to its place. Enemies of levels stand there already.</summary>
    private static void MarchIn(TankActor actor)
    {
        if (TankActorManager.GetLocalPlayer() is null || (!IsFriend(actor) && LevelKind == enPVEType.emPVETeamBoss))
        {
            return;
        }

        var goal = actor.Object.Position;
        actor.Object.JumpTo(goal + new Vector3(0, 0, actor.GetRoomSide() == RoomSide.enRoomSide_Blue ? MarchWay : -MarchWay));
        actor.GetCustomCharacterController().PlayBattleStartAnimation(goal, MarchSeconds);
    }

    /// <summary>Where a lasting effect hangs, as rows have it.</summary>
    private enum BuffPlace
    {
        Bottom = 1,
        Gun = 2,
        BottomToo = 3,
        Muzzle = 4,
        Top = 5,
        Center = 6,
    }
}
