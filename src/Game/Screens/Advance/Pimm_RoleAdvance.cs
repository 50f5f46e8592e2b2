using System.Globalization;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Advance;

/// <summary>
/// Heroes and creatures rise here, others are given up for them, and heroes start over. The player chooses who rises first and then
/// whom it takes. Everything on the screen is shown from that choice: <see cref="ShowChoice"/>.
/// </summary>
public sealed partial class Pimm_RoleAdvance : Component
{
    private const int AtTop = 1975, Carried = 1976, OneAtATime = 1124, NotAllChosen = 736;
    private const int NothingRises = 737, RiseByHand = 99601, NotLikeThat = 98640, Leads = 98641;
    private const int ThisOne = 1946, OfThisPeople = 1947, HelpTitle = 2462, Help = 1111;
    private const int MergeHeroes = 98001, MergePimms = 99260, StartOver = 1121;
    private const int WhoRises = 92000, WhoStartsOver = 92001;
    private const int NoHero = 90062, NoPimm = 92010, NobodyStartsOver = 92011;

    // Where the light behind the chosen tab lies.
    private const float FirstTab = 72, TabHeight = 72;

    /// <summary>What the tabs are for.</summary>
    private static readonly int[] Titles = [MergeHeroes, MergePimms, StartOver];

    private static readonly Color TitleOfOtherTabs = Color.FromBytes(141, 182, 237), LightOfNobody = Color.FromBytes(255, 226, 120);

    public Label? mTitle;
    public UITabList? mTabList;

    /// <summary>Lies behind the tab that is chosen.</summary>
    public SceneObject? mTweenTabSelect;
    public SceneObject? mHeroRedObj;
    public SceneObject? mPimmRedObj;
    public PimmCurrencyPropertyScript? mCurrency;

    /// <summary>How many there are, of how many that there is room for.</summary>
    public Label? mHeroBags;
    public Sprite? mBagIcon;
    public SceneObject? mBagObj;

    /// <summary>All peoples, then one each.</summary>
    public UITabList? mTabRaceList;
    public ZqGridScript? mGrid;

    /// <summary>Says why the list is empty.</summary>
    public Label? mNobody;

    /// <summary>Says what to do as long as nobody is chosen.</summary>
    public Label? mLabelInfo;

    /// <summary>Who is chosen: large, and by name.</summary>
    public SceneObject? mTopLeftRoot;
    public UISelectGrid? mRoot;
    public SceneObject? mPimmParent;
    public AdvanceNameScript? mName;

    /// <summary>Behind the one who rises, in the colour of his quality.</summary>
    public List<Sprite> mLight = [];

    /// <summary>Who rises, and those whom it takes.</summary>
    public SceneObject? mChooseRoot;
    public List<AdvancePlaceScript> mHeroRoot = [];

    public SceneObject? mUpBtnObj;
    public SceneObject? mAutoBtn;
    public Button? mResetBtn;
    public Label? mResetCost;

    /// <summary>What the player gets back for a hero that starts over.</summary>
    public SceneObject? mReset;
    public SceneObject? mResetRoot;
    public Template? mRestItemobj;

    public Pimm_RoleAdvanceConfirm? mConfirmObj;
    public Pimm_RoleAdvanceAuto? mAutoObj;

    /// <summary>Who was chosen, in the order of the places. The first one rises.</summary>
    private readonly AdvanceRole?[] _chosen = new AdvanceRole?[3];

    private List<AdvanceRole> _all = [];
    private List<AdvanceRole> _shown = [];
    private HashSet<AdvanceRole> _ready = [];
    private AdvanceRole? _onStage;
    private enTypeRoleAdvanceTap? mTap;
    private int mRoleRaceType;

    private AdvanceRole? Main => _chosen[0];

    private bool IsReset => mTap == enTypeRoleAdvanceTap.enTypeDraskRoleDetailTap_Reset;

    private bool IsPimms => mTap == enTypeRoleAdvanceTap.enTypeDraskRoleDetailTap_Spirit;

    public void Open(enTypeRoleAdvanceTap tap)
    {
        GuideManager.GuideStepFinish(enGuide.GuideTemple, 1);
        mCurrency.IfExists()?.SetDisplay(Currencies.Diamonds);
        if (mTabList.Exists())
        {
            mTabList.SetTabList(Enumerable.Range(0, mTabList.mListItem.Length));
            mTabList.SetDisplay((int)tap, OnRoleTabStateChange);
        }
    }

    public void OnUpClick()
    {
        if (Main is { } main && _chosen.OfType<AdvanceRole>().ToArray() is var group && group.Length > main.Needed)
        {
            mConfirmObj.IfExists()?.SetDisPlay(group);
        }
        else
        {
            Feedback.Warn(NotAllChosen);
        }
    }

    public void OnAuto()
    {
        if (AdvanceRole.FindGroups(_all) is { Count: > 0 } groups)
        {
            mAutoObj.IfExists()?.SetDisPlay(groups);
        }
        else
        {
            Feedback.Warn(AdvanceRole.FindReady(_all).Count > 0 ? RiseByHand : IsHarmonyInTheWay() ? AllInHarmony : NothingRises);
        }
    }

