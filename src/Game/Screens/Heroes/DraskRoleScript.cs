using System.Globalization;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Shops;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Heroes;

/// <summary>The player's heroes, by people, job and quality. A second page is the album of all heroes that there are.</summary>
public sealed class DraskRoleScript : Component
{
    private const int HeroOfLesson = 17;
    private const int Album = 1;

    /// <summary>The lowest quality of each colour, from green to orange.</summary>
    private static readonly int[] FirstOfColors = [1, 2, 4, 6];

    /// <summary>How many cells show red dots: a hint for everybody would be none.</summary>
    private const int CellsWithRedDots = 5;

    private const float SecondsBetweenCells = 0.05f, SecondsOfCell = 0.2f;

    /// <summary>News come in swarms.</summary>
    private const float SecondsToRefresh = 0.5f;

    public ZqGridScript? mGrid;

    /// <summary>Peoples, jobs, qualities. The first of each list is for all.</summary>
    public UITabList? mTabList;
    public UITabList? mJobTabs;
    public UITabList? mQualityTabs;

    public Label? mHeroBags;
    public SceneObject? mNobody;

    /// <summary>The heroes, and the album.</summary>
    public UITabList? mPageTabs;
    public List<SceneObject> mTabPage = [];
    public Label? mLabelAtlas;
    public HeroAtlasScript? mHeroAtlasRoot;

    /// <summary>Only above one's own heroes: places, album, shop and ranking.</summary>
    public List<SceneObject> mOwnObjs = [];

    private readonly List<TankItemInfo> mIncomingList = [];
    private readonly List<TankItemInfo> mUseHeroItemInfoList = [];

    /// <summary>Who comes after whom on the pages of heroes: as they stood when the first one was opened, though each new level sorts the list.</summary>
    private readonly List<int> _neighbours = [];

    private enTypeHeroCardRace mRoleRaceType;
    private int _job = -1;
    private int _quality;
    private bool mOpenByData;
    private bool _isNewList;

    public void Open()
    {
        mOpenByData = false;
        ShowFilters();
        mPageTabs.IfExists()?.SetTabList([0, 1]);
        mPageTabs.IfExists()?.SetDisplay(0, OnPageTab);
        _isNewList = true;
        SetDisplay();
    }

    public void OnCapRankClick() => Doors.Ask(enFunctionOpen.KEY_PLACE_RANKINGS);

    /// <summary>Shows somebody else's heroes: there is nothing to be done with them.</summary>
    public void OpenWithData(List<TankItemInfo> tankDataList)
    {
        mOpenByData = true;
        mOwnObjs.ForEach(item => item.Active = false);
        ShowFilters();
        mIncomingList.Clear();
        mIncomingList.AddRange(tankDataList);
        _isNewList = true;
        Filter();
    }

    /// <summary>Reads the player's heroes again, and keeps to the kinds that are chosen.</summary>
    public void SetDisplay()
    {
        if (mOpenByData || Own.Heroes is not { } heroes)
        {
            return;
        }

        mIncomingList.Clear();
        mIncomingList.AddRange(heroes.GetOwnedHeroes());
        ShowRoom();
        Filter();
        ShowAlbum(isNew: false);
    }

    /// <summary>Goes on to the first hero of the list.</summary>
    /// <param name="rather">The first of these, if there is one.</param>
    public void OnHeroDetailClick(enTypeDraskRoleDetailTap type, Predicate<TankItemInfo>? rather = null)
    {
        var wanted = rather is null ? null : mUseHeroItemInfoList.Find(rather);
        if ((wanted ?? mUseHeroItemInfoList.FirstOrDefault()) is { } hero)
        {
            OpenPage(hero, type);
        }
    }

    /// <summary>To where skins are sold.</summary>
    public void OnSkinsClick() => UITankShopSgl.GetInstance().Open(enShopTab.enShopTab_Skin);

    public void OnBuyBags() => MorePlaces.Offer(KnownNumbers.HeroPlace);

    public void HiddenClick()
    {
        if (mOpenByData)
        {
            HeroesOfPlayerSgl.PopHidden();
        }
        else
        {
            DraskRoleSgl.PopHidden();
        }
    }

    public Vector3 GetGuideRolePos() =>
        mGrid.IfExists()?.GetListData().OfType<PrepareHeroItemScript>()
            .FirstOrDefault(cell => cell.GetHeroID() == HeroOfLesson)?.Object.Position ?? Vector3.Zero;

