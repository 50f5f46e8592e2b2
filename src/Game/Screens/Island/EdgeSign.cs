using Pimm.Core.Events;
using Pimm.Engine.Drawing;
using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Guide;

namespace Pimm.Game.Screens.Island;

/// <summary>
/// Stands for a building of the harbour that wears its sign out of the picture: at the edge that is nearest to it, inside of the hall's
/// own buttons. A touch leads the view there. New players are led to the first one.
/// </summary>
public sealed class EdgeSign : Component, IFollowsWorld
{
    /// <summary>The strip of tabs covers what lies below it.</summary>
    private const float Covered = 64;

    private const float LaneHeight = 42;

    private SceneObject? _building;

    /// <summary>The name of the building.</summary>
    public string To { get; set; } = "";

    public void OnClick() => GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_EDIT_MAP_CAMERA_FOCUS_ON, _building);

    protected override void FrameEnd()
    {
        if (!_building.Exists())
        {
            _building = World.Find(To);
        }

        var isCalling = _building.IfExists()?.Child("ic_sign") is { IsShown: true } && !HomeView.IsBuilding
            && GuideManager.GetInstanceWithoutCreate()?.IsNeedGuide(enGuide.GuideDailyGift) != true;
        var place = isCalling && TileMapEditorManager.GetInstanceWithoutCreate() is { IsInSight: true, IsGuest: false, m_bMovingAll: false } island
            && island.EditCamera.IfExists() is { } camera
            ? PlaceFor(camera, _building!)
            : null;
        if (place is { } edge)
        {
            Object.Position = Interface.ToWorld(edge) with { Z = Object.Position.Z };
        }

        var scale = place is null ? Vector3.Zero : Vector3.One;
        if (Object.LocalScale != scale)
        {
            // At once: nobody sees it shrink over the next screen.
            Object.LocalScale = scale;
            Object.JumpTo(Object.Position);
        }
    }

    /// <summary>In pixels; null for a building that can be seen.</summary>
    private Vector2? PlaceFor(Camera camera, SceneObject building)
    {
        var unit = Interface.PixelsPerUnit;
        var size = new Vector2(Screen.Width, Screen.Height);
        var seen = camera.WorldToScreen(building.Position) is var point ? new Vector2(point.X, point.Y) : default;
        if (Vector2.Clamp(seen, new Vector2(0, Covered * unit), size) == seen)
        {
            return null;
        }

        // Those that are in each other's way stand close above each other, in the upper half one below the other.
        var edge = HomeView.BesideButtons(seen);
        var lane = (edge.Y > size.Y / 2 ? -LaneHeight : LaneHeight) * unit;
        while (SignAt(edge) is { } other)
        {
            edge.Y = Interface.ToScreen(other.Position).Y + lane;
        }

        return edge;
    }

    /// <summary>What is shown of those before this one and would lie over it or under it at a place.</summary>
    private SceneObject? SignAt(Vector2 place)
    {
        foreach (var other in Object.Parent!.Children)
        {
            if (other == Object)
            {
                break;
            }

            if (other.LocalScale != Vector3.Zero && other.Get<EdgeSign>() is not null)
            {
                var apart = Vector2.Abs(Interface.ToScreen(other.Position) - place) / Interface.PixelsPerUnit;
                if (apart.X < (other.Get<Widget>()!.Width + Object.Get<Widget>()!.Width) / 2 && apart.Y < LaneHeight - 1)
                {
                    return other;
                }
            }
        }

        return null;
    }
}
