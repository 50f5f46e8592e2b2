using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Runes;

/// <summary>All runes of a quality, those that the player has in colour.</summary>
public sealed class RuneBagScript : Component
{
    public ScrollView? mSPanel;
    public SceneObject? mGrid;
    public RuneBulkSaleScript? mRuneBulkSaleScript;
    public Template? mItemPfb;
    public Button[] mBtnQs = [];

    private int mQuality = 1;

    public void Open(CMD_REQ_ITEMBAG_INFO_SC data)
    {
        mRuneBulkSaleScript.IfExists()?.Object.Active = false;
        RefreshUI(true, data);
    }

    public void RefreshUI(bool isResetPos, CMD_REQ_ITEMBAG_INFO_SC? data)
    {
        if (data is not null)
        {
            Own.Runes?.SetRuneBagData(data);
        }

        MarkQuality(mBtnQs, mQuality);
        mGrid.IfExists()?.DestroyChildren();
        foreach (var rune in RuneFactory.GetInstance().GetRuneItemList().Where(rune => rune.mQuilty == mQuality))
        {
            mItemPfb?.Create(mGrid).Get<RuneBagItemScript>()?.RefreshUI(rune.mID, Own.Runes?.GetRuneBagItem(rune.mID));
        }

        if (isResetPos)
        {
            mSPanel.IfExists()?.BackToStart();
        }
    }

    public void BtnQ(int quality)
    {
        mQuality = quality;
        RefreshUI(true, null);
    }

    public void SellSome()
    {
        if (mRuneBulkSaleScript.Exists())
        {
            mRuneBulkSaleScript.Object.Active = true;
            mRuneBulkSaleScript.Open();
        }
    }

    internal static void MarkQuality(Button[] buttons, int quality)
    {
        if (quality < 1 || quality > buttons.Length)
        {
            Log.Error("mQuality out of range");
        }

        foreach (var (place, button) in buttons.Index())
        {
            RunePageTopScript.SetQBtn(button, place == quality - 1);
        }
    }
}

/// <summary>A rune in the bag. Those that the player lacks are grey.</summary>
public sealed class RuneBagItemScript : Component
{
    private const int HowMany = 1210;

    public UITextureInfo? mT;
    public Label? mCount;
    public Label? mName;
    public List<RuneZonePropTextScript> mPropTexts = [];

    private int mCnt;
    private RuneItem? mData;

    public void RefreshUI(int runeId, RuneItem? data)
    {
        (mData, mCnt) = (data, data?.iRuneItemCount ?? 0);
        if (RuneFactory.GetInstance().GetRuneItemByID(runeId) is not { } rune)
        {
            Log.Error("wrong runeId");
            return;
        }

        var texts = LocManager.GetInstance();
        mT.IfExists()?.SetDisplay(rune.mArtID);
        mCount.IfExists()?.Text = texts.Format(HowMany, mCnt);
        mName.IfExists()?.Text = texts.GetText(rune.mName);
        RuneZonePropTextScript.Fill(mPropTexts, runeId, isFixColor: true);
        if (Object.Get<Widget>() is { } card)
        {
            (card.Grey, card.Alpha) = mCnt > 0 ? (false, 1) : (true, 0.6f);
        }
    }

    public void BtnClick()
    {
        if (mCnt > 0 && mData is not null)
        {
            UIQRuneSingleSaleBoxSgl.GetInstance().Open(mData);
        }
    }
}
