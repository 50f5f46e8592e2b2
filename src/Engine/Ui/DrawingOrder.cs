using System.Runtime.InteropServices;
using Pimm.Engine.Drawing;

namespace Pimm.Engine.Ui;

/// <summary>
/// What is shown of the interface, in the order of the tree and in that of drawing. Every screen, an object directly below
/// a root, is drawn as a whole. Within it, panels and models with a sorting order of their own lie above or below the rest.
/// </summary>
internal sealed class DrawingOrder(List<UIRoot> roots)
{
    private readonly List<Node> _tree = [];
    private readonly List<Node> _drawn = [];
    private readonly List<Flow> _flows = [];
    private int _usedNodes;
    private int _usedFlows;

    public bool IsStale { get; set; } = true;

    /// <summary>Parents come before their children.</summary>
    public ReadOnlySpan<Node> Tree
    {
        get
        {
            Renew();
            return CollectionsMarshal.AsSpan(_tree)[.._usedNodes];
        }
    }

    /// <summary>What is drawn later, and touched first, comes last.</summary>
    public List<Node> Drawn
    {
        get
        {
            Renew();
            return _drawn;
        }
    }

    private void Renew()
    {
        if (!IsStale)
        {
            return;
        }

        IsStale = false;
        (_usedNodes, _usedFlows) = (0, 0);
        _drawn.Clear();
        var all = NewFlow(null);
        foreach (var root in roots)
        {
            var screens = NewFlow(root);
            all.Add(screens, root);
            var node = NewNode(root.Object, null);
            foreach (var child in root.Object.Children)
            {
                if (child.IsShown)
                {
                    AddScreen(child, node, screens, root);
                }
            }
        }

        Put(all);

        // What is left over from larger pictures would hold screens that have closed.
        for (var i = _usedNodes; i < _tree.Count; i++)
        {
            _tree[i].Clear();
        }

        for (var i = _usedFlows; i < _flows.Count; i++)
        {
            _flows[i].Begin(null);
        }
    }

    private void AddScreen(SceneObject top, Node above, Flow screens, UIRoot root)
    {
        var panel = top.Widget as Panel ?? root;
        var (screen, content) = (NewFlow(panel), NewFlow(panel));
        screens.Add(screen, panel);
        screen.Add(content, panel);
        Add(top, above, content, screen, inModel: false, isCarried: false);
    }

    private void Add(SceneObject item, Node above, Flow flow, Flow screen, bool inModel, bool isCarried)
    {
        var (widget, area) = (item.Widget, item.Get<HitArea>());
        var node = above;
        var isLifted = area is { IsCarried: true };
        if (isLifted)
        {
            // As a screen of its own, in front of the one that it comes from.
            isCarried = true;
            var (front, content) = (NewFlow(flow.Panel), NewFlow(flow.Panel));
            screen.AddInFront(front);
            front.Add(content, flow.Panel!);
            (screen, flow) = (front, content);
        }

        if (widget is { IsOn: true } || area is { IsOn: true })
        {
            node = NewNode(item, above);
            node.IsLifted = isLifted;
            node.Area = isCarried ? null : node.Area;
            if (widget is Panel panel && panel != flow.Panel)
            {
                // A panel is drawn as a whole, here or at the place that it asks for.
                var inside = NewFlow(panel);
                if (panel.HasOwnOrder)
                {
                    screen.Add(inside, panel);
                }
                else
                {
                    flow.Add(inside);
                }

                flow = inside;
            }

            flow.Add(node, widget is null or Panel ? 0 : widget.Depth);
        }

        if (!inModel && FindModels(item) is { } order)
        {
            inModel = true;
            var models = NewNode(item, node);
            models.IsModel = true;
            if (order > flow.Panel!.SortingOrder)
            {
                var front = NewFlow(flow.Panel);
                front.Add(models, 0);
                screen.Add(front, flow.Panel, order);
            }
            else
            {
                flow.Add(models, 0);
            }
        }

        foreach (var child in item.Children)
        {
            if (child.IsShown)
            {
                Add(child, node, flow, screen, inModel, isCarried);
            }
        }
    }

