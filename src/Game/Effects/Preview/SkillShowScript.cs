using System.Globalization;
using Pimm.Core;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Heroes;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Effects;

/// <summary>A hero shows on a yard of its own what its skills look like in a battle. The player chooses among them.</summary>
public sealed class SkillShowScript : Component
{
    private const float Pause = 3.2f, SecondsOfBuff = 2, SecondsOfDash = 0.4f;

    /// <summary>No tank of a battle has such a number.</summary>
    private const int Hero = -1;

    /// <summary>Far from everything else that the hall shows.</summary>
    private static readonly Vector3 Yard = new(0, 0, 1000);

    private static readonly Vector3 HeroPlace = Yard + new Vector3(0, 0, 3.6f), Aim = Yard + new Vector3(0, 0, -2.4f);

    /// <summary>For skills that only reach those around the hero.</summary>
    private static readonly Vector3 AmongFoes = Aim + new Vector3(0, 0, 2);

    // In the table of skills.
    private const string Foes = "PK关系#2", Self = "自身", Around = "周围区域", AddBuff = "添加状态", CallHelpers = "创建限量NPC", Dash = "目标方向直线位移";

    /// <summary>Where those stand whom a skill calls.</summary>
    private static readonly Vector3[] HelperPlaces = [Yard + new Vector3(1.3f, 0, 1.9f), Yard + new Vector3(-1.3f, 0, 1.9f)];

    /// <summary>Who stands there besides the hero: a friend to be helped, and those who get it all.</summary>
    private static readonly (int Tank, Vector3 Place, RoomSide Side)[] Others =
    [
        (11, new(1.9f, 0, 4.4f), RoomSide.enRoomSide_Blue),
        (13, new(0, 0, -2.4f), RoomSide.enRoomSide_Red),
        (1, new(1.9f, 0, -3.3f), RoomSide.enRoomSide_Red),
        (1, new(-1.9f, 0, -3.3f), RoomSide.enRoomSide_Red),
    ];

    /// <summary>The ground with its camera.</summary>
    public Template? mYard;

    public RoleSkillScript? mSkill;
    public Label? mLabelHeroName;
    public Label? mLabelSkillName;
    public Label? mLabelSkillDes;

    private readonly List<TankActor> _actors = [];
    private readonly List<(TankActor Actor, int Buff)> _buffs = [];
    private SceneObject? _yard;
    private SkillEffect? _show;

    /// <param name="skill">Where it begins.</param>
    public void Open(int hero, int skill)
    {
        Clear();
        if (TankFactory.GetInstance().GetTankItem(hero) is not { } row)
        {
            return;
        }

        _yard = new SceneObject("SceneRoot");
        mYard?.Create(_yard).JumpTo(Yard);
        mLabelHeroName.IfExists()?.Text = LocManager.GetInstance().GetText(row.mNameLocID);
        Put(hero, HeroPlace, RoomSide.enRoomSide_Blue);
        if (_actors is not [var actor])
        {
            // The tables name no picture of it, and the log has said so.
            return;
        }

        Run(Gather());
        _show = actor.Object.Add<SkillEffect>();
        (_show.mTankID, _show.mTankHandleID, _show.mTankObj, _show.mEndPos) = (hero, Hero, actor.Object, Aim);

        mSkill.IfExists()?.SetDisplay(new TankItemInfo { mTankID = hero }, isNewRoleShow: true);
        foreach (var item in mSkill.IfExists()?.mRoleSkillItems ?? [])
        {
            item.Object.Active &= SkillActions.Of(item.mSkillId).Count > 0;
            item.Clicked = chosen => Choose(chosen.mSkillId);
        }

        Choose(skill);
    }

    public void OnBackClick() => SkillShowSgl.PopHidden();

    /// <summary>Heroes are as large, and are heard alike, as in a line-up.</summary>
    protected override void SwitchedOn() => CurrentGame.Now.ShownKind = BattleKinds.Of(RoomGameRule.enRoomGameRule_Commander);

    protected override void SwitchedOff() => CurrentGame.Now.ShownKind = null;

    protected override void Destroyed() => Clear();

    /// <summary>One tank in each frame, or the first picture would have to wait for them.</summary>
    private IEnumerator<Wait> Gather()
    {
        foreach (var (tank, place, side) in Others)
        {
            yield return Wait.Frame;
            Put(tank, Yard + place, side);
        }
    }

    private void Clear()
    {
        StopRoutines();
        if (_yard.Exists())
        {
            EndHit();
            _actors.ForEach(static actor => TankActorManager.RemovePlayer(actor.mEntityHandle));
            _actors.Clear();
            _yard.DestroyNow();
        }
    }

    private void Put(int tank, Vector3 place, RoomSide side)
    {
        var yaw = side == RoomSide.enRoomSide_Blue ? MathF.PI / 2 : -MathF.PI / 2;
        if (TankActorManager.CreateNPC(new SceneNpcBase
        {
            iBaseID = tank,
            iHandle = Hero - _actors.Count,
            pos = new PBVector3 { x = place.X, y = place.Y, z = place.Z },
            rotation = yaw,
            shootRotation = float.RadiansToDegrees(yaw),
            iMaxHP = 100,
            iHP = 100,
            iSide = side,
        }) is { } actor)
        {
            _actors.Add(actor);
        }
    }

