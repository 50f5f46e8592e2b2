using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Shops;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Tasks;

/// <summary>One of the first seven days, and what it brings.</summary>
public sealed class SevenRewardItem : Component
{
    private const int Take = 1727, Taken = 1728, InDays = 1763, Tomorrow = 93308;

    public Sprite? mDaySpriteBg;
    public Label? mLabelDay;
    public Label? mLabelIndex;
    public Label? mLabelName;
    public RewardRow? mTextureInfo;
    public SceneObject? mGetObj;
    public SceneObject? mRewardEffectObj;

    private int mDay;

    /// <summary>0 if the day brings something else first.</summary>
    private int _hero;

    /// <summary>The player may take it.</summary>
    public bool mIsSelect { get; private set; }

    public void SetDisplay(Rows.SevenDayAwardItem? row, bool isGet, bool isSelect, int iCanQueryDay)
    {
        Object.Active = row is not null;
        if (row is null)
        {
            return;
        }

        mIsSelect = isSelect;
        mGetObj.IfExists()?.Active = isGet;
        mRewardEffectObj.IfExists()?.Active = isSelect;
        mDaySpriteBg.IfExists()?.Image = isSelect ? "bg_7day_item_on" : "bg_7day_item";
        mDaySpriteBg.IfExists()?.Alpha = isGet ? 0.55f : 1;
        var texts = LocManager.GetInstance();
        mLabelIndex.IfExists()?.Text = $"{row.mDayID}";
        var left = row.mDayID - iCanQueryDay;
        mLabelDay.IfExists()?.Text = isSelect ? texts.GetText(Take)
            : isGet ? texts.GetText(Taken)
            : left == 1 ? texts.GetText(Tomorrow)
            : texts.Format(InDays, left);
        if (mDay != row.mDayID)
        {
            mDay = row.mDayID;
            mTextureInfo.IfExists()?.SetDisPlay(row.mLoginRewared);
            _hero = Cells.Awards(row.mLoginRewared) is [{ Type: (int)enAwardType.enAwardType_Tank } hero, ..] ? hero.Id : 0;

            // A touch of a hero's picture shows the hero, not its name.
            mTextureInfo.IfExists()?.Object.GetAllBelow<HitArea>().ForEach(area => area.Enabled = _hero == 0);
            mLabelName.IfExists()?.Text = ItemFactory.GetInstance().CSVStringToShopItemList(row.mLoginRewared) is [var first, ..]
                ? DraskBagItemScript.Describe(first).Text.Split('\n')[0]
                : "";
        }
    }

    /// <summary>Takes what waits. A hero of another day can be looked at.</summary>
    public void OnReceiveClick()
    {
        if (mIsSelect)
        {
            Object.GetAbove<SevenRewardScript>()?.OnReceiveClick();
        }
        else if (_hero > 0)
        {
            UIBuyTankSgl.GetInstance().Open(_hero);
        }
    }
}
