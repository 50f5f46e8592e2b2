using Pimm.Engine.Ui;
using Pimm.Game.Languages;

namespace Pimm.Game.Ui;

/// <summary>The lock on a button whose place doesn't exist yet. The button looks closed and says so, and nothing new calls from behind it.</summary>
public sealed class ClosedDoor : Component
{
    private const string RedDot = "dot_red";

    protected override void Created()
    {
        if (Object.Parent.IfExists() is not { } door)
        {
            return;
        }

        door.Get<Widget>()?.Grey = true;
        door.Get<HitArea>()?.Click.Set(_ => Refuse(door));
        foreach (var dot in door.GetAllBelow<Sprite>(hidden: true).Where(sprite => sprite.Image == RedDot))
        {
            dot.Alpha = 0;
        }
    }

    private static void Refuse(SceneObject door) => SampleTipsSgl.GetInstance().Open(
        LocManager.GetInstance().Format(enLanguage.KEY_DOOR_CLOSED, door.GetBelow<Label>()?.Text ?? ""));
}
