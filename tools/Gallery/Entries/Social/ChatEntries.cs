using Pimm.Game.Player;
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
            "Did you see the ranking?", "#wow#",
            "Comet is on top again, by two points. I had him nearly, and then the ghost tank rang its bell and my whole line-up went home.",
            "That bell!", "[ff0000]<gold> no tricks", "#laugh##laugh#", "我们今晚一起打首领吧，我带上我的坦克和三个皮姆，你带上茶。", "See you at the harbour",
        ];
        foreach (var (place, text) in lines.Index())
        {
            var isOwn = place % 3 == 1;
            Players.AddOwnLine(
                Friend, new() { strChatItemContext = text, isSelf = isOwn, HeadPortrait = isOwn ? 3 : 7, iTime = new DateTime(2026, 1, 1, 18, place, 0) });
        }

        shown.Get<DraskChatScript>()!.SetDisplay("Old Moss", Friend);
    }
}

internal sealed class ChatEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(12).mFightTeamUUID = "";
        string[] lines = ["Old Moss follows you now.", "Comet follows you now.", "You have reached Silver."];
        var players = GameManager.GetInstance().GetActor()!.GetSubSystem<PlayerSystem>()!;
        players.mSystemItemData.AddRange(lines.Select(text => new ChatItemData { strChatItemContext = text, iTime = new DateTime(2026, 1, 1, 18, 0, 0) }));
        shown.Get<ChatScript>()!.Open();
    }
}
