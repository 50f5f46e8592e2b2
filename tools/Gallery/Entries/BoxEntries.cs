using Pimm.Engine;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Gallery.Entries;

internal sealed class PasswordInputEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        var keypad = shown.Get<UIPassworldInput>()!;
        keypad.Open(password => SampleTipsSgl.GetInstance().OpenGoodNews($"{password.Length} digits"));
        keypad.OnKeyPad4Event();
        keypad.OnKeyPad2Event();
    }
}

internal sealed class MessageAuthorizationBoxEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<UIMessageAuthInputScript>()!.Open(
        new MessageBoxData { mTitle = "Your code for friends", mContent = "PIMM-4711", mTipIcon = "key", mLeftBtnDes = "Send it", mRightBtnDes = "Later" },
        null);
}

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
