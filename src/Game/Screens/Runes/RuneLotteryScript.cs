using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Runes;

/// <summary>Draws runes for gold, and a few for nothing.</summary>
public sealed class RuneLotteryScript : Component
{
    private const int LeftToday = 1202, NextFree = 1203, Free = 1206, NoGold = 644, ComeBack = 93500, FreeNow = 93531;
    private const int Ten = 10;

    public UIProperty? mUIProp;
    public Label? mLblGoldDes;
    public Label? mLblGoldDes2;
    public Label? mLblGoldOneCost;
    public Label? mLblGoldSomeCost;
    public SceneObject? mSptGoldRed;

    /// <summary>Grey while fewer runes are left today than they draw. A touch tells how many.</summary>
    public Button? mBtnOne;
    public Button? mBtnTen;

    private CMD_OPEN_CHEST_DETAIL_SC? mData;

    /// <summary>When the next free draw may be taken.</summary>
    private double _freeAt;

    private static LocManager Texts => LocManager.GetInstance();

    private int SecondsLeft => Math.Max((int)Math.Ceiling(_freeAt - Clock.RealNow), 0);

    public void RefreshUI(CMD_OPEN_CHEST_DETAIL_SC? data)
    {
        if (data is not null)
        {
            (mData, _freeAt) = (data, Clock.RealNow + data.iGoldFreeEndTime);
        }

        Cancel(subTime);
        mUIProp.IfExists()?.SetDisplay();
        if (mData is null)
        {
            return;
        }

        mLblGoldDes.IfExists()?.Text = mData.iGoldRemainCount > 0 ? Texts.Format(LeftToday, mData.iGoldRemainCount) : Texts.GetText(ComeBack);
        mLblGoldSomeCost.IfExists()?.Text = GameTool.Grouped(Cells.Int(Setting(enGlobal.KEY_EQUIPZONE_LOSOMECOST)));
        mBtnOne.IfExists()?.Grey = mData.iGoldRemainCount < 1;
        mBtnTen.IfExists()?.Grey = mData.iGoldRemainCount < Ten;
        ShowFree();
        Every(1, 1, subTime);
    }

    public void OnGoldBuyOne()
    {
        if (HasLeft(1) && (checkFree() || CanPay(enGlobal.KEY_EQUIPZONE_LOONECOST)))
        {
            RuneSystem.SendDraw(OpenType.en_OpenType_One);
        }
    }

    public void OnGoldBuySome()
    {
        if (HasLeft(Ten) && CanPay(enGlobal.KEY_EQUIPZONE_LOSOMECOST))
        {
            RuneSystem.SendDraw(OpenType.en_OpenType_Multi);
        }
    }

    public bool checkFree() => mData is { iGoldLeftFreeCount: >= 1 } && SecondsLeft == 0;

    private bool HasLeft(int count)
    {
        if (mData is { } today && today.iGoldRemainCount < count)
        {
            Feedback.Warn(Texts.Format(LeftToday, today.iGoldRemainCount));
            return false;
        }

        return true;
    }

    private static string Setting(enGlobal key) => PlayerFactory.GetInstance().GetGlobalValue(key);

    private static string preZero(int i) => i.ToString("00", CultureInfo.InvariantCulture);

    private static bool CanPay(enGlobal price)
    {
        if ((GameManager.GetInstance().GetActor()?.GetGold() ?? 0) >= Cells.Int(Setting(price)))
        {
            return true;
        }

        Feedback.Warn(NoGold);
        if (price == enGlobal.KEY_EQUIPZONE_LOSOMECOST)
        {
            UIMessageBoxSgl.GetInstance().Open(enMessageGetMoreType.enType_Gold);
        }

        return false;
    }

    private void subTime() => ShowFree();

    private void ShowFree()
    {
        if (mLblGoldDes2.Exists())
        {
            mLblGoldDes2.Object.Active = mData?.iGoldLeftFreeCount > 0;
            mLblGoldDes2.Text = checkFree()
                ? Texts.Format(FreeNow, mData!.iGoldLeftFreeCount)
                : Texts.Format(
                    NextFree, preZero(SecondsLeft / 60), preZero(SecondsLeft % 60),
                    mData?.iGoldLeftFreeCount ?? 0, Setting(enGlobal.KEY_EQUIPZONE_GOLDDAILYFREECOUNT));
        }

        mLblGoldOneCost.IfExists()?.Text = checkFree() ? Texts.GetText(Free) : GameTool.Grouped(Cells.Int(Setting(enGlobal.KEY_EQUIPZONE_LOONECOST)));
        mSptGoldRed.IfExists()?.Active = checkFree();
    }
}
