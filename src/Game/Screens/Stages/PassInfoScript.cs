using System.Globalization;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Stages;

/// <summary>Who has passed a stage fastest: up to three players behind as many tabs.</summary>
public sealed class PassInfoScript : Component
{
    private const int Ranks = 3;

    public PassPlayerItemScript? mPassPlayerItem;
    public SceneObject? mNoPass;
    public UITabList? mTabList;
    public Label? mName;
    public SceneObject? mPassObj;

    private CMD_QUERY_RANKPVE_SC mData = new();
    private int _stage;

    public void SetDisplay(int iPVEId, string name)
    {
        _stage = iPVEId;
        mName.IfExists()?.Text = name;
        mNoPass.IfExists()?.Active = false;
        mPassObj.IfExists()?.Active = false;
        Own.Stages?.SendQueryRankPVEInfo(iPVEId);
    }

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_PVE_RANK_QUERY, HandleQueryPVERankCallBack);
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => Own.Stages?.SendQueryRankPVEInfo(_stage));
    }

    /// <summary>Several stages may have been asked for; only the own one counts.</summary>
    private void HandleQueryPVERankCallBack(int iEventID, object? args)
    {
        if (args is not EventArgs_PVERankQueryInfo { data: { } reply } || reply.iPVEID != _stage)
        {
            return;
        }

        mData = reply;
        var passed = reply.iResult == 0 ? reply.lstRank.Count : 0;
        mNoPass.IfExists()?.Active = passed == 0;
        mPassObj.IfExists()?.Active = passed > 0;
        if (mTabList.Exists())
        {
            mTabList.SetTabList(Enumerable.Range(0, Math.Min(passed, Ranks)));
            mTabList.SetDisplay(0, OnTabStateChange);
        }
    }

    private void OnTabStateChange(int iIndex, UITabListItem tabItem, bool bSelected, int iSelectIndex)
    {
        tabItem.mSprite.IfExists()?.Image = bSelected ? "btn_class_filter_on" : "btn_class_filter";
        if (bSelected && mData.lstRank.ElementAtOrDefault(iIndex) is { } player)
        {
            mPassPlayerItem.IfExists()?.SetDisplay(player);
        }
    }
}

/// <summary>A player who has passed a stage, and with whom.</summary>
public sealed class PassPlayerItemScript : Component
{
    public Widget? mPassTank;
    public Label? mLabelName;
    public Label? mLabelTime;
    public Template? tankItemPrefab;
    public UITextureInfo? mHeadTexture;

    /// <summary>What the heroes cost on average.</summary>
    public Label? mConsumeLabel;

    public void SetDisplay(curRankPVEInfo player)
    {
        mLabelName.IfExists()?.Text = player.strName;
        mLabelTime.IfExists()?.Text = GameTool.GetInstance().GetFreeChestDscTimeBySecond(player.iGameDuration);
        mHeadTexture.IfExists()?.SetDisplay(PlayerFactory.GetInstance().GetHeadPortraitIcon(player.iHeadID));
        if (!mPassTank.Exists())
        {
            return;
        }

        mPassTank.Object.DestroyChildren();
        var costs = new List<int>();
        foreach (var hero in player.lstTankInfoCommander)
        {
            if (tankItemPrefab?.Create(mPassTank.Object)?.Get<MapStageCardItem>() is { } card)
            {
                card.SetDisPlay(hero.iTankID, 1);
                if (card.heroItem is { } row)
                {
                    costs.Add(row.mEnergyPoint);
                }
            }
        }

        mConsumeLabel.IfExists()?.Text = (costs.Count > 0 ? costs.Average() : 0).ToString("0.0", CultureInfo.InvariantCulture);
    }
}
