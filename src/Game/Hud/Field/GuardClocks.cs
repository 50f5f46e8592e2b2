using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;

namespace Pimm.Game.Hud;

/// <summary>Over each post whose guard was beaten a clock tells when he is back.</summary>
public sealed class GuardClocks : Component
{
    private static readonly Vector3 Above = new(0, 1.3f, 0);

    /// <summary>One for each post, by its number.</summary>
    public UIDeploy[] mClocks = [];

    private List<SceneFortress>? _posts;

    protected override void Created() => this.Listen(message =>
    {
        if (message.scFortressNpcReliveTime is { fortressId: >= 0 and var post, iReliveTime: > 0 and var seconds } && post < mClocks.Length)
        {
            mClocks[post].BeginCountDown(post, seconds, bFriend: false);
            Place(post);
        }

        foreach (var guard in message.scNpcAppear?.szNpcList ?? [])
        {
            mClocks.ElementAtOrDefault(guard.iFortressID).IfExists()?.Finish();
        }
    });

    protected override void FrameEnd()
    {
        for (var post = 0; post < mClocks.Length; post++)
        {
            if (mClocks[post].Object.Active)
            {
                Place(post);
            }
        }
    }

    private void Place(int number)
    {
        _posts ??= World.FindAll<SceneFortress>();
        if (_posts.Find(post => post.ID == number).IfExists() is { } point && BattleStage.GetMainCamera() is { } camera)
        {
            var seen = camera.WorldToScreen(point.Object.Position + Above);
            mClocks[number].Object.Position = Interface.ToWorld(new Vector2(seen.X, seen.Y));
        }
    }
}
