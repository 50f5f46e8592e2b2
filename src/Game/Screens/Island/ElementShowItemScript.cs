using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Hall;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Island;

/// <summary>One element of a family: still to be found, found with a reward that waits, or known.</summary>
public sealed class ElementShowItemScript : ZqBaseCellScript
{
    private const int LevelText = 1449;

    private static readonly Color Dark = new(73 / 225f, 73 / 225f, 73 / 225f, 0.8f);

    public Label? mLabelName;
    public Label? mLabelLevel;
    public Label? mLabelDes;

    /// <summary>Where the model stands.</summary>
    public SceneObject? mTexture;

    /// <summary>The reward, which moves until it is taken.</summary>
    public SceneObject? mSuoObj;

    /// <summary>Leads to the next cell.</summary>
    public SceneObject? mArrowObj;

    /// <summary>Shown over what is still to be found, over a reward that waits, and over both.</summary>
    public SceneObject? mLockObj;
    public SceneObject? mLockObj2;
    public SceneObject? mLockObj3;

    private Rows.ElementItem? mElementItem;
    private bool _isAsked;

    public int m_BlockID => mElementItem?.mBlockID ?? 0;

    /// <summary>Not yet found.</summary>
    public bool mIsLock { get; private set; }

    /// <summary>Found, with a reward that waits.</summary>
    public bool mIsClick { get; private set; }

    public void SetDisPlay(Rows.ElementItem data, bool isEnd)
    {
        (mElementItem, _isAsked) = (data, false);
        var texts = LocManager.GetInstance();
        mLabelName.IfExists()?.Text = texts.Format(data.mElementColor, ElementFactory.NameOf(data));
        mLabelLevel.IfExists()?.Text = texts.Format(LevelText, data.mBlockLv);
        mLabelDes.IfExists()?.Text = texts.Format(data.mPimmMapDes, data.mPimmEnergy);
        mArrowObj.IfExists()?.Active = !isEnd;
        if (mTexture.Exists())
        {
            ElementDisplay.ShowModel(data.mBlockID, mTexture);
        }

        Mark();
    }

    /// <summary>Takes the reward for having found it.</summary>
    public void OnGet()
    {
        if (!mIsClick || mIsLock || _isAsked || mElementItem is not { } element || Own.Shop is not { } shop)
        {
            return;
        }

        _isAsked = true;
        shop.SendBuyShopItemRequest(element.mClickShopId, onEnd: purchase => OnClaimed(element.mBlockID, purchase), discovery: element.mBlockID);
    }

    /// <summary>The player has the reward, even if the cell has gone or shows something else by now.</summary>
    private void OnClaimed(int element, EventArgs_Buy_ShopItem_Finish? purchase)
    {
        _isAsked = false;
        if (purchase is not { } claimed)
        {
            return;
        }

        NewElements.Claimed(element);
        ElementFactory.SendElementsToMap(claimed.awardUnit);
        Fly(claimed.awardUnit ?? []);
        if (this.Exists())
        {
            Mark();
        }
    }

    private void Fly(List<AwardUnit> reward)
    {
        if (this.Exists() && mSuoObj.Exists() && World.First<MainTapScript>() is { } hall)
        {
            Gains.Fly(reward, mSuoObj, currency => currency switch
            {
                enPropId.enPropId_Gold => hall.GetGoldObj(),
                enPropId.enPropId_Diamond => hall.GetDiamondObj(),
                _ => null,
            });
        }
    }

    private void Mark()
    {
        mIsLock = TileMapEditorManager.IsElementLocked(m_BlockID);
        mIsClick = NewElements.IsWaiting(m_BlockID);
        var isDark = mIsLock || mIsClick;
        mLockObj.IfExists()?.Active = mIsLock;
        mLockObj2.IfExists()?.Active = !mIsLock && mIsClick;
        mLockObj3.IfExists()?.Active = isDark;
        mLabelName.IfExists()?.Object.Active = !isDark;
        mLabelDes.IfExists()?.Object.Active = !isDark;
        if (mTexture.Exists())
        {
            GameTool.SetElementColor(mTexture, isDark ? Dark : Color.White);
        }
    }
}
