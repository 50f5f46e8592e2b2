using System.Numerics;
using Pimm.Engine.Drawing;
using Pimm.Engine.Ui;
using Pimm.Room.Ai;
using Pimm.Room.Framework;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Gallery;

/// <summary>
/// The battle room that runs, seen from above as its rules see it: bodies in the colours of their layers, tanks in those of
/// their side with their way, the direction of the gun and the reach of their shots. The left edge of the battle picture is on the left.
/// </summary>
internal sealed class RoomView : Widget
{
    private const int Corners = 32;
    private const float Line = 0.04f;

    private Vector2 _middle;
    private float _scale = 1;

    protected override void FrameEnd() => Redraw();

    protected override void Draw(Figure figure, float pixels)
    {
        if (!Global.g_PhysicRoot.Exists())
        {
            return;
        }

        figure.Use(null);
        var bodies = Global.g_PhysicRoot.GetAllBelow<Collider>().FindAll(static body => Math.Abs(body.Bounds.Center.X) < 500);
        FitInto(bodies);
        foreach (var body in bodies.OrderBy(static body => body.Object.Layer == Layers.ColPlayer))
        {
            DrawBody(figure, body);
        }

        foreach (var entity in Global.g_PhysicRoot.GetAllBelow<IEntity>().Where(static entity => entity.HasBody()))
        {
            DrawEntity(figure, entity);
        }
    }

    private static Color ColorOf(int layer) => layer switch
    {
        Layers.ColBrick => Color.FromBytes(0xB0, 0x84, 0x50),
        Layers.ColGrass => Color.FromBytes(0x4C, 0x9C, 0x4C),
        Layers.ColRiverBrick => Color.FromBytes(0x40, 0x80, 0xD0),
        Layers.ColPlayer => Color.FromBytes(0x90, 0x90, 0x90),
        _ => Color.FromBytes(0xE0, 0xC8, 0x40),
    };

    private void FitInto(List<Collider> bodies)
    {
        if (bodies.Count == 0)
        {
            return;
        }

        var all = bodies.Select(static body => body.Bounds).Aggregate(static (all, one) => all.With(one));
        _middle = new Vector2(all.Center.Z, all.Center.X);
        _scale = Math.Min(Width / (all.Size.Z + 1), Height / (all.Size.X + 1));
    }

    private void DrawBody(Figure figure, Collider body)
    {
        var (bounds, color) = (body.Bounds, ColorOf(body.Object.Layer));
        if (body is BoxCollider)
        {
            var (a, b) = (Place(bounds.Low), Place(bounds.High));
            figure.Rectangle(Vector2.Min(a, b), Vector2.Max(a, b), default, default, color.ToBytes(), color.ToBytes());
        }
        else
        {
            Disc(figure, bounds.Center, bounds.Size.X / 2, color);
        }
    }

    private void DrawEntity(Figure figure, IEntity entity)
    {
        var (place, isAlive) = (entity.BodyPosition(), entity.getProperty(PROP_ENTITY_HP, 0) > 0);
        switch ((EntityType)entity.getProperty(PROP_ENTITY_TYPE, 0))
        {
            case EntityType.enEntityType_Bullet:
                Disc(figure, place, 0.12f, Color.White);
                break;

            case EntityType.enEntityType_Tank or EntityType.enEntityType_Npc when isAlive:
                var color = entity.getProperty(PROP_ENTITY_SIDE, -1) == 1 ? Color.FromBytes(0x50, 0xA0, 0xFF) : Color.FromBytes(0xF0, 0x60, 0x50);
                Ring(figure, place, entity.getProperty(PROP_ENTITY_BULLET_DISLIMIT, 0f), color.WithAlpha(0.3f));
                Disc(figure, place, 0.42f, Color.FromBytes(0x20, 0x20, 0x30));
                Disc(
                    figure,
                    place,
                    0.4f * MathF.Sqrt(entity.getProperty(PROP_ENTITY_HP, 0) / (float)Math.Max(entity.getProperty(PROP_ENTITY_MAXHP, 1), 1)),
                    color);
                var gun = Angles3.FromHeading(float.DegreesToRadians(-entity.getProperty(PROP_ENTITY_GUN_ROTATION, 0f)));
                Stroke(figure, place, place + Vector3.Transform(Vector3.UnitX, gun) * 0.8f, Color.White);
                DrawWay(figure, place, entity.Object.Get<TankAI>()?.WayAhead ?? [], color);
                break;
        }
    }

    private void DrawWay(Figure figure, Vector3 place, IEnumerable<Vector3> corners, Color color)
    {
        foreach (var corner in corners.Where(corner => corner != place))
        {
            Stroke(figure, place, corner, color.WithAlpha(0.4f));
            place = corner;
        }
    }

    /// <summary>The battle's camera looks along x: on the screen x runs up, and z to the left.</summary>
    private Vector2 Place(Vector3 world) => new((_middle.X - world.Z) * _scale, (world.X - _middle.Y) * _scale);

    private void Disc(Figure figure, Vector3 middle, float radius, Color color)
    {
        var (center, bytes) = (Place(middle), color.ToBytes());
        for (var i = 0; i < Corners; i++)
        {
            figure.Triangle(
                new InterfaceVertex(center, default, bytes),
                new InterfaceVertex(center + Edge(i + 1), default, bytes),
                new InterfaceVertex(center + Edge(i), default, bytes));
        }

        Vector2 Edge(int corner)
        {
            var (sin, cos) = MathF.SinCos(corner * MathF.Tau / Corners);
            return new Vector2(cos, sin) * radius * _scale;
        }
    }

    private void Ring(Figure figure, Vector3 middle, float radius, Color color)
    {
        for (var i = 0; i < Corners; i++)
        {
            Stroke(figure, Edge(i), Edge(i + 1), color);
        }

        Vector3 Edge(int corner)
        {
            var (sin, cos) = MathF.SinCos(corner * MathF.Tau / Corners);
            return middle + new Vector3(cos, 0, sin) * radius;
        }
    }

    private void Stroke(Figure figure, Vector3 from, Vector3 to, Color color)
    {
        var (a, b, bytes) = (Place(from), Place(to), color.ToBytes());
        var side = Vector2.Normalize(new Vector2(a.Y - b.Y, b.X - a.X)) * Line * _scale;
        figure.Triangle(
            new InterfaceVertex(a - side, default, bytes), new InterfaceVertex(a + side, default, bytes), new InterfaceVertex(b + side, default, bytes));
        figure.Triangle(
            new InterfaceVertex(a - side, default, bytes), new InterfaceVertex(b + side, default, bytes), new InterfaceVertex(b - side, default, bytes));
    }
}
