using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Gallery.Entries;

internal sealed class MessageBox_newEntry : GalleryEntry
{
    private const int MedalChest = 151;

    public override void Fill(SceneObject shown)
    {
        GameManager.GetInstance().CreateActorFromNet("gallery");
        var profile = GameManager.GetInstance().GetActor()!.GetPlayInfoData()!;
        (profile.mDiamond, profile.mMedalCount) = (100, 35);
        profile.mChestList = [new ChestItem { iChestId = MedalChest, iType = enChestType.enChestType_Medal, iMedalToOpen = 80 }];
        shown.Get<UIMessageBoxScript_new>()!.Open(new MessageBoxData { mTitle = "Open it now?", mShopId = MedalChest, mCost = 12 }, null);
    }
}
