using Pimm.Engine;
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
        new MessageBoxData { mTitle = "Your code for friends", mContent = "PIMM-4711", mTipIcon = "key", mLeftBtnDes = "Send it", mRightBtnDes = "Later" },
        null);
}

internal sealed class MessageBox_newEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        var box = shown.Get<UIMessageBoxScript_new>()!;
        box.Open(new MessageBoxData { mTitle = "Open it now?" }, null);
        (box.mLabelChestName!.Text, box.mLabelGoldNum!.Text) = ("Silver chest", "240");
        box.SetLable(["240", "12", "4", "1"], box.mLabelCardNums, 1);
        (box.mContent1!.Text, box.mContent1.Object.Active) = ("80 medals open it: Silver chest", true);
        (box.mLabelMedalNum!.Text, box.mProgressBar!.Value, box.mProgressBar.Object.Active) = ("35/80", 0.44f, true);
        (box.mBtnLabelArray[3].Text, box.mLabelCostBtn!.Text, box.mBtnArray[3].Active) = ("Open now", "12", true);
    }
}
