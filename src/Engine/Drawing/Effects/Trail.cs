using System.Runtime.InteropServices;

namespace Pimm.Engine.Drawing;

/// <summary>A ribbon behind a moving object that fades with time: shells, swords, tracks.</summary>
[Element]
public sealed class Trail : EffectRenderer
{
    private const float ShortestStep = 0.02f;

    private readonly List<(Vector3 Position, double Time)> _points = [];
    private readonly List<RibbonPoint> _ribbon = [];
    private int _jumps;

    /// <summary>Seconds until a place has faded.</summary>
    public float Seconds { get; set; } = 0.5f;

    /// <summary>The width at the object and where it ends.</summary>
    public Vector2 Width { get; set; } = new(0.2f, 0);

    public Color From { get; set; } = Color.White;

    public Color To { get; set; } = Color.White.WithAlpha(0);

    /// <summary>Lies on the ground instead of facing the viewer.</summary>
    public bool Flat { get; set; }

    /// <summary>Forgets the way so far: for objects from a pool that appear somewhere else.</summary>
    public void Clear() => _points.Clear();

    public override void Build(EffectMesh mesh, float part)
    {
        if (_points.Count == 0)
        {
            return;
        }

        // The end at the object is where pictures show it, so that there is no gap.
        var now = Clock.Now - (1 - part) * Clock.FrameTime;
        _ribbon.Clear();
        Add(Pose.At(part).Translation, now);
        for (var i = _points.Count - 1; i >= 0 && _points[i].Time > now - Seconds; i--)
        {
            if (_points[i].Time < now)
            {
                Add(_points[i].Position, _points[i].Time);
            }
        }

        mesh.Ribbon(CollectionsMarshal.AsSpan(_ribbon), Flat);

        void Add(Vector3 position, double time)
        {
            var age = (float)((now - time) / Seconds);
            _ribbon.Add(new RibbonPoint(position, float.Lerp(Width.X, Width.Y, age), Color.Blend(From, To, age)));
        }
    }

    protected internal override void SwitchedOff()
    {
        base.SwitchedOff();
        Clear();
    }

    internal override void Animate()
    {
        // A jump is no way.
        if (Object.Jumps != _jumps)
        {
            _jumps = Object.Jumps;
            Clear();
        }

        var (faded, until) = (0, Clock.Now - Seconds - Clock.FrameTime);
        while (faded < _points.Count && _points[faded].Time < until)
        {
            faded++;
        }

        _points.RemoveRange(0, faded);
        var here = Object.Position;
        if (_points.Count == 0 || Vector3.Distance(_points[^1].Position, here) > ShortestStep)
        {
            _points.Add((here, Clock.Now));
        }
    }
}