    private void Choose(int skill)
    {
        if (SkillFactory.GetInstance().GetSkillItem(skill) is not { } row || !_show.Exists())
        {
            return;
        }

        _show.mSkillID = skill;

        // The row holds the first step of each skill, and this may be a later one.
        mSkill.IfExists()?.mRoleSkillItems.ForEach(item =>
            item.mChosenObj.IfExists()?.Active = SkillFactory.GetInstance().GetSkillItem(item.mSkillId)?.mSkillNameLoc == row.mSkillNameLoc);
        mLabelSkillName.IfExists()?.Text = LocManager.GetInstance().GetText(row.mSkillNameLoc);
        mLabelSkillDes.IfExists()?.Text = SkillInfoDetailScript.Fill(row.mSkillDesLoc, row);
        Cancel(Use);
        Every(0.4f, Pause, Use);
    }

    private void Use()
    {
        if (!_show.Exists() || SkillFactory.GetInstance().GetSkillItem(_show.mSkillID) is not { } row)
        {
            return;
        }

        var hero = _actors[0];
        var isAmongFoes = row.mFilterTarget1 == Foes && row.mSelectTarget.StartsWith(Around, StringComparison.Ordinal);
        hero.Object.JumpTo(isAmongFoes ? AmongFoes : HeroPlace);
        hero.SetGunRotaionR(Numbers.Turn(Vector3.UnitX, Aim - HeroPlace));
        BattleSounds.Play(row.mSkillSound, hero.Object, matters: true);
        _show.SetDisplay();
        hero.DoTankSkillAnim(row.mID);
        if (row.mSkillEffect2.StartsWith(Dash, StringComparison.Ordinal))
        {
            var way = hero.Object.Ensure<TweenPosition>();
            (way.From, way.To, way.Duration, way.World, way.GameTime) = (HeroPlace, AmongFoes, SecondsOfDash, true, true);
            way.Restart();
        }

        Cancel(Hit);
        After(SecondsToHit(row.mID), Hit);
    }

    private static float SecondsToHit(int skill) => SkillDrive.Of(skill) switch
    {
        { Kind: DriveKind.Delayed, Value: var seconds } => seconds,
        { Kind: DriveKind.Flying, Value: > 0 and var speed } => Vector3.Distance(HeroPlace, Aim) / speed,
        _ => 0.2f,
    };

    /// <summary>Shows on the others what the skill does to them, as the room of a battle would say it.</summary>
    private void Hit()
    {
        EndHit();
        if (SkillFactory.GetInstance().GetSkillItem(_show.IfExists()?.mSkillID ?? 0) is not { } row)
        {
            return;
        }

        var isForFoes = row.mFilterTarget1 == Foes;
        var effects = new[] { row.mSkillEffect1, row.mSkillEffect2, row.mSkillEffect3, row.mSkillEffect4 }.Select(static effect => effect.Split('#')).ToList();
        var buffs = effects.FindAll(static effect => effect[0] == AddBuff).ConvertAll(static effect => Cells.Int(effect.ElementAtOrDefault(1)));
        foreach (var actor in row.mSelectTarget == Self
            ? _actors[..1]
            : _actors.FindAll(actor => isForFoes == (actor.GetRoomSide() == RoomSide.enRoomSide_Red)))
        {
            if (isForFoes)
            {
                actor.PlayHitAnimation();
            }

            buffs.ForEach(buff => actor.AddBuffEffect(new BuffInfo { iBuffID = buff, iLeftTime = (int)SecondsOfBuff }));
            _buffs.AddRange(buffs.Select(buff => (actor, buff)));
        }

        foreach (var call in effects.FindAll(static effect => effect is [CallHelpers, _, _, _, ..]))
        {
            Array.ForEach(HelperPlaces[..Math.Clamp(Cells.Int(call[3]), 1, HelperPlaces.Length)], place =>
                Put(Cells.Int(call[1]), place, RoomSide.enRoomSide_Blue));
        }

        After(SecondsOfBuff, EndHit);
    }

    private void EndHit()
    {
        Cancel(EndHit);
        _buffs.ForEach(static shown => shown.Actor.RemoveBuffEffect(shown.Buff));
        _buffs.Clear();
        foreach (var helper in _actors.Skip(1 + Others.Length).ToList())
        {
            TankActorManager.RemovePlayer(helper.mEntityHandle);
            helper.Object.Destroy();
            _actors.Remove(helper);
        }
    }
}

[Screen("SkillShow", enFuncName.enFuncName_SkillShow, hidesBottom: true)]
public sealed class SkillShowSgl : ScreenSgl<SkillShowSgl, SkillShowScript>
{
    /// <summary>"skill#1-1020" has hero 1 show skill 1020. Such a link can stand in what others write.</summary>
    [Link("skill")]
    public static void Open(string id, SceneObject? anchor)
    {
        if (!CurrentGame.Now.mIsFight && id.Split('-') is [var hero, var skill]
            && int.TryParse(hero, CultureInfo.InvariantCulture, out var tank) && int.TryParse(skill, CultureInfo.InvariantCulture, out var shown)
            && TankFactory.GetInstance().GetTankItem(tank) is { mIsHero: 1 })
        {
            GetInstance().Show()?.Open(tank, shown);
        }
    }
}
