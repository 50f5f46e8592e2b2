using Pimm.Core.Events;
using Pimm.Engine.Drawing;

namespace Pimm.Game.Maps;

/// <summary>
/// A block on an editable map: what it is, and the marker on the ground that tells where it may stay. Its template carries
/// the first four values; the map fills in the others when it places the block.
/// </summary>
public sealed class OrientedBlock : Component
{
    /// <summary>Above lawn, paths and ground that is not well.</summary>
    private const float MarkerHeight = 0.04f;

    private static readonly Color m_ColorInvalid = new(1, 0, 0);
    private static readonly Color m_ColorValid = Color.White;
    private static readonly Color m_ColorValidUncombined = Color.Black;

    private static readonly Color m_ColorActionHint = new(0, 0, 1);
    private static readonly Color HighlightColor = new(1, 0.92f, 0.02f), HighlightOther = new(0, 1, 1);

    private TweenPosition? _nod;
    private Renderer? _marker;
    private Outline? _highlight;
    private Color _tint;

    /// <summary>How many tiles it covers, counted from its anchor.</summary>
    public int m_blockSizeX { get; set; } = 1;

    public int m_blockSizeY { get; set; } = 1;

    /// <summary>How high it is, for fingers that touch it.</summary>
    public float Height { get; set; } = 1;

    /// <summary>Of ground: the health that a tile needs before anything can stand there.</summary>
    public int m_RequireTreatPoint { get; set; }

    /// <summary>The element: its kind, without the amount that it may carry.</summary>
    public int m_blockID { get; set; }

    /// <summary>An amount that it carries: 250 for a pile of 250 gold.</summary>
    public int m_freeNum { get; set; }

    /// <summary>Blocks of different elements merge when they share this; 0 for none.</summary>
    public int mIsotopeId { get; set; }

    public eBlockActionType m_ActionType { get; set; }

    /// <summary>Seconds that a creature sleeps here.</summary>
    public float m_SleepTime { get; set; }

    /// <summary>The work that creatures have here.</summary>
    public int m_NeedActionPoint { get; set; }

    public bool m_bCancombined { get; set; } = true;

    /// <summary>The marker on the ground, as soon as somebody wanted to see it. Only blocks on a map have one.</summary>
    [NotAValue]
    public SceneObject? m_EditPlane { get; private set; }

    /// <summary>Flies together with others to become something better. Until then it can't be touched, and nobody finds it.</summary>
    [NotAValue]
    public bool IsMerging { get; set; }

    /// <summary>The model that is shown: the first thing inside.</summary>
    public SceneObject? Centre_Alone => Object.Children.Count > 0 ? Object.Children[0] : null;

    /// <summary>The element with the amount: the number by which maps keep the block.</summary>
    public int BlockId => m_blockID + Math.Max(m_freeNum, 0);

    protected override void Destroyed() =>
        GlobalEventManager.GetInstanceWithoutCreate()?.SetEvent(GlobalEventDef.EVENT_MAP_DESTROY_BLOCK, this);

    public void SetEditPlaneActive(bool isActive)
    {
        if (isActive && !m_EditPlane.Exists())
        {
            m_EditPlane = Object.GetAbove<TileMapEdit>()?.InitEditPlane(this);
        }

        if (m_EditPlane.Exists())
        {
            m_EditPlane.Active = isActive;
            m_EditPlane.LocalPosition = new Vector3((1 - m_blockSizeX) / 2f, MarkerHeight, (1 - m_blockSizeY) / 2f);
        }
    }

    /// <summary>Lays the marker onto the tiles where the block would land, while the block itself is in the player's hand.</summary>
    /// <param name="anchor">The block's place on the map if it stood there.</param>
    public void LayMarker(Vector3 anchor) => m_EditPlane.IfExists()?.LocalPosition += anchor - Object.LocalPosition;

    /// <summary>Lets the border of the block flash while it is chosen.</summary>
    public void SetHighlight(bool isOn)
    {
        if (isOn && !_highlight.Exists() && Centre_Alone.Exists())
        {
            _highlight = Centre_Alone.Add<Outline>();
            (_highlight.Color, _highlight.Other, _highlight.Period) = (HighlightColor, HighlightOther, 0.5f);
        }

        _highlight.IfExists()?.Enabled = isOn;
    }

    /// <summary>Shows on the ground that the creature in the player's hand could work here. A marker that says something else stays.</summary>
    public void SetActionHint(bool isOn)
    {
        if (isOn)
        {
            SetEditPlaneActive(true);
            Tint(m_ColorActionHint);
        }
        else if (_tint == m_ColorActionHint)
        {
            SetEditPlaneActive(false);
        }
    }

    /// <summary>Shows on the ground whether the block may stay.</summary>
    public void SetPositionValid(bool valid)
    {
        SetEditPlaneActive(true);
        Tint(!valid ? m_ColorInvalid : m_bCancombined ? m_ColorValid : m_ColorValidUncombined);
    }

    /// <summary>Lets the model nod towards a place in the world, where it would merge.</summary>
    public void StartTweeanAnimation(Vector3 target)
    {
        if (!Centre_Alone.Exists())
        {
            return;
        }

        StopTweeanAnimation();
        var model = Centre_Alone;
        var way = target - model.Position with { Y = 0 };
        _nod = _nod.IfExists() ?? model.Add<TweenPosition>();
        (_nod.From, _nod.Duration, _nod.Repeat) = (model.LocalPosition, 0.6f, Repeat.BackAndForth);
        _nod.To = model.LocalPosition + (way == Vector3.Zero ? way : 0.45f * Vector3.Normalize(way));
        _nod.Restart();
        Tint(m_ColorValid);
    }

    public void StopTweeanAnimation()
    {
        if (_nod.Exists() && _nod.Enabled)
        {
            (_nod.Object.LocalPosition, _nod.Enabled) = (_nod.From, false);
        }
    }

    private void Tint(Color color)
    {
        _tint = color;
        _marker = _marker.IfExists() ?? m_EditPlane.IfExists()?.GetBelow<Renderer>(hidden: true);
        if (_marker.Exists())
        {
            _marker.Color = color.WithAlpha(_marker.Alpha);
        }
    }
}
