using System.Globalization;
using Pimm.Core.Bundles;
using Pimm.Engine;
using Pimm.Room;
using Pimm.Room.Framework;
using Pimm.Shared.Tables;
using SkillItem = Pimm.Shared.Tables.SkillItem;

namespace Pimm.Packer;

/// <summary>Finds skills that nobody can ever cast, buffs that never end, and cells that do nothing in a battle.</summary>
internal sealed class SkillRules(GameTables tables)
{
    private const int MostAnger = 100;

    /// <summary>These last as long as the battle: one waits for the end of each fight, the others count fruits and beaten towers.</summary>
    private const int OutOfTheFight = 12, Basket = 30, BeatenTowers = 216;

    // The battle room gives these itself.
    private static readonly int[] SkillsOfRoom = [92, 93, 94];
    private static readonly int[] BuffsOfRoom = [12, 18, 19, 20, 28, 29, 54, 132, 135, 216, 999];

    private readonly SkillItem[] _skills = [.. tables.Rows<SkillItem>().Values];
    private readonly BuffItem[] _buffs = [.. tables.Rows<BuffItem>().Values];

    public IEnumerable<(string Table, string What)> FindFaults() =>
        Unreadable().Concat(Numbers("Skill", _skills)).Concat(Numbers("Buff", _buffs)).Concat(Skills()).Concat(Buffs());

    /// <summary>The rules know best what they can read, so they are asked.</summary>
    private List<(string Table, string What)> Unreadable()
    {
        var faults = new List<(string, string)>();
        if (World.Find("PhysicRoot") is not null)
        {
            return faults;
        }

        Log.AddReader((level, text) =>
        {
            if (level == LogLevel.Error && text.Split(' ')[0] is "Skill" or "Buff")
            {
                faults.Add((text.Split(' ')[0], text));
            }
        });
        var (root, minds) = (new SceneObject("PhysicRoot"), new SceneObject("NavMeshLayer"));
        minds.Add<NoMinds>();
        BundleTables.Use(tables);
        RoomCode.NameComponents();
        Global.InitGameServer(seed: 1, new RoomClock(0));
        root.DestroyNow();
        minds.DestroyNow();
        BundleTables.OpenAnew();
        return faults;
    }

    /// <summary>The rules take "12O" for 12, so nobody would notice.</summary>
    private static IEnumerable<(string Table, string What)> Numbers(string table, IEnumerable<object> rows) =>
        from row in rows
        from cell in Texts(row, "m")
        where cell.Contains('#', StringComparison.Ordinal)
        from value in cell.Split('#', '|').Skip(1)
        where value.Length > 0 && char.IsAsciiDigit(value.TrimStart('-').FirstOrDefault())
            && !float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out _)
        select (table, $"{value} in {cell} is no number");

    private IEnumerable<(string Table, string What)> Skills()
    {
        var known = SkillsOfHeroes().Concat(SkillsOfRoom).Concat(Named("修改普攻技能", "添加临时技能", "技能射击")).ToHashSet();
        foreach (var skill in _skills)
        {
            var effects = Texts(skill, "mSkillEffect").Append(skill.mDestoryBuild).Where(cell => cell.Length > 0).ToArray();
            if (!known.Contains(skill.mID))
            {
                yield return ("Skill", $"nobody has skill {skill.mID}");
            }

            if (effects.Length == 0)
            {
                yield return ("Skill", $"skill {skill.mID} has no effect");
            }

            if (Texts(skill, "mUseConditions").Any(cell => Cells.List(cell) is ["需要怒气", var anger] && Cells.Int(anger) > MostAnger))
            {
                yield return ("Skill", $"skill {skill.mID} needs more anger than there is");
            }

            foreach (var cell in effects.Where(cell =>
                cell.StartsWith("修改Int属性", StringComparison.Ordinal) || cell.StartsWith("修改Float属性", StringComparison.Ordinal)))
            {
                yield return ("Skill", $"{cell} of skill {skill.mID} changes something in a buff only");
            }
        }
    }

    private IEnumerable<(string Table, string What)> Buffs()
    {
        var ofThings = tables.Rows<SceneEntityItem>().Values
            .SelectMany(thing => new[] { thing.mInitEffect1, thing.mInitEffect2, thing.mInitEffect3 }).ToHashSet();
        var ofTanks = tables.Rows<TankItem>().Values.SelectMany(tank => new[] { tank.mPassiveBuff1, tank.mPassiveBuff2 });
        var known = Named("添加状态").Concat(ofThings).Concat(ofTanks).Concat(BuffsOfRoom).ToHashSet();
        var taken = Named("删除状态", "免伤消耗Buff层数").ToHashSet();
        foreach (var buff in _buffs)
        {
            var (hasTrigger, hasSpecial) = (Texts(buff, "mStateCondition").Any(IsTrigger), Texts(buff, "mSpecialEffect").Any(cell => cell.Length > 0));
            if (!known.Contains(buff.mID))
            {
                yield return ("Buff", $"nobody gives buff {buff.mID}");
            }

            if (buff.mTime.Length == 0 && !Texts(buff, "mDeleteCondition").Any(cell => cell.Length > 0)
                && !ofThings.Contains(buff.mID) && !taken.Contains(buff.mID)
                && buff.mID is not (OutOfTheFight or Basket or BeatenTowers))
            {
                yield return ("Buff", $"buff {buff.mID} never ends");
            }

            if (hasSpecial && !hasTrigger && buff.mIntervalTime <= 0)
            {
                yield return ("Buff", $"nothing sets off the special effects of buff {buff.mID}");
            }

            if (hasTrigger && !hasSpecial)
            {
                yield return ("Buff", $"buff {buff.mID} waits for something and then does nothing");
            }
        }
    }

    /// <summary>A shield of layers does its work by itself.</summary>
    private static bool IsTrigger(string cell) => cell.Length > 0 && Cells.List(cell)[0] != "免伤消耗Buff层数";

    private IEnumerable<int> SkillsOfHeroes()
    {
        foreach (var tank in tables.Rows<TankItem>().Values)
        {
            foreach (var group in new[] { tank.mSuperSkill, tank.mSkill1, tank.mSkill2, tank.mNewPassiveSkill1 }.SelectMany(Cells.Groups))
            {
                yield return Cells.Ints(group).FirstOrDefault();
            }

            foreach (var skill in new[]
            {
                tank.mAttackSkillID, tank.mSkillID, tank.mBurnSkill, tank.mPreSuperSkillID,
                tank.mPassiveSkill1, tank.mPassiveSkill2, tank.mPassiveSkill3, tank.mPassiveSkill4,
            })
            {
                yield return skill;
            }
        }

        foreach (var skill in tables.Rows<TankSkinItem>().Values.Select(skin => skin.mAttackSkillID)
            .Concat(tables.Rows<ItemItem>().Values.Select(item => item.mSkillID)))
        {
            yield return skill;
        }
    }

    /// <summary>The numbers behind some keywords, wherever skills and buffs have them.</summary>
    private IEnumerable<int> Named(params string[] words) =>
        from row in _skills.Concat<object>(_buffs)
        from cell in Texts(row, "m").Select(Cells.List)
        where cell.Length >= 2 && words.Contains(cell[0])
        select Cells.Int(cell[1]);

    /// <summary>The texts in columns whose names begin so.</summary>
    private static IEnumerable<string> Texts(object row, string column) =>
        from property in row.GetType().GetProperties()
        where property.PropertyType == typeof(string) && property.Name.StartsWith(column, StringComparison.Ordinal)
        select (string)property.GetValue(row)!;

    private sealed class NoMinds : IBehaviourTreeFactory;
}
