using System.Globalization;
using System.Xml.Linq;

namespace Pimm.Engine;

/// <summary>What an agent does in which case, written in XML and shared by all agents of a kind.</summary>
public sealed class BehaviourTree : Asset, IPackedAsset<BehaviourTree>
{
    private static readonly string[] CommonAttributes = ["if", "while", "weight"];

    private readonly Type _agent = typeof(BehaviourAgent);
    private readonly ReportFault _report;
    private readonly List<Action> _compile = [];

    private BehaviourTree(string name, XElement root, ReportFault report)
    {
        (Name, _report) = (name, report);
        var agent = (string?)root.Attribute("agent") ?? "";
        if (ComponentTypes.Find(agent) is { } type && type.IsSubclassOf(typeof(BehaviourAgent)))
        {
            _agent = type;
        }
        else
        {
            report(root, ComponentTypes.Riddle(agent) ?? $"There is no agent {agent}");
        }

        var nodes = root.Elements().Select(ReadNode).ToArray();
        if (nodes.Length != 1)
        {
            report(root, "A behaviour begins with one node");
        }

        Root = nodes.FirstOrDefault() ?? new CheckNode();
    }

    public static string Folder => "behaviours";

    internal BehaviourNode Root { get; }

    /// <summary>The number of nodes.</summary>
    internal int Size { get; private set; }

    static BehaviourTree IPackedAsset<BehaviourTree>.Read(string name, ReadOnlyMemory<byte> data) => Read(
        name,
        XmlText.Parse(name + ".xml", data),
        (where, fault) => Log.Error($"{Template.Place(where)}: {fault}"));

    /// <summary>Reads a tree and reports everything that is wrong with it: unknown nodes and members, wrong arguments.</summary>
    public static BehaviourTree Read(string name, XElement root, ReportFault report) => new(name, root, report);

    /// <summary>Compiles all that agents are asked for and told to do. That takes a millisecond each, for which the first agent would stand still.</summary>
    public void CompileAhead() => _compile.ForEach(static compile => compile());

    internal bool Fits(BehaviourAgent agent) => _agent.IsInstanceOfType(agent);

    private BehaviourNode ReadNode(XElement element)
    {
        var (node, children, attribute) = Make(element);
        foreach (var unknown in element.Attributes().Where(own => own.Name.LocalName != attribute && !CommonAttributes.Contains(own.Name.LocalName)))
        {
            _report(element, $"{element.Name} has no {unknown.Name}");
        }

        node.Number = Size++;
        node.If = Read(element, "if", BehaviourText.ReadCondition, false);
        node.While = Read(element, "while", BehaviourText.ReadCondition, false);
        node.Weight = Number(element, "weight", 1);
        node.Text = string.Join(' ', element.Attributes().Select(own => own.Value).Prepend(element.Name.LocalName));
        node.Children = [.. element.Elements().Select(ReadNode)];
        node.End = Size;
        if (children == 1 ? node.Children.Length != 1 : children == 0 ? node.Children.Length > 0 : node.Children.Length == 0)
        {
            _report(element, $"{element.Name} has {node.Children.Length} nodes inside");
            node.Children = children == 0 ? [] : [.. node.Children, new CheckNode { Number = Size, End = ++Size }];
        }

        return node;
    }

    /// <summary>A node, how many others it has inside (2 for any number), and the attribute that only it has.</summary>
    private (BehaviourNode Node, int Children, string Attribute) Make(XElement element)
    {
        switch (element.Name.LocalName)
        {
            case "Sequence":
                return (new RowNode(BehaviourStatus.Success), 2, "");
            case "Selector":
                return (new RowNode(BehaviourStatus.Failure), 2, "");
            case "Parallel":
                return (new ParallelNode(), 2, "");
            case "Choose":
                return (new ChooseNode(), 2, "");
            case "Not":
                return (new NotNode(), 1, "");
            case "Repeat":
                return (new RepeatNode { Times = (int)Number(element, "times", 0) }, 1, "times");
            case "Wait":
                return (new WaitNode { Seconds = Needed(element, "seconds", BehaviourText.ReadNumber, 0) }, 0, "seconds");
            case "Check":
                return (new CheckNode(), 0, "");
            case "Do":
                return (new DoNode { Member = Needed(element, "call", BehaviourText.ReadAction, BehaviourStatus.Failure) }, 0, "call");
            default:
                _report(element, $"There is no node {element.Name}");
                return (new CheckNode(), 2, "");
        }
    }

    private BehaviourCall<T> Needed<T>(XElement element, string attribute, Func<string, Type, BehaviourCall<T>> read, T failure)
    {
        if (element.Attribute(attribute) is null)
        {
            _report(element, $"{element.Name} needs {attribute}");
        }

        return Read(element, attribute, read, failure) ?? BehaviourCall<T>.Constant(failure);
    }

    /// <param name="failure">What a text gives that can't be read.</param>
    private BehaviourCall<T>? Read<T>(XElement element, string attribute, Func<string, Type, BehaviourCall<T>> read, T failure)
    {
        try
        {
            if ((string?)element.Attribute(attribute) is not { } text)
            {
                return null;
            }

            var call = read(text, _agent);
            _compile.Add(call.Compile);
            return call;
        }
        catch (FormatException exception)
        {
            _report(element, exception.Message);
            return BehaviourCall<T>.Constant(failure);
        }
    }

    private float Number(XElement element, string attribute, float without)
    {
        if ((string?)element.Attribute(attribute) is not { } text)
        {
            return without;
        }

        if (!float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) || number < 0)
        {
            _report(element, $"{attribute}=\"{text}\" is no number from 0");
            return without;
        }

        return number;
    }
}
