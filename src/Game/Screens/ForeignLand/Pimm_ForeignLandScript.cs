using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Shops;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.ForeignLand;

/// <summary>Two lands beyond the sea. Each lets the player fight three times a day, and only some peoples come ashore.</summary>
public sealed class Pimm_ForeignLandScript : Component
{
    private const int DayTimer = 1;
    private const int ForeignShores = 2884, RulesOfForeignShores = 2885;

    /// <summary>One of each for a land: the boss, the land, and the time until the next fights.</summary>
    public List<Label> mLabelNames = [];
    public List<Label> mLabelNames2 = [];
    public List<Label> mLabelTimes = [];

    /// <summary>What the bosses stand in, and what under them.</summary>
    public List<SceneObject> mBosses = [];
    public List<SceneObject> mGrounds = [];

    /// <summary>The fights that are left today.</summary>
    public List<Label> mLabelCounts = [];

    public Pimm_ForeignLandInfo? mInfoPanel;
    public Pimm_ForeignLandBox? mBoxPanel;
    public PimmCurrencyPropertyScript? mCurrencyProperty;
    public SceneObject? mBoxTipObj;

    private readonly List<stGameExoticData> mExoticList = [];

    public void Open()
    {
        GuideManager.GuideStepFinish(enGuide.GuideExotic, 2);
        mCurrencyProperty.IfExists()?.SetDisplay(Currencies.Diamonds, Currencies.TravelCoins);
        mInfoPanel.IfExists()?.Object.Active = false;
        mBoxPanel.IfExists()?.Object.Active = false;
        ShowLands();
        Cancel(WaitTime);
        Every(0, 1, WaitTime, realTime: true);
        SetBoxTip();
    }

    public void OnBattle2() => Enter(0);

    public void OnBattle() => Enter(1);

    public void OnOpenBox() => mBoxPanel.IfExists()?.SetDisplay();

    public void OnShop() => PimmShopSgl.GetInstance().Open(PimmShopTap.PimmShopTap_Foreign);

    public void OnBack()
    {
        if (mBoxPanel.IfExists() is { Object.Active: true } box)
        {
            box.Object.Active = false;
            SetBoxTip();
        }
        else
        {
            Pimm_ForeignLandSgl.PopHidden();
        }
    }

    public void OnInfo()
    {
        var texts = LocManager.GetInstance();
        HelpInforSgl.GetInstance().Open(texts.GetText(ForeignShores) ?? "", (texts.GetText(RulesOfForeignShores) ?? "").Replace("\\n", "\n"));
    }

    public void SetBoxTip() => mBoxTipObj.IfExists()?.Active = Own.Bag?.GetSameItemCount(KnownNumbers.HarbourKey) > 0;

    /// <summary>At midnight there are new fights.</summary>
    protected override void Created() => this.Listen(GlobalEventDef.EVENT_GLOBAL_SEGMENT_EVENT, (_, _) => ShowLands());

    private void ShowLands()
    {
        mExoticList.Clear();
        mExoticList.AddRange(Own.Info?.mExoticList.Take(KnownNumbers.Lands) ?? []);
        for (var land = 0; land < KnownNumbers.Lands; land++)
        {
            if (land >= mExoticList.Count)
            {
                mExoticList.Add(new());
            }

            if (mExoticList[land].iExoticNodeID == 0)
            {
                mExoticList[land].iExoticNodeID = KnownNumbers.FirstLand + land * KnownNumbers.NextLand;
            }

            Show(land);
        }
    }

    private bool IsTired(int land) => mExoticList.ElementAtOrDefault(land) is { iBattleCount: >= KnownNumbers.FightsInLand };

    private void Show(int land)
    {
        if (PVEFactory.GetInstance().PvELevelItem(mExoticList[land].iExoticNodeID + 1) is { } level
            && HeroCells.EnemiesOf(level.mID).OfType<TankItemInfo>().FirstOrDefault() is { } boss)
        {
            var texts = LocManager.GetInstance();
            var tank = TankFactory.GetInstance().GetTankItem(boss.mTankID);
            mLabelNames.ElementAtOrDefault(land).IfExists()?.Text = texts.GetText(tank?.mNameLocID ?? 0);
            mLabelNames2.ElementAtOrDefault(land).IfExists()?.Text = texts.GetText(level.mAreaName);
            mLabelCounts.ElementAtOrDefault(land).IfExists()?.Text =
                $"{Math.Max(KnownNumbers.FightsInLand - mExoticList[land].iBattleCount, 0)}/{KnownNumbers.FightsInLand}";
            Put($"Ground{Math.Max(level.mMapStyle, 1)}", mGrounds.ElementAtOrDefault(land));
            Put(TankFactory.GetInstance().GetTankSkinItemByID(boss.iCurSkin)?.mArtName, mBosses.ElementAtOrDefault(land));
        }
    }

    private static void Put(string? model, SceneObject? place)
    {
        if (place.Exists())
        {
            place.DestroyChildren();
            Assets.Get<Template>(model)?.Create(place);
        }
    }

    private void WaitTime()
    {
        var left = Math.Max(TimeManager.GetInstance().GetLeftTimeByUUID(DayTimer), 0);
        for (var land = 0; land < mLabelTimes.Count; land++)
        {
            mLabelTimes[land].Object.Active = IsTired(land);
            mLabelTimes[land].Text = GameTool.GetInstance().GetFreeChestDscTimeBySecond(left);
        }
    }

    private void Enter(int land)
    {
        if (!IsTired(land) && mExoticList.ElementAtOrDefault(land) is { } data)
        {
            mInfoPanel.IfExists()?.SetDisplay(data, land);
        }
    }
}

[Screen("PimmForeignLand", enFuncName.enFuncName_Pimm_ForeignLand, hidesBottom: true)]
public sealed class Pimm_ForeignLandSgl : ScreenSgl<Pimm_ForeignLandSgl, Pimm_ForeignLandScript>
{
    public void Open() => Show()?.Open();

    [Door(enFunctionOpen.KEY_FUNCTION_EXOTIC)]
    private static void Enter(enFunctionOpen function) => GetInstance().Open();
}
