using System.Xml.Linq;

namespace Pimm.Game.Effects;

/// <summary>What a skill shows, read from its action file: one action after the other.</summary>
public sealed class SkillActions : Asset, IPackedAsset<SkillActions>
{
    /// <summary>Stands behind the number of the skill in the names of action files.</summary>
    public const string Ending = "_SKILL_BYTE";

    private const string Schema = "http://www.w3.org/2001/XMLSchema-instance";

    private static readonly IReadOnlyDictionary<string, Type> Kinds = new[]
    {
        typeof(CActionPlayCurve), typeof(CActionPlayEffect), typeof(CActionPlayMissile), typeof(CActionCurveMove),
        typeof(CActionPlayStraightAttack), typeof(CActionPlayChainLight), typeof(CActionBulletMove), typeof(CActionShadowAttack),
    }.ToDictionary(static kind => kind.Name);

    private static readonly SkillActions Nothing = new();
    private static readonly Static<Dictionary<int, SkillActions>> Known = new(() => []);

    public static string Folder => "skills";

    public IReadOnlyList<CAction> mActionList { get; private init; } = [];

    /// <summary>The templates that the actions show.</summary>
    private IReadOnlyList<string> Effects { get; init; } = [];

    /// <summary>The actions of a skill; none when it shows nothing, as skills that only make a hero better.</summary>
    public static IReadOnlyList<CAction> Of(int skill) => FileOf(skill).mActionList;

    /// <summary>The templates that a skill shows.</summary>
    public static IReadOnlyList<string> EffectsOf(int skill) => FileOf(skill).Effects;

    public static string NameOf(int skill) => skill + Ending;

    static SkillActions IPackedAsset<SkillActions>.Read(string name, ReadOnlyMemory<byte> data)
    {
        var root = XmlText.Parse(name, data);
        return root.Name.LocalName == "CActionSaveBase"
            ? new()
            {
                Name = name,
                mActionList = [.. (root.Element("mActionList")?.Elements() ?? []).Select(Read)],
                Effects = [.. root.Descendants().Where(NamesEffect).Select(static value => value.Value).Distinct()],
            }
            : throw new InvalidDataException($"{name} begins with {root.Name.LocalName}");
    }

    private static SkillActions FileOf(int skill)
    {
        if (!Known.Value.TryGetValue(skill, out var file))
        {
            file = (Assets.Data(Folder, NameOf(skill)) is null ? null : Assets.Get<SkillActions>(NameOf(skill))) ?? Nothing;
            Known.Value.Add(skill, file);
        }

        return file;
    }

    private static bool NamesEffect(XElement value) =>
        value is { HasElements: false, Value.Length: > 0, Name.LocalName: not ("mEffectPos" or "mEffectSound") }
        && value.Name.LocalName.Contains("Effect", StringComparison.Ordinal);

    private static CAction Read(XElement written)
    {
        var kind = ((string?)written.Attribute(XName.Get("type", Schema)))?.Trim() ?? "";
        if (written.Name.LocalName != nameof(CAction) || !Kinds.TryGetValue(kind, out var type))
        {
            throw new InvalidDataException($"there is no action {kind}");
        }

        var action = (CAction)Activator.CreateInstance(type)!;
        foreach (var value in written.Elements())
        {
            // Files of other versions may say more.
            if (type.GetProperty(value.Name.LocalName) is { CanWrite: true } member)
            {
                member.SetValue(action, value.Value);
            }
        }

        return action;
    }
}
