using Pimm.Engine;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Social;

namespace Pimm.Gallery.Entries;

internal sealed class SocialChatEntry : GalleryEntry
{
    private const string Friend = "moss";

    private static PlayerSystem Players => GameManager.GetInstance().GetActor()!.GetSubSystem<PlayerSystem>()!;

    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(12);
        string[] lines =
        [
            "Did you see the ranking?", "#wow#", "Comet is on top again, by two points. I had him nearly, and then the ghost tank rang its bell and my whole line-up went home.",
            "That bell!", "[ff0000]<gold> no tricks", "#laugh##laugh#", "我们今晚一起打首领吧，我带上我的坦克和三个皮姆，你带上茶。", "See you at the harbour",
        ];
        foreach (var (place, text) in lines.Index())
        {
            var isOwn = place % 3 == 1;
            Players.AddOwnLine(Friend, new() { strChatItemContext = text, isSelf = isOwn, HeadPortrait = isOwn ? 3 : 7, iTime = new DateTime(2026, 1, 1, 18, place, 0) });
        }

        shown.Get<DraskChatScript>()!.SetDisplay("Old Moss", Friend);
    }
}

internal sealed class ChatEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        var profile = SamplePlayer.Make(12);
        profile.mFightTeamUUID = "clan";
        var players = GameManager.GetInstance().GetActor()!.GetSubSystem<PlayerSystem>()!;
        players.mFightChatItemData.AddRange(
        [
            new() { strChatItemContext = "System_Rusty has joined", isSysteMessage = true, strName = "Rosie", memberRight = Shared.Protocol.TeamMemberRight.en_Right_Elder },
            new() { strChatItemContext = "The boss is awake! #cool#", isSelf = false, strName = "Rosie", HeadPortrait = 4, memberRight = Shared.Protocol.TeamMemberRight.en_Right_Captain },
            new() { strChatItemContext = "On my way", isSelf = true, HeadPortrait = 3, memberRight = Shared.Protocol.TeamMemberRight.en_Right_Member },
        ]);
        players.mSystemItemData.AddRange(Enumerable.Range(1, 4).Select(i => new ChatItemData { strChatItemContext = $"Captain {i} follows you now", strUrl = "player#1" }));
        shown.Get<UIChatScript>()!.Open();
    }

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
    [
        ("News", () => shown.Get<UIChatScript>()!.mChat!.HandleTabEvent(2)),
        ("Pictures", () => shown.Get<UIChatScript>()!.mChat!.OpenChatExpression()),
    ];
}
