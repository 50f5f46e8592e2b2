using System.Globalization;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Runes;

/// <summary>Sells one rune, or says which pages need all of them.</summary>
public sealed class RuneSingleSaleBoxScript : Component
{
    private const int InUse = 1303, Spare = 1304;

    public UITextureInfo? mT;
    public Label? mRuneName;
    public Label? mDes;
    public Label? mPrice;
    public Button? mSell;

    private RuneItem? mData;

    public void SetDisplay(RuneItem data)
    {
        mData = data;
        if (RuneFactory.GetInstance().GetRuneItemByID(data.iRuneItemID) is not { } rune || Own.Runes is not { } runes)
        {
            return;
        }

        var texts = LocManager.GetInstance();
        mT.IfExists()?.SetDisplay(rune.mArtID);
        mRuneName.IfExists()?.Text = texts.GetText(rune.mName);
        mPrice.IfExists()?.Text = rune.mPrice.ToString(CultureInfo.InvariantCulture);
        var uses = runes.GetPageOnInfo(rune.mID);
        var most = uses.Select(static page => page.count).DefaultIfEmpty().Max();
        var isSpare = most < data.iRuneItemCount;
        var names = uses.Where(page => page.count == most).Select(page => RuneSystem.NameOf(runes.GetRunePageData(page.pageId)!));
        mDes.IfExists()?.Text = isSpare ? texts.GetText(Spare) : texts.Format(InUse, string.Join(", ", names));
        mSell.IfExists()?.Usable = isSpare;
    }

    public void OnSale()
    {
        if (mData is not null)
        {
            var sale = new CMD_SELL_RUNEITEM_CS();
            sale.stSellRuneItemInfoList.Add(new() { iItemBagID = mData.iRuneItemBagID, iSellCount = 1 });
            PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_SELL_RUNEITEM, csSellRuneItem = sale });
        }

        OnClose();
    }

    public void OnClose() => UIQRuneSingleSaleBoxSgl.PopHidden();
}

[Screen("UI/RuneSingleSaleBox", enFuncName.enFuncName_RuneSingleSaleBox)]
public sealed class UIQRuneSingleSaleBoxSgl : ScreenSgl<UIQRuneSingleSaleBoxSgl, RuneSingleSaleBoxScript>
{
    public void Open(RuneItem data) => Show()?.SetDisplay(data);
}
