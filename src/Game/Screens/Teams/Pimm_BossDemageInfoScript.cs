using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>Who has hit a boss of the clan hardest today, and what the best one gets.</summary>
public sealed class Pimm_BossDemageInfoScript : Component
{
    public Label? mLabelBossName;
    public Pimm_BossDemageItemScript? mFirstPimm_BossDemageItem;
    public List<DraskBagItemScript> mDraskBagItems = [];
    public ZqGridScript? mGrid;

    /// <summary>The player's own place; shown once there is one.</summary>
    public Pimm_BossDemageItemScript? mMyPimm_BossDemageItem;

    /// <summary>Who the player is, for whom there is no place yet.</summary>
    public SceneObject? mNoPlaceObj;
    public UITextureInfo? mTextureHead;
    public Label? mLabelName;
    public Label? mLabelLevel;

    public SceneObject? mNoRankObj;

    private readonly List<RankPlayerInfo> mRankPlayerInfoList = [];
    private int _level;

    public void Open(int iPVEID)
    {
        _level = iPVEID;
        Own.Clan?.SendBossDemageRankRequest(MyClan.UUID, iPVEID);
        if (Own.Info is { } profile)
        {
            ClanLook.ShowPortrait(mTextureHead, profile.mPortraitID);
            mLabelName.IfExists()?.Text = profile.mName;
            mLabelLevel.IfExists()?.Text = GameTool.ShortLevel(profile.mPlayerLevel);
        }

        if (Pimm_FightTeamBoss.LookOf(iPVEID) is { } look)
        {
            mLabelBossName.IfExists()?.Text = LocManager.GetInstance().GetText(look.mNameLocID);
        }

        var rewards = ItemFactory.GetInstance().CSVStringToShopItemList(PlayerFactory.GetInstance().GetModelEventItemByID(iPVEID)?.mMaxReward ?? "");
        for (var i = 0; i < mDraskBagItems.Count; i++)
        {
            mDraskBagItems[i].Object.Active = i < rewards.Count;
            if (i < rewards.Count)
            {
                mDraskBagItems[i].SetDisPlay(rewards[i]);
            }
        }
    }

    public void OnCloseClick() => Pimm_BossDemageInfoSgl.PopHidden();

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_PIMM_FIGHTTEAM_BOSSDEMAGE_RANK_REFRESH, (_, args) => HandleBossDemageRefreshEvent((CMD_RANK_TEAM_SC)args!));
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => Own.Clan?.SendBossDemageRankRequest(MyClan.UUID, _level));
        if (mGrid.IfExists() is { } grid)
        {
            grid.onSetCell += cell =>
            {
                var place = cell.Index;
                (cell as Pimm_BossDemageItemScript)?.SetDisplay(mRankPlayerInfoList[place], place + 1);
            };
            grid.onCellClick += (row, col, cell) => Pimm_PlayerSampleInfoSgl.GetInstance().Open(
                mRankPlayerInfoList[grid.IndexOf(row, col)].strUUID, cell, PimmPlayerSampleInfoShowMode.PimmPlayerSampleInfoShowMode_FightTeam);
        }
    }

    private void HandleBossDemageRefreshEvent(CMD_RANK_TEAM_SC reply)
    {
        if (reply.iPVEID != _level)
        {
            return;
        }

        mRankPlayerInfoList.Clear();
        mRankPlayerInfoList.AddRange(reply.szRankList);
        mGrid.IfExists()?.SetCount(mRankPlayerInfoList.Count, bResetMode: false);
        mNoRankObj.IfExists()?.Active = mRankPlayerInfoList.Count == 0;
        Show(mFirstPimm_BossDemageItem, mRankPlayerInfoList.Count > 0 ? 0 : -1);
        var own = mRankPlayerInfoList.FindIndex(entry => MyClan.IsMe(entry.strUUID));
        Show(mMyPimm_BossDemageItem, own);
        mNoPlaceObj.IfExists()?.Active = own < 0;
    }

    private void Show(Pimm_BossDemageItemScript? item, int place)
    {
        item.IfExists()?.Object.Active = place >= 0;
        if (place >= 0)
        {
            item.IfExists()?.SetDisplay(mRankPlayerInfoList[place], place + 1);
        }
    }
}

/// <summary>A place in this ranking.</summary>
public sealed class Pimm_BossDemageItemScript : ZqBaseCellScript
{
    private const int LastMedal = 3;

    public Sprite? mSpriteRank;
    public Label? mLabelRank;
    public UITextureInfo? mTextureHead;
    public Label? mLabelName;
    public Label? mLabelLevel;

    /// <summary>When the last hit was.</summary>
    public Label? mLabelState;
    public Label? mLabelDemage;

    public void SetDisplay(RankPlayerInfo entry, int iRank)
    {
        if (mSpriteRank.Exists())
        {
            mSpriteRank.Object.Active = iRank <= LastMedal;
            mSpriteRank.Image = iRank <= LastMedal ? $"ic_arena_rank_r{iRank}" : "";
        }

        mLabelRank.IfExists()?.Object.Active = iRank > LastMedal;
        mLabelRank.IfExists()?.Text = $"{iRank}";
        ClanLook.ShowPortrait(mTextureHead, entry.iHeadID);
        mLabelName.IfExists()?.Text = entry.strName;
        mLabelLevel.IfExists()?.Text = GameTool.ShortLevel(entry.iPlayerLV);
        mLabelState.IfExists()?.Text = GameManager.GetInstance().GetDscTimeDes((int)entry.iDuration);
        mLabelDemage.IfExists()?.Text = GameTool.Grouped(entry.iDamageValue);
    }
}

[Screen("BossDemageInfo", enFuncName.enFuncName_Pimm_BossDemageInfo)]
public sealed class Pimm_BossDemageInfoSgl : ScreenSgl<Pimm_BossDemageInfoSgl, Pimm_BossDemageInfoScript>
{
    public void Open(int iPVEID) => Show()?.Open(iPVEID);
}
