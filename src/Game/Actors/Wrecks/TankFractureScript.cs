using Pimm.Core;
using Pimm.Engine.Drawing;
using Pimm.Game.Ui;

namespace Pimm.Game.Actors;

/// <summary>Breaks a model up: each of its parts flies off by itself, lies there for a while and sinks into the ground.</summary>
public sealed class TankFractureScript : Component
{
    /// <summary>From here everything flies upwards.</summary>
    private static readonly Vector3 Below = new(0, -0.3f, 0);

    private readonly List<SceneObject> _pieces = [];

    /// <summary>Colours the pieces; tanks are burnt.</summary>
    public Color Shade { get; set; } = new(0.5f, 0.46f, 0.46f, 1);

    /// <summary>Throws the parts about, as they stand now. Players can do without that: the model is only gone then.</summary>
    /// <param name="v3ExplosionPosition">Zero for the middle of the model.</param>
    /// <param name="comesBack">Whoever calls hides the model, and will show it again.</param>
    public void PlayFracturedEffect(Vector3 v3ExplosionPosition, float fExplosionForce, bool comesBack = false)
    {
        var from = v3ExplosionPosition == Vector3.Zero ? Object.Position + Below : v3ExplosionPosition;
        _pieces.RemoveAll(static piece => !piece.Exists());
        var isWanted = Preferences.GetInt(LocalConstKey.Effect) == 0;
        foreach (var part in Object.GetAllBelow<Model>())
        {
            // What plays on the tank is no part of it, and just ends.
            if (EffectOf(part.Object) is { } effect)
            {
                effect.Active &= comesBack;
                continue;
            }

            if (isWanted && part.Mesh is { } mesh)
            {
                _pieces.Add(Piece(part, mesh, from, fExplosionForce));
            }

            part.Enabled &= comesBack;
        }
    }

    /// <summary>Takes the pieces away at once.</summary>
    public void Clear()
    {
        _pieces.FindAll(piece => piece.Exists()).ForEach(piece => piece.Destroy());
        _pieces.Clear();
    }

    /// <summary>Effects are lent by their pools, or part of a template that hides them after a while.</summary>
    private static SceneObject? EffectOf(SceneObject part) =>
        part.GetAbove<ZqObjectPoolRes>() is { } lent ? lent.Object : part.GetAbove<EffectTimeScript>() is { } timed ? timed.Object : null;

    /// <summary>It stays in the world whatever becomes of the tank.</summary>
    private SceneObject Piece(Model part, Mesh mesh, Vector3 from, float force)
    {
        var piece = new SceneObject(part.Object.Name);
        piece.SetParent(BattleStage.GetSceneRoot(), keepWorld: false);
        piece.LocalScale = part.Object.Scale;
        piece.JumpTo(part.Object.Position, part.Object.Rotation);
        var model = piece.Add<Model>();
        (model.Mesh, model.Color) = (mesh, Shade);
        var box = piece.Add<BoxCollider>();
        (box.Center, box.Size) = (mesh.Middle, Vector3.Max(mesh.Size, new Vector3(0.1f)));
        piece.Add<RigidBody>().Explode(force, from);
        piece.Add<FractureDieTimer>();
        return piece;
    }
}
