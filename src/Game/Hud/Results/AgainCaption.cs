using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Hud;

/// <summary>The text on the button for another battle: says who of the last one waits for the player.</summary>
public sealed class AgainCaption : Component
{
    private const int Again = 90200, WantsAnother = 94800;
    private const int LongestName = 10;

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_TEAMINVITATION, (_, _) => Show());
        Show();
    }

    private void Show()
    {
        var texts = LocManager.GetInstance();
        Object.Get<Label>()?.Text = Own.Profile?.mRematchData is { } friend
            ? texts.Format(WantsAnother, GameTool.Shorten(friend.strInviteFriendName, LongestName, LongestName))
            : texts.GetText(Again);
    }
}