    /// <summary>
    /// The highest sorting order of the models on an object and below it, which are drawn together;
    /// null if there are none, or widgets among them.
    /// </summary>
    private static int? FindModels(SceneObject item)
    {
        int? order = null;
        return item.Has<Renderer>(out _) || item.Widget is null ? Look(item, ref order) ? order : null : null;

        static bool Look(SceneObject item, ref int? order)
        {
            foreach (var component in item.Components)
            {
                if (component is Renderer { IsOn: true } renderer)
                {
                    order = Math.Max(order ?? int.MinValue, renderer.SortingOrder);
                }
            }

            foreach (var child in item.Children)
            {
                if (child.IsShown && (child.Widget is not null || !Look(child, ref order)))
                {
                    return false;
                }
            }

            return true;
        }
    }

    private void Put(Flow flow)
    {
        foreach (var item in flow.Sorted())
        {
            if (item.Flow is { } inside)
            {
                Put(inside);
            }
            else
            {
                _drawn.Add(item.Node!);
            }
        }
    }

    private Node NewNode(SceneObject item, Node? above)
    {
        if (_usedNodes == _tree.Count)
        {
            _tree.Add(new Node());
        }

        var node = _tree[_usedNodes++];
        node.Clear();
        (node.Object, node.Above) = (item, above);
        node.Widget = item.Widget is { IsOn: true } widget ? widget : null;
        node.Area = item.Get<HitArea>() is { IsOn: true } area ? area : null;
        return node;
    }

    private Flow NewFlow(Panel? panel)
    {
        if (_usedFlows == _flows.Count)
        {
            _flows.Add(new Flow());
        }

        var flow = _flows[_usedFlows++];
        flow.Begin(panel);
        return flow;
    }

    /// <summary>Something shown, with what it has from those around it in this picture.</summary>
    internal sealed class Node
    {
        public SceneObject Object = null!;
        public Widget? Widget;
        public HitArea? Area;
        public bool IsModel;

        /// <summary>Carried by a hand, out of everything that would clip it.</summary>
        public bool IsLifted;

        public Node? Above;

        /// <summary>From the widget's own units to those of the interface.</summary>
        public Matrix3x2 Place;

        public float Alpha;
        public bool IsGrey;
        public ClipArea? Clip;

        /// <summary>How the interface shows it elsewhere than where it stands: under a finger, given way to a press.</summary>
        public Matrix3x2? Shift;

        public void Clear()
        {
            (Object, Widget, Area, Above) = (null!, null, null, null);
            (IsModel, IsLifted) = (false, false);
        }
    }

    /// <summary>Things drawn after each other, lower ones first and equal ones as they came.</summary>
    private sealed class Flow
    {
        private readonly List<Item> _items = [];
        private bool _isSorted;

        public Panel? Panel { get; private set; }

        public void Begin(Panel? panel)
        {
            Panel = panel;
            _items.Clear();
            _isSorted = true;
        }

        public void Add(Node node, int depth) => Add(new Item(0, 0, depth, _items.Count, node, null));

        public void Add(Flow flow) => Add(new Item(0, 0, 0, _items.Count, null, flow));

        public void AddInFront(Flow flow) => Add(new Item(int.MaxValue, 0, 0, _items.Count, null, flow));

        public void Add(Flow flow, Panel panel, int? order = null) =>
            Add(new Item(SortingLayers.Place(panel.SortingLayer), order ?? panel.SortingOrder, panel.Depth, _items.Count, null, flow));

        public List<Item> Sorted()
        {
            if (!_isSorted)
            {
                _items.Sort();
            }

            return _items;
        }

        private void Add(Item item)
        {
            _isSorted &= _items.Count == 0 || _items[^1].CompareTo(item) < 0;
            _items.Add(item);
        }
    }

    private readonly record struct Item(int Layer, int Order, int Depth, int Place, Node? Node, Flow? Flow) : IComparable<Item>
    {
        public int CompareTo(Item other) => (Layer, Order, Depth, Place).CompareTo((other.Layer, other.Order, other.Depth, other.Place));
    }
}
