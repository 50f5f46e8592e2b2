using System.Numerics;
using Pimm.Core;
using Pimm.Engine.Drawing;
using Pimm.Game.Actors;
using Pimm.Game.Config;
using Pimm.Game.Effects;
using Pimm.Shared.Tables;

namespace Pimm.Gallery;

/// <summary>
/// A hero who uses skills on dummies, as the messages of a battle would have it: "skills/Rusty". "skills/Others" has the skills
/// of nobody in particular, "skills/Lines" what links tanks with each other, and "skills/Buffs" shows all buffs at once.
/// </summary>
internal sealed class SkillStage : Component
{
    public const string Folder = "skills/";

    private const string Buffs = "Buffs", Others = "Others", Lines = "Lines";
    private const float Pause = 3.2f;

    private static readonly Vector3 Hero = new(0, 0, 3.4f), Aim = new(0, 0, -2.6f);
    private static readonly Vector3[] Dummies = [Aim, new(2.2f, 0, -3.6f), new(-2.4f, 0, -3.4f)];

    private TankActor? _hero;
    private int _skill;

    private static IEnumerable<TankItem> Heroes => GameRes.Tables.Rows<TankItem>().Values.Where(static tank => tank.mIsHero == 1);

    public static IEnumerable<string> Names => Heroes.Select(static hero => Folder + NameOf(hero)).Concat([Folder + Others, Folder + Lines, Folder + Buffs]);

    public static void Show(string name)
    {
        _ = new SceneObject("SceneRoot");
        var camera = new SceneObject("Camera") { LocalAngles = new Vector3(45, 90, 0), Position = new Vector3(-20, 20, 0) }.Add<Camera>();
        camera.OrthographicSize = 4.6f;
        ModelStage.AddLawn(24);
        CurrentGame.Now.mFightRule = RoomGameRule.enRoomGameRule_Commander;
        if (name == Buffs)
        {
            ShowBuffs();
            return;
        }

        var row = Heroes.FirstOrDefault(hero => NameOf(hero).Equals(name, StringComparison.OrdinalIgnoreCase)) ?? Heroes.First();
        var stage = camera.Object.Add<SkillStage>();
        stage._hero = Put(row.mID, 1, Hero, MathF.PI / 2, RoomSide.enRoomSide_Blue);
        foreach (var (i, place) in Dummies.Index())
        {
            Put(i == 0 ? 13 : 1, i + 2, place, -MathF.PI / 2, RoomSide.enRoomSide_Red);
        }

        if (name == Lines)
        {
            stage.ShowLines();
            return;
        }

        var skills = (name == Others ? OtherSkills() : SkillsOf(row)).Distinct().ToList();
        stage._skill = skills.Find(static skill => SkillFactory.GetInstance().GetSkillItem(skill)?.mIsSuperAttack == 1);
        ButtonRow.Add(skills.Select(skill => (SkillFactory.GetInstance().GetSkillItem(skill)?.mSkillName ?? "", (Action)(() => stage.Use(skill)))));
        stage.Every(0.5f, Pause, () => stage.Use(stage._skill));
    }

    /// <summary>The ordinary attack, the skills of the first levels, and the big one.</summary>
    private static IEnumerable<int> SkillsOf(TankItem hero) =>
        new[] { hero.mAttackSkillID }.Concat(new[] { hero.mSkill1, hero.mSkill2, hero.mSuperSkill }.Select(SkillFactory.GetDefalutSkillByInfo))
            .Where(static skill => SkillFactory.GetInstance().GetSkillItem(skill) is not null);

    /// <summary>Those that come with things, rules and towers.</summary>
    private static IEnumerable<int> OtherSkills()
    {
        var known = Heroes.SelectMany(static hero =>
            new[] { hero.mSkill1, hero.mSkill2, hero.mSuperSkill }.SelectMany(SkillFactory.GetAllSkillByInfo).Append(hero.mAttackSkillID)).ToHashSet();
        return SkillFactory.GetInstance().GetAllSkillList().Select(static skill => skill.mID)
            .Where(skill => !known.Contains(skill) && SkillActions.Of(skill).Count > 0);
    }

    private static string NameOf(TankItem hero) => GameRes.Tables.Rows<TankSkinItem>().GetValueOrDefault(hero.mTankDefaultSkinID)?.mArtName ?? hero.mName;

    private static TankActor? Put(int tank, int handle, Vector3 place, float yaw, RoomSide side) => TankActorManager.CreateNPC(new SceneNpcBase
    {
        iBaseID = tank,
        iHandle = handle,
        pos = new PBVector3 { x = place.X, y = place.Y, z = place.Z },
        rotation = yaw,
        shootRotation = float.RadiansToDegrees(yaw),
        iMaxHP = 100,
        iHP = 100,
        iSide = side,
    });

    private static void ShowBuffs()
    {
        const int Columns = 6;
        var shown = BuffFactory.GetInstance().GetBuffItemList().DistinctBy(static buff => buff.mEffectShow).Where(static buff => buff.mEffectShow.Length > 0);
        foreach (var (i, buff) in shown.Index())
        {
            var place = new Vector3(2.6f - (i / Columns * 2.6f), 0, 6.4f - (i % Columns * 2.5f));
            var tank = Put(1, i + 1, place, MathF.PI / 2, RoomSide.enRoomSide_Blue);
            tank?.AddTankBuff(new BuffInfo { iBuffID = buff.mID, iLeftTime = 9999 }, tank);
        }
    }

    private void ShowLines()
    {
        CAction chain = new CActionPlayChainLight { mEffectName = "ChainBolt" };
        CAction rays = new CActionPlayMissile
        {
            mEffectName = "Ray", mEffectNameSJ = "HitVolt", mEffectPos = "CUSTOM",
            mPlayCount = "AllEnemy", mPlayIntervalTime = "0.15", mMoveType = "Line", mDuration = "0.8",
        };
        ButtonRow.Add([("Chain of lightning", () => Play(chain)), ("Rays", () => Play(rays))]);
        Every(0.5f, Pause, () => Play(chain));
        Every(0.5f + Pause / 2, Pause, () => Play(rays));

        void Play(CAction action) =>
            SkillPlayback.Start([action], new CActionData { mMainObj = _hero!.Object, mTankHandleID = _hero.mEntityHandle, mEndPos = Aim });
    }

    private void Use(int skill)
    {
        _skill = skill;
        _hero.IfExists()?.OnRecvPackage(new SCMessage
        {
            iCmd = GAMECMD.CMD_USE_SKILL,
            scUseSkill = new CMD_USE_SKILL_SC { iHandle = _hero!.mEntityHandle, iSkillID = skill, pos = new PBVector3 { x = Aim.X, y = Aim.Y, z = Aim.Z } },
        });
    }
}
