using System.Globalization;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Shared.Protocol;
using Pimm.Shared.Tables;

namespace Pimm.Game.Screens.Rooms;

/// <summary>Chooses the kind of a battle of one's own, and one of the maps that there are for it.</summary>
public sealed class UITypeSwitch : Component
{
    public const int ForAll = 0, Team = 1, Duel = 2;

    private const int FirstWinChest = 26, FirstWinToday = 96100, FirstWinDone = 96101;

    /// <summary>The tabs: everybody for himself, teams, one against one.</summary>
    public Sprite? mSprite0;
    public Sprite? mSprite1;
    public Sprite? mSprite2;
    public Label? mLable0;
    public Label? mLable1;
    public Label? mLable2;

    public SceneObject? mGrid;
    public ScrollView? mScrllView;
    public Template? mMapSelectItemPfb;

    /// <summary>What is to be done on the chosen map.</summary>
    public Label? mLabelRule;

    /// <summary>Leads to where the player draws a map, if the chosen one is such.</summary>
    public SceneObject? mDraw;

    /// <summary>Cards can be tried alone.</summary>
    public SceneObject? mPracticeObj;

    /// <summary>What the first win of the day with the chosen kind brings, or that it was won.</summary>
    public Label? mFirstWin;
    public SceneObject? mFirstWinObj;

    /// <summary>Opens with so many first wins.</summary>
    public Label? mFirstWins;
    public SceneObject? mChestRedObj;

    private readonly List<MapSelectItemScript> mapItemObjList = [];
    private List<Rows.SceneItem> mapList = [];
    private int mSelectIndex = -1;
    private int mMapIndex;
    private List<RuleInfo> _today = [];

    /// <param name="map">The map to begin with, if the kind still has it.</param>
    public void SetDisplay(int iDefaultIndex, int map = 0)
    {
        Set(iDefaultIndex);
        if (mapList.FindIndex(row => row.mID == map) is > 0 and var place)
        {
            MapClick(place);
        }
    }

    public int GetSelectIndex() => mSelectIndex;

    public void OnTypeClickEvent(int type) => Set(type);

    /// <summary>How is fought on the chosen map.</summary>
    public RoomGameRule GetRule() => (RoomGameRule)(mapList.ElementAtOrDefault(mMapIndex)?.mRule ?? (int)RoomGameRule.enRoomGameRule_None);

    /// <summary>The chosen map; 0 while there is none, and then no battle can be made.</summary>
    public int GetMapId() => mapList.ElementAtOrDefault(mMapIndex)?.mID ?? 0;

    public void OnDrawClick() => DrawingBoardSgl.GetInstance().Enter();

    public void OnLeftBtnClick() => MapClick(Math.Max(mMapIndex - 1, 0));

    public void OnRightBtnClick() => MapClick(Math.Min(mMapIndex + 1, mapItemObjList.Count - 1));

    /// <summary>Whoever hasn't been offered the lesson yet has it now, and isn't asked later whether he would like to practice.</summary>
    public void OnPracticeClick() => CardLesson.Begin(hasWords: CardLesson.TakeOffer());

    /// <summary>The chest of first wins. Diamonds take the place of those that are missing.</summary>
    public void OnChestClick()
    {
        if (Missing() > 0)
        {
            ChestOffer.Open(FirstWinChest, new()
            {
                mstrTime = -1,
                mFristWinToOpen = Needed,
                mCost = Prices.Medals(Missing(), PlayerFactory.GetInstance().GetGlobalValue(enGlobal.KEY_DIAMOND_MEDAL)),
            });
        }
        else
        {
            Own.Shop?.SendBuyShopItemRequest(FirstWinChest);
        }
    }

