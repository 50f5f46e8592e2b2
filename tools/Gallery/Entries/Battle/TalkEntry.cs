using Pimm.Core;
using Pimm.Engine;
using Pimm.Game.Hud;
using Pimm.Shared.Protocol;

namespace Pimm.Gallery.Entries;

internal sealed class TalkEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        CurrentGame.Now.mFightRule = RoomGameRule.enRoomGameRule_Commander;
        shown.GetBelow<DraskEmojiScript>()!.OnEmojiEvent();
    }
}
