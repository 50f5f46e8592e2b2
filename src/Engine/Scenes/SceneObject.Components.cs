using System.Diagnostics.CodeAnalysis;
using Pimm.Engine.Ui;

namespace Pimm.Engine;

public sealed partial class SceneObject
{
    private readonly List<Component> _components = [];

    public IReadOnlyList<Component> Components => _components;

    /// <summary>The first widget among the components: layout asks for it all the time.</summary>
    internal Widget? Widget { get; private set; }

    public T Add<T>()
        where T : Component, new() => (T)Add(new T());

    public Component Add(Type type) => Add((Component)Activator.CreateInstance(type)!);

    /// <summary>The first component of this type, base types and interfaces included.</summary>
    public T? Get<T>()
        where T : class
    {
        foreach (var component in _components)
        {
            if (component is T found)
            {
                return found;
            }
        }

        return null;
    }

    public bool Has<T>([NotNullWhen(true)] out T? found)
        where T : class => (found = Get<T>()) is not null;

    /// <summary>The component of this type or a derived one; added if there is none.</summary>
    public T Ensure<T>()
        where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The first on this object or above it.</summary>
    public T? GetAbove<T>()
        where T : class
    {
        for (var at = this; at is not null; at = at.Parent)
        {
            if (at.Get<T>() is { } found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>The first on this object or below it, depth first. Hidden objects count only if asked for.</summary>
    public T? GetBelow<T>(bool hidden = false)
        where T : class
    {
        if (!hidden && !IsShown)
        {
            return null;
        }

        if (Get<T>() is { } here)
        {
            return here;
        }

        foreach (var child in Children)
        {
            if (child.GetBelow<T>(hidden) is { } found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>All on this object and below it, depth first.</summary>
    public List<T> GetAllBelow<T>(bool hidden = false)
        where T : class
    {
        var found = new List<T>();
        Collect(found, hidden);
        return found;
    }

    /// <summary>Calls an operation by name on every component of this object that has it. None is no error.</summary>
    public void Send(string operation, object? argument = null)
    {
        foreach (var component in _components.ToArray())
        {
            Operations.Send(component, operation, argument);
        }
    }

    internal Component Add(Component component)
    {
        Attach(component);
        if (component.Info.Needs is { } needed && !_components.Exists(needed.IsInstanceOfType))
        {
            Add(needed);
        }

        World.Added(component);
        return component;
    }

    /// <summary>Puts a component on an object that is still being built.</summary>
    internal void Attach(Component component)
    {
        component.Object = this;
        component.Info = ComponentInfo.Of(component.GetType());
        World.Attached(component);
        _components.Add(component);
        if (Widget is null && component is Widget widget)
        {
            Widget = widget;
            Widget.InsideChanged(Parent);
        }
    }

    internal void Drop(Component component)
    {
        _components.Remove(component);
        if (component == Widget)
        {
            Widget = Get<Widget>();
            Widget.InsideChanged(Parent);
        }
    }

    private void Collect<T>(List<T> found, bool hidden)
        where T : class
    {
        if (!hidden && !IsShown)
        {
            return;
        }

        foreach (var component in _components)
        {
            if (component is T match)
            {
                found.Add(match);
            }
        }

        foreach (var child in Children)
        {
            child.Collect(found, hidden);
        }
    }
}
