/*
 * Copying takes two passes. The first builds the whole new tree, objects and bare components, and
 * notes in a shared map which copy belongs to which original. The second fills in the components'
 * values and looks up each reference in that map, so it needs the map complete: a component may
 * refer to an object that comes later in the tree.
 */
using System.Collections;
using Pimm.Engine.Drawing;

namespace Pimm.Engine;

/// <summary>Copies a tree of objects with the values of its components; references inside the tree point into the copy.</summary>
internal sealed class Cloning
{
    /// <summary>
    /// Entries stay after a copy, and adding the same original twice throws, so each copy takes a
    /// new instance.
    /// </summary>
    private readonly Dictionary<EngineObject, EngineObject> _copies = [];

    public SceneObject Copy(SceneObject original)
    {
        var copy = CopyTree(original);
        foreach (var (from, to) in _copies)
        {
            if (from is Component component)
            {
                // The hook runs straight after the component's own values are set; components
                // later in the map may still lack theirs.
                CopyValues(component, to);
                ((Component)to).ValuesCopied(component);
            }
        }

        return copy;
    }

    private SceneObject CopyTree(SceneObject original)
    {
        var copy = new SceneObject(original.Name, detached: true)
        {
            Layer = original.Layer,
            Tag = original.Tag,
            Active = original.Active,
            LocalPosition = original.LocalPosition,
            LocalRotation = original.LocalRotation,
            LocalScale = original.LocalScale,
        };
        _copies.Add(original, copy);
        foreach (var component in original.Components)
        {
            var twin = (Component)Activator.CreateInstance(component.GetType())!;
            copy.Attach(twin);
            twin.Enabled = component.Enabled;
            _copies.Add(component, twin);
        }

        foreach (var child in original.Children)
        {
            CopyTree(child).SetParentOnly(copy);
        }

        return copy;
    }

    private void CopyValues(object from, object to)
    {
        foreach (var member in ValueMember.Of(from.GetType()))
        {
            if (member.IsNotice)
            {
                var notice = (ITemplateNotice)member.Get(to)!;
                foreach (var call in ((ITemplateNotice)member.Get(from)!).TemplateCalls)
                {
                    // Calls are added to the notice the copy already has, each with its references
                    // looked up through CopyOf.
                    notice.Add(call.For(CopyOf));
                }
            }
            else
            {
                member.Set(to, CopyOf(member.Get(from)));
            }
        }
    }

    private object? CopyOf(object? value)
    {
        switch (value)
        {
            case null or string or ValueType or Asset or Delegate:
                // Structs pass as they are, so references inside them still lead to the original's
                // objects. A delegate becomes null, as it would stay bound to its old target.
                return value is Delegate ? null : value;
            case Material material:
                return material.Copy();
            case EngineObject item:
                // An object outside the copied tree isn't in the map and gives itself, so both
                // trees share it.
                return _copies.GetValueOrDefault(item, item);
            case Array array:
                var copy = (Array)array.Clone();
                // Arrays of more than one dimension keep the original's elements.
                for (var i = 0; i < copy.Length && array.Rank == 1; i++)
                {
                    copy.SetValue(CopyOf(array.GetValue(i)), i);
                }

                return copy;
            case IList list when value.GetType().GetConstructor(Type.EmptyTypes) is not null:
                var items = (IList)Activator.CreateInstance(value.GetType())!;
                foreach (var item in list)
                {
                    items.Add(CopyOf(item));
                }

                return items;
            default:
                // Plain classes that hold values for a component. What can't be made anew is shared.
                if (value.GetType().GetConstructor(Type.EmptyTypes) is null || value is IEnumerable)
                {
                    // A Dictionary or HashSet ends here: it is enumerable but no IList, so
                    // original and copy hold the same one.
                    return value;
                }

                var part = Activator.CreateInstance(value.GetType())!;
                // Parts aren't noted in the map: two members that share one part get one each.
                CopyValues(value, part);
                return part;
        }
    }
}
