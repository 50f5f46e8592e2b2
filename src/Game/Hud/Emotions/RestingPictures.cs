using Pimm.Engine.Ui;

namespace Pimm.Game.Hud;

/// <summary>Greys the pictures that can be sent, as long as the battle wouldn't listen.</summary>
public sealed class RestingPictures : Component
{
    private const float Faded = 0.45f;

    protected override void EachFrame()
    {
        var pictures = Object.Get<Widget>();
        pictures.IfExists()?.Grey = EmotionRequests.IsResting;
        pictures.IfExists()?.Alpha = EmotionRequests.IsResting ? Faded : 1;
    }
}
