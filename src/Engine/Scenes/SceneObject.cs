using Pimm.Engine.Ui;

namespace Pimm.Engine;

/// <summary>
/// A thing in a scene: a name, a place, children and components. A field that holds "a transform" is one of these.
/// </summary>
public sealed partial class SceneObject : EngineObject
{
    private readonly ChildIndex _children = new();
    private string _name;
    private bool _active = true;

    /// <summary>Makes an empty object at the root of the current scene.</summary>
    public SceneObject(string name)
        : this(name, detached: true) => World.Place(this, null);

    /// <summary>Makes an empty object below another one, at its origin.</summary>
    public SceneObject(string name, SceneObject parent)
        : this(name, detached: true)
    {
        Layer = parent.Layer;
        World.Place(this, parent);
    }

    /// <summary>Detached objects are being built: they are in no scene, and no hook runs for them yet.</summary>
    internal SceneObject(string name, bool detached)
    {
        _ = detached;
        _name = name;
    }

    /// <summary>Names are data ("12_7" is a tile, "3" a tab) and may repeat: the first in child order wins.</summary>
    public string Name
    {
        get => _name;
        set
        {
            if (_name != value)
            {
                var old = _name;
                _name = value;
                if (!IsGone)
                {
                    Parent?._children.Renamed(this, old);
                    World.Renamed(this, old);
                }
            }
        }
    }

    public SceneObject? Parent { get; private set; }

    /// <summary>The living children in order. May change while it is walked.</summary>
    public ChildList Children => new(_children.Items);

    /// <summary>A number from 0 to 31, see <see cref="Layers"/>.</summary>
    public int Layer { get; set; }

    public string Tag { get; set; } = "";

    /// <summary>The object's own flag, which some screens read as state. Whether it is seen also depends on what is above it.</summary>
    public bool Active
    {
        get => _active;
        set
        {
            if (_active != value)
            {
                _active = value;
                World.ActiveChanged(this);
            }
        }
    }

    /// <summary>True while the object and everything above it are active.</summary>
    public bool IsShown { get; internal set; }

    /// <summary>A root object with this mark survives the change of scenes.</summary>
    public bool Keep { get; set; }

    /// <summary>The scene to which a root object belongs.</summary>
    internal Scene? Scene { get; set; }

    /// <summary>The names from the root down to here, for logs.</summary>
    public string Path => Parent is { } parent ? $"{parent.Path}/{Name}" : Name;

    /// <summary>Place among the siblings.</summary>
    public int Index
    {
        get => Siblings.IndexOf(this);
        set
        {
            if (IsGone)
            {
                return;
            }

            var siblings = Siblings;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            Parent?._children.Reordered();
            Widget.InsideChanged(Parent);
        }
    }

    private int Depth => Parent is { } parent ? parent.Depth + 1 : 0;

    private List<SceneObject> Siblings => Parent?._children.Items ?? World.Roots;

    /// <summary>A child by name or path ("Panel/Title"), hidden ones included; null when there is none.</summary>
    public SceneObject? Child(string path)
    {
        var found = this;
        foreach (var part in path.AsSpan().Split('/'))
        {
            found = found._children.Find(path.AsSpan(part));
            if (found is null)
            {
                return null;
            }
        }

        return found;
    }

    /// <summary>Gives the object a new parent, or none. Callers say whether it keeps its place in the world or its local values.</summary>
    public void SetParent(SceneObject? parent, bool keepWorld)
    {
        if (parent == Parent || IsGone)
        {
            return;
        }

        for (var above = parent; above is not null; above = above.Parent)
        {
            if (above == this)
            {
                throw new InvalidOperationException($"{Path} can't be placed below itself");
            }
        }

        var (position, rotation, scale) = (Position, Rotation, Scale);
        World.Place(this, parent);
        if (keepWorld)
        {
            var above = parent?.Scale ?? Vector3.One;
            LocalScale = new Vector3(Ratio(scale.X, above.X), Ratio(scale.Y, above.Y), Ratio(scale.Z, above.Z));
            Rotation = rotation;
            Position = position;
        }

        ForgetLastPicture();

        static float Ratio(float whole, float part) => part == 0 ? 0 : whole / part;
    }

    /// <summary>Is the other object this one, or somewhere above it?</summary>
    public bool IsBelow(SceneObject other)
    {
        for (var above = this; above is not null; above = above.Parent)
        {
            if (above == other)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Does a walk through all scenes come by here first?</summary>
    internal bool IsBefore(SceneObject other)
    {
        var (here, there, depth) = (this, other, Depth - other.Depth);
        for (var i = 0; i < Math.Abs(depth); i++)
        {
            (here, there) = depth > 0 ? (here.Parent!, there) : (here, there.Parent!);
        }

        if (here == there)
        {
            return depth < 0;
        }

        while (here.Parent != there.Parent)
        {
            (here, there) = (here.Parent!, there.Parent!);
        }

        return here.Index < there.Index;
    }

    /// <summary>Sets the layer of this object and of everything below it.</summary>
    public void SetLayerBelow(int layer)
    {
        Layer = layer;
        foreach (var child in Children)
        {
            child.SetLayerBelow(layer);
        }
    }

    /// <summary>
    /// A copy of the whole tree beside the original, with the same name, values and active flag.
    /// References inside the tree point into the copy.
    /// </summary>
    public SceneObject Clone() => Clone(Parent);

    /// <summary>A copy below another object, keeping its local values; at the root when there is none.</summary>
    public SceneObject Clone(SceneObject? parent)
    {
        var copy = new Cloning().Copy(this);
        World.Place(copy, parent);
        return copy;
    }

    /// <summary>A copy as a child: at position 0, without rotation, at scale 1, on this object's layer throughout.</summary>
    public SceneObject AddChild(SceneObject original)
    {
        var copy = new Cloning().Copy(original);
        copy.LocalPosition = Vector3.Zero;
        copy.LocalRotation = Quaternion.Identity;
        copy.LocalScale = Vector3.One;
        copy.SetLayerBelow(Layer);
        World.Place(copy, this);
        return copy;
    }

    /// <summary>
    /// From this call on the object is gone, with all below it: look-ups, counts and notices pass over it. The hooks
    /// for it run at the next clean-up, within the same frame.
    /// </summary>
    public void Destroy() => World.Destroy(this);

    /// <summary>Like <see cref="Destroy"/>, with the hooks inside the call: for code whose next line needs what they do.</summary>
    public void DestroyNow()
    {
        World.Destroy(this);
        World.CleanUp(this);
    }

    public void DestroyChildren()
    {
        foreach (var child in Children.ToArray())
        {
            child.Destroy();
        }
    }

    /// <summary>Destroys the object after a while of game time; it lives until then.</summary>
    public void DestroyAfter(float seconds) => Scheduler.DestroyAfter(this, seconds);

    public override string ToString() => Path;

    internal void SetParentOnly(SceneObject? parent)
    {
        Parent?._children.Remove(this);
        Parent = parent;
        parent?._children.Add(this);
    }

    /// <summary>The parent no longer counts this object; the object still knows its parent.</summary>
    internal void LeaveParent() => Parent?._children.Remove(this);
}
