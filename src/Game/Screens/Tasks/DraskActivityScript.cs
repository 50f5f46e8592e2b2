using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Rankings;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Tasks;

/// <summary>The events that are running, each with a ranking of its own.</summary>
public sealed class DraskActivityScript : Component
{
    private const int EndsIn = 2198;

    public SceneObject? mRoot;
    public SceneObject? mActivities;
    public Template? mActivityItem;
    public Label? mLabelHelp;

    /// <summary>Holds that line.</summary>
    public SceneObject? mHelpObj;
    public SceneObject? mNoActivityObj;

    public void Open()
    {
        mRoot.IfExists()?.Active = false;
        Own.Profile?.SendQueryRankNumbericalRequest();
    }

    public void HiddenClick() => DraskActivitySgl.PopHidden();

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_QUERY_RANKNUMBERICAL, (_, args) => SetDisplay((args as EventArgs_Query_RankNumberIcal_Rewaed?)?.data));
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_RANKUPDATE, (_, _) => mLabelHelp.IfExists()?.Text = LocManager.GetInstance().Format(
            EndsIn, GameTool.GetInstance().GetDscTimeByHour(Own.Profile?.mRankListData.iRankStatPeriodRemainHours ?? 0)));
        this.Listen(GlobalEventDef.EVENT_LANGUAGE_CONFIG_CHANGE, (_, _) => Own.Profile?.SendQueryRankNumbericalRequest());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => Own.Profile?.SendQueryRankNumbericalRequest());
    }

    private void SetDisplay(CMD_QUERY_RANKNUMBERICAL_SC? data)
    {
        if (data is null || !mActivities.Exists())
        {
            return;
        }

        mActivities.DestroyChildren();
        foreach (var activity in data.lstRankType)
        {
            mActivityItem?.Create(mActivities).Get<ActivityItemScript>()?.SetDisplay(activity);
        }

        mHelpObj.IfExists()?.Active = data.lstRankType.Count > 0;
        mNoActivityObj.IfExists()?.Active = data.lstRankType.Count == 0;
        mRoot.IfExists()?.Active = true;
    }
}

/// <summary>The way to one event, which may be about a hero.</summary>
public sealed class ActivityItemScript : Component
{
    public UITextureInfo? mTextureInfoIcon;
    public Sprite? mTextureQuality;
    public Label? mLabelActivity;

    private curRankNumbericalInfo? _activity;

    private bool IsOfHero => _activity?.iRankType == RankType.enHeroKillCount;

    public void SetDisplay(curRankNumbericalInfo activity)
    {
        _activity = activity;
        var hero = IsOfHero ? TankFactory.GetInstance().GetTankItem(activity.iHeroID) : null;
        var texts = LocManager.GetInstance();
        if (PlayerFactory.GetInstance().GetModelEventItemByID(DraskRankNumBerIcalSgl.IdOf(activity)) is not { } row)
        {
            return;
        }

        mLabelActivity.IfExists()?.Text = texts.Format(row.mName, texts.GetText(hero?.mNameLocID ?? 0) ?? "");
        mTextureQuality.IfExists()?.Image = hero is null ? "card_orange" : GameTool.GetHeroQualityBg(hero.mQuilty);
        mTextureInfoIcon.IfExists()?.SetDisplay(hero?.mUIArtName ?? row.mActivityIcon);
    }

    public void OnActivityClick()
    {
        if (_activity is { } activity)
        {
            DraskRankNumBerIcalSgl.GetInstance().Open(DraskRankNumBerIcalSgl.IdOf(activity), activity.iRankType);
        }
    }
}

[Screen("DraskActivity", enFuncName.enFuncName_DraskActivity, hidesBottom: true)]
public sealed class DraskActivitySgl : ScreenSgl<DraskActivitySgl, DraskActivityScript>
{
    public void Open() => Show()?.Open();

    [Door(enFunctionOpen.KEY_PLACE_ACTIVITIES)]
    private static void Enter(enFunctionOpen function) => GetInstance().Open();
}
