using Pimm.Core.Events;
using Pimm.Engine.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>
/// The lock on a button that leads to a part of the game. It hangs there until the player's level opens the place. Where there is no
/// such place, the button looks closed and says so, and nothing new calls from behind it.
/// </summary>
public sealed class DoorLock : Component
{
    private const string RedDot = "dot_red";

    public enFunctionOpen To { get; set; }

    /// <summary>The whole button waits until the place opens: new players have enough to look at.</summary>
    public bool Hides { get; set; }

    protected override void Created()
    {
        if (Object.Parent.IfExists() is { } button && !Doors.Has(To))
        {
            Close(button);
            return;
        }

        this.Listen(GlobalEventDef.EVENT_PLAYERLEVEL_CHANGE, (_, _) => Show());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => Show());
        Show();
    }

    private static void Close(SceneObject button)
    {
        button.Get<Widget>()?.Grey = true;
        button.Get<HitArea>()?.Click.Set(_ => Doors.TellClosed(button.GetBelow<Label>()?.Text ?? ""));
        foreach (var dot in button.GetAllBelow<Sprite>(hidden: true).Where(sprite => sprite.Image == RedDot))
        {
            dot.Alpha = 0;
        }
    }

    private void Show()
    {
        var isOpen = CoinInfoPanel.isFuncitonOpen((int)To, isTips: false);
        Object.Active = !isOpen;
        if (Hides)
        {
            Object.Parent.IfExists()?.Active = isOpen;
        }
    }
}
