using System.Xml.Linq;
using Pimm.Engine;
using Pimm.Game.Effects;
using Pimm.Shared.Protocol;
using Pimm.Shared.Tables;

namespace Pimm.Packer;

/// <summary>
/// Finds skills of heroes that nobody would see, and action files that name effects, points of models or sounds which aren't there.
/// </summary>
internal sealed class SkillLooks(Repository repository, GameTables tables)
{
    /// <summary>What <see cref="SkillHelper"/> looks for in a model.</summary>
    private static readonly Dictionary<string, string> Points = new()
    {
        ["BOTTOM"] = "BottomPoint", ["CENTER"] = "CenterPoint", ["TOP"] = "TopPoint", ["CUSTOM"] = "Muzzle",
    };

    public IEnumerable<string> FindFaults() => FaultsOfFiles().Concat(UnseenSkills()).Concat(MissingPoints());

    private IEnumerable<string> FaultsOfFiles() =>
        from file in repository.Files(SkillFile.Folder, "*.xml")
        from skill in SkillFile.Read(file, repository.Read(file))
        from fault in skill.Actions.SelectMany(FaultsOf)
            .Concat(skill.Ids.Where(static id => SkillActions.Of(id).Count == 0).Take(1).Select(static id => $"skill {id} can't be read"))
            .Concat(skill.Ids.Where(id => !tables.Rows<SkillItem>().ContainsKey(id)).Take(1).Select(static id => $"there is no skill {id}"))
        select $"{file}:{skill.Line}: {fault}";

    private static IEnumerable<string> FaultsOf(XElement action) => UnknownValues(action).Concat(UnknownNames(action));

    private static IEnumerable<string> UnknownValues(XElement action) =>
        from value in action.Attributes()
        where typeof(CAction).Assembly.GetType($"{typeof(CAction).Namespace}.{action.Name.LocalName}")?.GetProperty(value.Name.LocalName) is null
        select $"{action.Name.LocalName} has no {value.Name.LocalName}";

    private static IEnumerable<string> UnknownNames(XElement action) =>
        from value in action.Attributes()
        let name = value.Name.LocalName
        let isThere = value.Value.Length == 0 || (
            name.Contains("Effect", StringComparison.Ordinal) && name != "mEffectPos" ? Assets.Data(Template.Folder, value.Value) is not null
            : name.Contains("Sound", StringComparison.Ordinal) ? Assets.Data(AudioClip.Folder, value.Value) is not null
            : name != "mEffectPos" || value.Value == CActionPlayEffect.UsePoint || Points.ContainsKey(value.Value))
        where !isThere
        select $"{name} names {value.Value}, which doesn't exist";

    private IEnumerable<string> UnseenSkills() =>
        from hero in tables.Rows<TankItem>().Values
        where hero.mIsHero == 1
        from skill in new[] { hero.mAttackSkillID }
            .Concat(new[] { hero.mSuperSkill, hero.mSkill1, hero.mSkill2 }.SelectMany(Cells.Groups).Select(static entry => Cells.Int(entry.Split('#')[0])))
        where skill > 0 && (tables.Rows<SkillItem>().GetValueOrDefault(skill) is { mUseSkill: < 1 } || SkillActions.Of(skill).Count == 0)
        select $"{SkillFile.Folder}:1: nobody sees skill {skill} of {hero.mName}";

    private IEnumerable<string> MissingPoints() =>
        from skin in tables.Rows<TankSkinItem>().Values
        where tables.Rows<TankItem>().GetValueOrDefault(skin.mTankID) is not { mNPCType: >= (int)enNPCType.emNPCResourceBuilding }
        let names = NamesIn(Data(skin.mArtName)).ToHashSet()
        from point in Points.Values
        where names.Count > 0 && !names.Contains(point)
        select $"content/templates/heroes/{skin.mArtName}.xml:1: effects find no {point} on it";

    private static XElement? Data(string template) => Assets.Data(Template.Folder, template) is { } data ? Template.Parse(template, data) : null;

    /// <summary>The names of all objects of a template, also of those that kit elements bring.</summary>
    private static IEnumerable<string> NamesIn(XElement? written) =>
        from element in written?.DescendantsAndSelf() ?? []
        from name in NamesIn(Templates.Kit.Element(element.Name.LocalName)?.Elements().FirstOrDefault()).Append((string?)element.Attribute("name") ?? "")
        select name;
}