    public void OnBuyBags() => MorePlaces.Offer(IsPimms ? KnownNumbers.CreaturePlace : KnownNumbers.HeroPlace);

    public void OnInfo()
    {
        var texts = LocManager.GetInstance();
        HelpInforSgl.GetInstance().Open(texts.GetText(HelpTitle) ?? "", texts.GetText(Help) ?? "");
    }

    /// <summary>An empty place says whom it waits for.</summary>
    public void ShowAdvanceInfo(SceneObject place)
    {
        if (Main is { } main && place.Get<AdvancePlaceScript>() is { IsEmpty: true })
        {
            var texts = LocManager.GetInstance();
            var quality = GameTool.GetQualityName(main.WantedQuality);
            InfoShowSgl.GetInstance().Open2(
                main.NeedsSameKind
                    ? texts.Format(ThisOne, quality, main.Name)
                    : texts.Format(OfThisPeople, quality, texts.GetText(TankFactory.GetRaceNameLocID(main.People)) ?? ""),
                place.Position);
        }
    }

    public void OnBackClick() => Pimm_RoleAdvanceSgl.PopHidden();

    protected override void Created()
    {
        if (mGrid.Exists())
        {
            mGrid.onSetCell += HandleSetCell;
            mGrid.onCellClick += HandleCellClick;
        }

        if (mTabRaceList.Exists())
        {
            mTabRaceList.onTabDelegate = race =>
            {
                mRoleRaceType = race;
                ShowList();
                mGrid.IfExists()?.ResetInitPos();
            };
        }

        this.Listen(GlobalEventDef.EVENT_PIMM_HERO_QUILTY_REFRESH, (_, _) => HandleCurrencyRefreshEvent());

        this.Listen(GlobalEventDef.EVENT_PIMM_HERO_RESONATE_REFRESH, (_, _) => ChooseFreed());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => HandleCurrencyRefreshEvent());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_BUY_SHOPITEM_FINISH, (_, _) => ShowRoom());
    }

    /// <summary>Somebody has risen or started over, so others may be able to.</summary>
    private void HandleCurrencyRefreshEvent()
    {
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_PLAYERINFO_ADVANCE_RED);
        LoadRoles();
    }

    private void OnRoleTabStateChange(int index, UITabListItem tab, bool isSelected, int selected)
    {
        tab.mTitle.IfExists()?.Color = isSelected ? Color.White : TitleOfOtherTabs;
        if (!isSelected || (int?)mTap == index)
        {
            return;
        }

        mTap = (enTypeRoleAdvanceTap)index;
        mTitle.IfExists()?.TextId = Titles[index];
        if (mTweenTabSelect.Exists())
        {
            var slide = mTweenTabSelect.Ensure<TweenPosition>();
            (slide.From, slide.To, slide.Duration, slide.Easing) =
                (mTweenTabSelect.LocalPosition, new Vector3(0, FirstTab - index * TabHeight, 0), 0.2f, Easing.Out);
            slide.Restart();
        }

        if (mTabRaceList.Exists())
        {
            mRoleRaceType = 0;
            mTabRaceList.SetTabList(Enumerable.Range(0, mTabRaceList.mListItem.Length));
            mTabRaceList.SetDisplay(0, static (_, item, isChosen, _) => item.mSprite.IfExists()?.Image = isChosen ? "btn_class_filter_on" : "btn_class_filter");
        }

        LoadRoles();
        mGrid.IfExists()?.ResetInitPos();
        MarkRead();
    }

    /// <summary>Who has looked here needs no red dot for it, until something changes.</summary>
    private void MarkRead()
    {
        var news = PlayerNews.Now;
        news.mRoleHeroRedRead |= mTap == enTypeRoleAdvanceTap.enTypeDraskRoleDetailTap_Hero;
        news.mRolePimmRedRead |= IsPimms;
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_PLAYERINFO_ADVANCE_RED, true);
        ShowRedDots();
    }

    private void ShowRedDots()
    {
        mHeroRedObj.IfExists()?.Active =
            mTap != enTypeRoleAdvanceTap.enTypeDraskRoleDetailTap_Hero && !PlayerNews.Now.mRoleHeroRedRead && GameTool.GetInstance().IsRoleAdvanceHeroTip();
        mPimmRedObj.IfExists()?.Active = !IsPimms && !PlayerNews.Now.mRolePimmRedRead && GameTool.GetInstance().IsRoleAdvancePimmTip();
    }

    /// <summary>Begins anew with those who are there now.</summary>
    private void LoadRoles()
    {
        Array.Clear(_chosen);
        _all = IsPimms ? [.. FindPimms()] : [.. FindHeroes()];
        ShowRoom();
        ShowList();
        ShowRedDots();
    }

    private static IEnumerable<AdvanceRole> FindPimms() => TileMapEditorManager.GetInstance().GetAllPimms().Values
        .Order(new ComparePimmInfoInfo())
        .Select(creature => new AdvancePimm(creature.m_BlockId, creature));

    private IEnumerable<AdvanceRole> FindHeroes()
    {
        var heroes = Own.Heroes?.GetOwnedHeroes() ?? [];
        var spare = HeroQuality.FindSpare(heroes);
        return heroes.Where(hero => !IsReset || CanStartOver(hero)).Select(hero => new AdvanceHero(hero, IsMissed: !spare.Contains(hero)));
    }

    private void ShowRoom()
    {
        mBagObj.IfExists()?.Active = !IsReset;
        mBagIcon.IfExists()?.Image = IsPimms ? "race_5" : "heroes";
        mHeroBags.IfExists()?.Text = string.Create(
            CultureInfo.InvariantCulture, $"{_all.Count}/{(IsPimms ? Own.Info?.mPimmBagNum : Own.Info?.mHeroBagNum)}");
    }

    /// <summary>Whoever can rise comes first.</summary>
    private void ShowList()
    {
        var people = _all.FindAll(role => mRoleRaceType == 0 || role.People == mRoleRaceType);
        _ready = IsReset ? [] : AdvanceRole.FindReady(people);
        _shown = [.. people.OrderBy(role => _ready.Contains(role) ? 0 : 1)];
        if (mNobody.Exists())
        {
            mNobody.Object.Active = _shown.Count == 0;
            mNobody.Text = LocManager.GetInstance().GetText(IsReset ? NobodyStartsOver : IsPimms ? NoPimm : NoHero);
        }

        mGrid.IfExists()?.SetCount(_shown.Count, bResetMode: false);
        ShowChoice();
    }

    private AdvanceRole RoleOf(ZqBaseCellScript cell) => _shown[cell.Index];

    private void HandleSetCell(ZqBaseCellScript cell) => RoleOf(cell).ShowIn((PrepareHeroItemScript)cell);

    private void HandleCellClick(int row, int col, SceneObject obj)
    {
        var cell = obj.Get<PrepareHeroItemScript>()!;
        var role = RoleOf(cell);
        if (Array.IndexOf(_chosen, role) is >= 0 and var place)
        {
            // Without the one who rises, the others have nothing to do here.
            Array.Clear(_chosen, place, place == 0 ? _chosen.Length : 1);
        }
        else if (IsReset && Main is not null)
        {
            Feedback.Warn(OneAtATime);
            return;
        }
        else if (!IsReset && role.IsTop)
        {
            Feedback.Warn(AtTop);
            return;
        }
        else if (role is AdvancePimm { IsCarried: true })
        {
            Feedback.Warn(Carried);
            return;
        }
        else if (cell.GetLock())
        {
            Feedback.Warn(LocManager.GetInstance().Format(Main?.Takes(role) == true ? Leads : NotLikeThat, role.Name));
            return;
        }
        else if (FreePlace is not (>= 0 and var free))
        {
            return;
        }
        else if (IsHeldByHarmony(role))
        {
            AskToLeaveHarmony(((AdvanceHero)role).Hero);
            return;
        }
        else
        {
            _chosen[free] = role;
        }

        ShowChoice();
    }

    private void ShowChoice()
    {
        foreach (var cell in mGrid.IfExists()?.GetListData().OfType<PrepareHeroItemScript>() ?? [])
        {
            var role = RoleOf(cell);
            var place = Array.IndexOf(_chosen, role);
            var isHeld = IsHeldByHarmony(role);
            cell.SetLock(Main is { } main && !IsReset && !isHeld && place < 0 && !(role.CanGoWith(Others) && main.Takes(role)), spends: !IsReset);
            cell.SetHarmony(isHeld);
            cell.SetSelectState(place >= 0);
            cell.SetSelectColor(place != 0);
            cell.SetTipState(Main is null && _ready.Contains(role));
        }

        for (var i = 0; i < mHeroRoot.Count; i++)
        {
            mHeroRoot[i].Object.Active = i <= Main?.Needed;
            mHeroRoot[i].SetDisplay(_chosen[i], Main);
        }

        mChooseRoot.IfExists()?.Active = Main is not null && !IsReset;
        mUpBtnObj.IfExists()?.Active = !IsReset;
        mAutoBtn.IfExists()?.Active = !IsReset;
        ShowMain();
        ShowReset();
    }

    private void ShowMain()
    {
        mTopLeftRoot.IfExists()?.Active = Main is not null;
        mLabelInfo.IfExists()?.Object.Active = Main is null;
        mLabelInfo.IfExists()?.Text = LocManager.GetInstance().GetText(IsReset ? WhoStartsOver : WhoRises);
        mRoot.IfExists()?.Object.Active = Main is AdvanceHero;
        mPimmParent.IfExists()?.Active = Main is AdvancePimm;
        mLight.ForEach(light => light.Color = Main is null ? LightOfNobody : GameTool.GetQualityColor(Main.Quality));
        if (Main is not { } main || main == _onStage)
        {
            _onStage = Main;
            return;
        }

        _onStage = main;
        mName.IfExists()?.SetDisplay(main);
        AdvanceStage.Show(main, mRoot, mPimmParent);
    }
}