    protected override void Created()
    {
        if (mGrid.Exists())
        {
            mGrid.onSetCell += HandleSetCell;
            mGrid.onCellClick += HandleCellClick;
        }

        this.Listen(GlobalEventDef.EVENT_UI_HERO_PROPERTY_UP, (_, _) => RefreshSoon());
        this.Listen(GlobalEventDef.EVENT_HERO_REDPOINT, (_, _) => RefreshSoon());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_ADD_MYTANK, (_, _) => SetDisplay());
        this.Listen(GlobalEventDef.EVENT_CARD_NEWS_ICON, (_, _) => SetDisplay());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_BUY_SHOPITEM_FINISH, (_, _) => SetDisplay());
    }

    private void RefreshSoon()
    {
        Cancel(SetDisplay);
        After(SecondsToRefresh, SetDisplay);
    }

    private void ShowRoom() => mHeroBags.IfExists()?.Text = string.Create(
        CultureInfo.InvariantCulture, $"{mIncomingList.Count}/{Own.Info?.mHeroBagNum}");

    private void ShowFilters()
    {
        ShowTabs(mTabList, place => mRoleRaceType = (enTypeHeroCardRace)place);
        ShowTabs(mJobTabs, place => _job = place - 1);
        ShowTabs(mQualityTabs, place => _quality = place);
    }

    private void ShowTabs(UITabList? tabs, Action<int> choose)
    {
        if (tabs.Exists())
        {
            tabs.SetTabList(Enumerable.Range(0, tabs.mListItem.Length));
            tabs.SetDisplay(0, (place, tab, isSelected, _) =>
            {
                tab.mSprite.IfExists()?.Image = isSelected ? "btn_class_filter_on" : "btn_class_filter";
                if (isSelected)
                {
                    choose(place);
                }
            });
            tabs.onTabDelegate = _ =>
            {
                _isNewList = true;
                Filter();
            };
        }
    }

    private void OnPageTab(int page, UITabListItem tab, bool isSelected, int selected)
    {
        tab.mSprite.IfExists()?.Image = isSelected ? "tab_on" : "tab";
        mTabPage[page].Active = isSelected;
        if (isSelected)
        {
            ShowAlbum(isNew: true);
        }
    }

    /// <summary>Heroes can join while the album is open.</summary>
    private void ShowAlbum(bool isNew)
    {
        mLabelAtlas.IfExists()?.Text = HeroAtlasScript.GetTabLabelStr();
        if (mTabPage.ElementAtOrDefault(Album) is { Active: true })
        {
            mHeroAtlasRoot.IfExists()?.SetDisplay(isNew);
        }
    }

    /// <summary>Those of the player's line-up come first.</summary>
    private void Filter()
    {
        var lineUp = mOpenByData
            ? []
            : Own.Heroes?.GetFightArmyInfoList(enSaveCommanderType.enSaveCommanderType_Normal).ConvertAll(hero => hero.mTankUUID) ?? [];
        mUseHeroItemInfoList.Clear();
        mUseHeroItemInfoList.AddRange(mIncomingList.Where(IsShown).OrderBy(hero => lineUp.Contains(hero.mTankUUID) ? 0 : 1));
        mNobody.IfExists()?.Active = mUseHeroItemInfoList.Count == 0;
        mGrid.IfExists()?.SetCount(mUseHeroItemInfoList.Count, bResetMode: false);
        if (_isNewList)
        {
            mGrid.IfExists()?.ResetInitPos();
        }

        _isNewList = false;
    }

    private bool IsShown(TankItemInfo hero) => TankFactory.GetInstance().GetTankItem(hero.mTankID) is { } row
        && (mRoleRaceType == enTypeHeroCardRace.enTypeHeroCardRace_All || row.mRaceType == (int)mRoleRaceType)
        && (_job < 0 || row.mPositioningShow == _job)
        && (_quality == 0 || GameTool.GetQualityGemIcon(hero.iCurQuilty) == GameTool.GetQualityGemIcon(FirstOfColors[_quality - 1]));

    private void HandleSetCell(ZqBaseCellScript cell)
    {
        var place = cell.Index;
        if (cell is not PrepareHeroItemScript item || mUseHeroItemInfoList.ElementAtOrDefault(place) is not { } hero)
        {
            return;
        }

        item.SetDisPlay(hero, -1, isResonate: true);
        if (mOpenByData)
        {
            item.mGrowObj.IfExists()?.Active = false;
        }
        else if (place < CellsWithRedDots)
        {
            item.SetRedPoint();
        }

        if (_isNewList)
        {
            PopIn(item, place);
        }
    }

    /// <summary>Cells of a new list spring up one after the other.</summary>
    internal static void PopIn(ZqBaseCellScript cell, int place)
    {
        var rise = cell.Object.Ensure<TweenScale>();
        (rise.From, rise.To, rise.Delay, rise.Duration, rise.Easing) =
            (Vector3.Zero, Vector3.One, place * SecondsBetweenCells, SecondsOfCell, Easing.Overshoot);
        rise.Restart();
    }

    private void HandleCellClick(int row, int col, SceneObject obj)
    {
        if (!mOpenByData && obj.Get<PrepareHeroItemScript>()?.GetTankItemInfo() is { } hero)
        {
            OpenPage(hero, enTypeDraskRoleDetailTap.enTypeDraskRoleDetailTap_Equip);
        }
    }

    private void OpenPage(TankItemInfo hero, enTypeDraskRoleDetailTap type)
    {
        _neighbours.Clear();
        _neighbours.AddRange(mUseHeroItemInfoList.Select(shown => shown.mTankUUID));
        DraskRoleDetailSgl.GetInstance().Open(hero, HandleChangeSelectCard, type, isAtlas: false);
    }

    private void HandleChangeSelectCard(bool isRight, int iUUID)
    {
        var heroes = _neighbours.Select(uuid => mUseHeroItemInfoList.Find(hero => hero.mTankUUID == uuid)).OfType<TankItemInfo>().ToList();
        var place = Math.Max(heroes.FindIndex(hero => hero.mTankUUID == iUUID), 0);
        if (heroes.Count > 0)
        {
            var next = (place + (isRight ? 1 : -1) + heroes.Count) % heroes.Count;
            DraskRoleDetailSgl.GetInstance().Open(
                heroes[next], HandleChangeSelectCard, enTypeDraskRoleDetailTap.enTypeDraskRoleDetailTap_Equip, isAtlas: false);
        }
    }
}
