using Pimm.Game.Actors;

namespace Pimm.Game.Effects;

/// <summary>Takes a tank's body off the tank for a jump, and knows to whom it belongs.</summary>
internal sealed class JumpingBody : Component
{
    private SceneObject? _body;

    public void Leave(SceneObject body)
    {
        _body = body;
        body.SetParent(BattleStage.GetSceneRoot(), keepWorld: true);
    }

    public void Return()
    {
        if (_body.Exists())
        {
            _body.SetParent(Object, keepWorld: true);
            _body.LocalPosition = Vector3.Zero;
        }

        _body = null;
    }

    /// <summary>A body without its tank would stay in the air.</summary>
    protected override void Destroyed() => _body.IfExists()?.Destroy();
}
