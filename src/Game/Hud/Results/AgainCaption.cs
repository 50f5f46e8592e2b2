using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Hud;

/// <summary>The text on the button for another battle: says who of the last one waits for the player.</summary>
public sealed class AgainCaption : Component
{
    private const int Again = 90200, WantsAnother = 94800, FriendAndKind = 97900;
    private const int LongestName = 10;

    /// <summary>How much room the button has beside its icon.</summary>
    private const float Room = 220;

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_TEAMINVITATION, (_, _) => Show());
        Show();
    }

    private void Show()
    {
        if (!Object.Has<Label>(out var label))
        {
            return;
        }

        var (texts, room) = (LocManager.GetInstance(), FriendsRoom.Invitation);
        var friend = room ?? Own.Profile?.mRematchData;
        var name = GameTool.Shorten(friend?.strInviteFriendName ?? "", LongestName, LongestName);
        label.Tags = friend is null;
        label.Text = friend is null ? texts.GetText(Again)
            : room is null ? texts.Format(WantsAnother, name)
            : texts.Format(FriendAndKind, name, texts.GetText(BattleKinds.Of(room.iRoomRule, room.iRoomMapID)?.Name ?? Again));

        // A short text stands right beside the icon, and a long one gets smaller.
        label.Width = 0;
        if (label.Width > Room)
        {
            label.Width = Room;
        }
    }
}
