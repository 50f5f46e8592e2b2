using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Runes;

/// <summary>Sells spare runes of all qualities in one go.</summary>
public sealed class RuneBulkSaleScript : Component
{
    private const int Title = 256, SellAll = 1371, GoAhead = 656, NothingTicked = 93532;

    public ScrollView? mSPanel;
    public SceneObject? mGrid;
    public Button? mAllSelect;

    /// <summary>Shown when there is nothing to sell.</summary>
    public SceneObject? mDes;

    public Button[] mBtnQs = [];
    public Template? mRuneBulkSaleItemPfb;

    private List<RuneBulkSaleData> mSaleDatas = [];
    private int mQuality = 1;
    private bool mSelectAllState;

    public void Open()
    {
        (mSaleDatas, mQuality) = (Own.Runes?.GetCanBulkSaleRuneList() ?? [], 1);
        RefreshUI(true);
    }

    public void RefreshUI(bool resetGridPos)
    {
        RuneBagScript.MarkQuality(mBtnQs, mQuality);
        mGrid.IfExists()?.DestroyChildren();
        var shown = GetSaleDatas(mQuality);
        mDes.IfExists()?.Active = shown.Count == 0;
        foreach (var rune in shown)
        {
            mRuneBulkSaleItemPfb?.Create(mGrid).Get<RuneBulkSaleItemScript>()?.RefreshUI(this, rune);
        }

        CheckSelectAllBtn();
        if (resetGridPos)
        {
            mSPanel.IfExists()?.BackToStart();
        }
    }

    public void BtnQ(int quality)
    {
        mQuality = quality;
        RefreshUI(true);
    }

    public void CheckSelectAllBtn()
    {
        mSelectAllState = GetSaleDatas(mQuality) is { Count: > 0 } shown && shown.TrueForAll(static rune => rune.choose);
        mAllSelect.IfExists()?.Image = mSelectAllState ? "anniu_dagou5" : "diban_22";
    }

    public void BtnSelectAll()
    {
        var isChosen = !mSelectAllState;
        GetSaleDatas(mQuality).ForEach(rune => rune.choose = isChosen);
        RefreshUI(false);
    }

    public void BtnSale()
    {
        var chosen = mSaleDatas.FindAll(static rune => rune.choose);
        var total = chosen.Sum(static rune => rune.count * (RuneFactory.GetInstance().GetRuneItemByID(rune.runeId)?.mPrice ?? 0));
        if (total > 0)
        {
            var question = LocManager.GetInstance().Format(SellAll, GameTool.Grouped(total));
            Question.Ask(question, () => Sell(chosen), isLoss: true, Title, (int)enLanguage.KEY_FEEDBACK_CANCEL, GoAhead);
        }
        else
        {
            Feedback.Warn(NothingTicked);
        }
    }

    public void OnClose() => Object.Active = false;

    private List<RuneBulkSaleData> GetSaleDatas(int quality) =>
        mSaleDatas.FindAll(rune => RuneFactory.GetInstance().GetRuneItemByID(rune.runeId)?.mQuilty == quality);

    private void Sell(List<RuneBulkSaleData> chosen)
    {
        var sale = new CMD_SELL_RUNEITEM_CS();
        sale.stSellRuneItemInfoList.AddRange(chosen.Select(static rune => new SellRuneItemInfo { iItemBagID = rune.bagId, iSellCount = rune.count }));
        PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_SELL_RUNEITEM, csSellRuneItem = sale });
        if (this.Exists())
        {
            OnClose();
        }
    }
}

/// <summary>Spare copies of a rune, to be ticked.</summary>
public sealed class RuneBulkSaleItemScript : Component
{
    public UITextureInfo? mT;
    public Label? mCount;
    public Label? mName;
    public List<RuneZonePropTextScript> mPropTexts = [];
    public Sprite? mBtnSelect;

    private RuneBulkSaleData? mData;
    private RuneBulkSaleScript? mPrtSpt;

    public void RefreshUI(RuneBulkSaleScript prtSpt, RuneBulkSaleData data)
    {
        (mPrtSpt, mData) = (prtSpt, data);
        if (RuneFactory.GetInstance().GetRuneItemByID(data.runeId) is { } rune)
        {
            mT.IfExists()?.SetDisplay(rune.mArtID);
            mCount.IfExists()?.Text = $"x{data.count}";
            mName.IfExists()?.Text = LocManager.GetInstance().GetText(rune.mName);
            RuneZonePropTextScript.Fill(mPropTexts, rune.mID);
        }

        SetSelectBtn(data.choose);
    }

    public void OnBtnSelect()
    {
        if (mData is not null)
        {
            SetSelectBtn(mData.choose = !mData.choose);
            mPrtSpt.IfExists()?.CheckSelectAllBtn();
        }
    }

    private void SetSelectBtn(bool b) => mBtnSelect.IfExists()?.Image = b ? "anniu_dagou5" : "diban_22";
}
