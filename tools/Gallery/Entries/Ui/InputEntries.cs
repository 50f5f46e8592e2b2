using Pimm.Game.Ui;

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
        new MessageBoxData { mMessageBoxType = enMessageBoxType.enType_OK, mTitle = "Your code for friends", mContent = "PIMM-4711", mTipIcon = "key", mMidBtnDes = "Copy" },
        null);
}
