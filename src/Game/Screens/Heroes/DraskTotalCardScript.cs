using Pimm.Core.Events;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Heroes;

/// <summary>The heroes that belong to each level of the island. Who has all of a level gets a reward.</summary>
public sealed class DraskTotalCardScript : Component
{
    private const enAchievementItemType Kind = enAchievementItemType.enAchievementItemType_BuildingRoad;

    public ZqGridScript? mGrid;
    public PimmCurrencyPropertyScript? mCurrencyProperty;

    private readonly List<HeroCollection> _collections = [];
    private readonly HashSet<int> _taken = [];

    private static int HomeLevel => TileMapEditorManager.GetInstanceWithoutCreate()?.BaseHandler.IfExists()?.BaseParam.base_lv ?? 0;

    public void Open()
    {
        mCurrencyProperty.IfExists()?.SetDisplay(Currencies.Diamonds, Currencies.Gold);
        _collections.Clear();
        _collections.AddRange(CollectionRules.All(GameRes.Tables));
        Query();
    }

    public void OnCloseClick() => DraskTotalCardSgl.PopHidden();

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => Query());
        this.Listen(GlobalEventDef.EVENT_PLAYERINFO_REFRESHACHIEVEMENT, (_, args) =>
            HandlePlayerRefreshAchievementEvent(((EventArgs_PlayerAchievemnetQueue)args!).data));
        this.Listen(GlobalEventDef.EVENT_PLAYERINFO_ACHIEVEMENT_RECEIVE, (_, args) =>
            HandleAchievementReceiveEvent(((EventArgs_AchievementeReceive)args!).data));
        if (mGrid.Exists())
        {
            mGrid.onSetCell += HandleSetCell;
        }
    }

    /// <summary>The hall's red dot is asked for again, too: merging may have taken a hero away.</summary>
    private static void Query()
    {
        Own.Profile?.SendQueryAchievementRequest(Own.Info?.mUUID ?? "", Kind);
        Own.Profile?.SendAchievementRedRequest(Kind);
    }

    private void HandlePlayerRefreshAchievementEvent(CMD_PLAYERINFO_ACHIEVEMENT_SC reply)
    {
        if (reply.iAchievementItemType != Kind || !mGrid.Exists())
        {
            return;
        }

        _taken.Clear();
        _taken.UnionWith(reply.szAchievementList.Where(entry => entry.bGetReward).Select(entry => entry.iAchievementID));
        var isFirst = mGrid.mCnt == 0;
        mGrid.SetCount(_collections.Count, bResetMode: false);
        if (isFirst && HomeLevel > 2)
        {
            // The levels that were reached before are most likely complete.
            mGrid.MoveTargetPosByIndex(Math.Min(HomeLevel, _collections.Count) - 1, mGrid.iCellHeight);
        }
    }

    private void HandleSetCell(ZqBaseCellScript cell)
    {
        if (cell is DraskTotalCardItemScript card)
        {
            var collection = _collections[cell.mRow];
            card.SetDisPlay(collection, _taken.Contains(collection.Reward.mAchievementID));
            card.Claimed = Claim;
        }
    }

    private static void Claim(int achievement) => Own.Profile?.SendAchievementRewardRequest(achievement, isToken: false);

    private void HandleAchievementReceiveEvent(CMD_PLAYERINFO_ACHIEVEMENT_RECEIVE_SC reply)
    {
        if (mGrid.IfExists()?.GetListData().OfType<DraskTotalCardItemScript>().FirstOrDefault(card => card.Achievement == reply.iAchievementID) is not { } card)
        {
            return;
        }

        if (reply.iResult != 0)
        {
            // It stays there to be claimed.
            card.Release();
            Feedback.Warn();
            return;
        }

        _taken.Add(reply.iAchievementID);
        card.PlayAnimation(mCurrencyProperty.IfExists()?.Object);
        Own.Profile?.SendAchievementRedRequest(Kind);
    }
}

[Screen("DraskTotalCard", enFuncName.enFuncName_DraskTotalCard, hidesBottom: true)]
public sealed class DraskTotalCardSgl : ScreenSgl<DraskTotalCardSgl, DraskTotalCardScript>
{
    public void Open() => Show()?.Open();

    [Door(enFunctionOpen.KEY_PLACE_COLLECTION)]
    private static void Enter(enFunctionOpen function) => GetInstance().Open();
}
