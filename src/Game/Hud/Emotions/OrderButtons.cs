using Pimm.Core;

namespace Pimm.Game.Hud;

/// <summary>The orders that can be given in the battle at hand: nobody can take a post where there is none.</summary>
public sealed class OrderButtons : Component
{
    public SceneObject? mTakeThePost;

    protected override void SwitchedOn() => mTakeThePost.IfExists()?.Active = CurrentGame.Now.Kind is { HasPosts: true };
}
