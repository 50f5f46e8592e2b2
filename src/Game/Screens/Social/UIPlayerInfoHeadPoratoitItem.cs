using Pimm.Engine.Ui;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Social;

/// <summary>One of the portraits.</summary>
public sealed class UIPlayerInfoHeadPoratoitItem : ZqBaseCellScript
{
    public UIHeadPortrait? mHeadPortrait;

    /// <summary>Marks the chosen one.</summary>
    public Sprite? mHeadPortraitBorder;

    public int mHeadPortraitID { get; private set; }

    public void SetDisPlay(Rows.HeadPortraitItem row, bool isSelect)
    {
        mHeadPortraitID = row.mID;
        mHeadPortrait.IfExists()?.SetDisplay(row.mIcon);
        mHeadPortraitBorder.IfExists()?.Image = isSelect ? "duiqi_0" : "tx_di1";
    }
}
