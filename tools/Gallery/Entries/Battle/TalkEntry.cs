using Pimm.Core;
using Pimm.Game.Hud;

namespace Pimm.Gallery.Entries;

internal sealed class TalkEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        CurrentGame.Now.mFightRule = RoomGameRule.enRoomGameRule_Commander;
        shown.GetBelow<DraskEmojiScript>()!.OnEmojiEvent();
    }
}
