using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Gallery.Entries;

internal class MessageBoxEntry : GalleryEntry
{
    public override string Template => "MessageBox";

    protected virtual MessageBoxData Data => new()
    {
        mTitle = "Leave the clan?",
        mContent = "The Pepper Mills will miss you, and so will your tower in their village.",
        mLeftBtnDes = "Stay",
        mRightBtnDes = "Leave",
        mIsLoss = true,
    };

    public override void Fill(SceneObject shown) => shown.Get<UIMessageBoxScript>()!.Open(Data, _ => UIMessageBoxSgl.Hidden());
}

internal sealed class MessageBoxNoticeEntry : MessageBoxEntry
{
    protected override MessageBoxData Data => new()
    {
        mMessageBoxType = enMessageBoxType.enType_OK,
        mShowClose = false,
        mTitle = "New version",
        mContent = "There is more to play with. It only has to be fetched.",
        mMidBtnDes = "Fetch it",
    };
}

internal sealed class MessageBoxPlayerEntry : MessageBoxEntry
{
    protected override MessageBoxData Data => new()
    {
        mMessageBoxShowType = enMessageBoxShowType.enType_Player,
        mTitle = "Invitation",
        mPlayerName = "Countess Late",
        mContent = "Come into my team. There is a place beside the drum.",
        mHeadID = 3,
        mRank = 1,
        mDanID = 1,
        mLeftBtnDes = "No",
        mRightBtnDes = "Join",
    };
}

internal sealed class MessageBoxCostEntry : MessageBoxEntry
{
    protected override MessageBoxData Data => new()
    {
        mMessageBoxType = enMessageBoxType.enType_COST_CANCEL,
        mMessageBoxShowType = enMessageBoxShowType.enType_Arena,
        mTitle = "One more fight",
        mContent = "The arena is closed for today. The keeper could be talked round, though.",
        strCostXml = "1#1#500#1#2#20",
        mArenaContent = "Two fights are left to buy",
        mLeftBtnDes = "Not today",
        mRightBtnDes = "Fight",
        mCost = 20,
    };
}

internal sealed class MessageBoxGetMoreEntry : MessageBoxEntry
{
    public override void Fill(SceneObject shown) => shown.Get<UIMessageBoxScript>()!.OpenGetMore(enMessageGetMoreType.enType_Gold, "");
}