    public void MapClick(int mapIndex)
    {
        mMapIndex = Math.Max(mapIndex, 0);
        for (var i = 0; i < mapItemObjList.Count; i++)
        {
            mapItemObjList[i].SetHighLight(i == mMapIndex);
        }

        if (mScrllView.Exists() && mapItemObjList.ElementAtOrDefault(mMapIndex) is { } tile)
        {
            mScrllView.CenterOn(tile.Object);
        }

        var kind = BattleKinds.Of(GetRule(), GetMapId());
        mLabelRule.IfExists()?.Text = LocManager.GetInstance().GetText(PlayerFactory.GetInstance().GetGameEntryByID(kind?.Entry ?? -1)?.mModeDesID ?? 0);
        mDraw.IfExists()?.Active = kind is { IsDrawn: true };
        mPracticeObj.IfExists()?.Active = kind is { PlaysCards: true };
        ShowFirstWin();
    }

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_UI_BATTLE_REFRESH, (_, args) =>
        {
            _today = (args as EventArgs_BattleColumnEvent?)?.data.szRuleInfo ?? [];
            ShowFirstWin();
        });
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_BUY_SHOPITEM_FINISH, (_, _) => ShowFirstWin());
    }

    /// <summary>A battle may have changed it.</summary>
    protected override void SwitchedOn() => Own.Profile?.SendBattleColumnRequest();

    private static int Needed => PlayerFactory.GetInstance().GetGlobalInt(enGlobal.KEY_VICTORYBOX_UNLOCK);

    private static int Won => Own.Info?.mMedalCountFirstWin ?? 0;

    private static int Missing() => Needed - Won;

    private void ShowFirstWin()
    {
        var entry = PlayerFactory.GetInstance().GetGameEntryByID(BattleKinds.Of(GetRule(), GetMapId())?.Entry ?? -1);
        var texts = LocManager.GetInstance();
        mFirstWinObj.IfExists()?.Active = entry is { mShipOrder: not 0 } && _today.Count > 0;
        mFirstWin.IfExists()?.Text = _today.Exists(kind => kind.iId == entry?.mID && kind.bFirstWin)
            ? texts.GetText(FirstWinDone)
            : texts.Format(FirstWinToday, entry?.mFirstGoldReward ?? 0);
        // Those above stay for the next chest.
        mFirstWins.IfExists()?.Text = string.Create(CultureInfo.InvariantCulture, $"{Math.Min(Won, Needed)}/{Needed}");
        mChestRedObj.IfExists()?.Active = Missing() <= 0;
    }

    private static int TabOf(BattleKind kind) => kind.IsDuel ? Duel : kind.HasSides ? Team : ForAll;

    private static IEnumerable<Rows.SceneItem> MapsOf(BattleKind kind) =>
        SceneFactory.GetInstance().GetSceneItemListByType((int)kind.Rule).Where(map => BattleKinds.Of(kind.Rule, map.mID) == kind);

    /// <summary>Each kind begins with its first map. Choosing the same one again changes nothing.</summary>
    private void Set(int iSelectIndex)
    {
        if (iSelectIndex == mSelectIndex)
        {
            return;
        }

        mSelectIndex = iSelectIndex;
        mapItemObjList.Clear();
        mapList = [.. BattleKinds.All.Where(kind => TabOf(kind) == iSelectIndex).SelectMany(MapsOf)];
        if (mGrid.Exists())
        {
            mGrid.DestroyChildren();
            foreach (var map in mapList)
            {
                if (mMapSelectItemPfb?.Create(mGrid)?.Get<MapSelectItemScript>() is { } tile)
                {
                    tile.SetDisplay(map.mID, mapItemObjList.Count, MapClick);
                    mapItemObjList.Add(tile);
                }
            }
        }

        MapClick(0);

        // The strip begins with it, and needn't glide there.
        mScrllView.IfExists()?.BackToStart();
        ShowTab(mSprite0, mLable0, ForAll);
        ShowTab(mSprite1, mLable1, Team);
        ShowTab(mSprite2, mLable2, Duel);
    }

    private void ShowTab(Sprite? tab, Label? caption, int type)
    {
        tab.IfExists()?.Image = type == mSelectIndex ? "tab_on" : "tab";
        caption.IfExists()?.Text = LocManager.GetInstance().GetText(type switch
        {
            ForAll => enLanguage.KEY_FUNC_CREATEGAME_TYPE_1,
            Team => enLanguage.KEY_FUNC_CREATEGAME_TYPE_0,
            _ => enLanguage.KEY_FUNC_CREATEGAME_TYPE_2,
        });
    }
}
