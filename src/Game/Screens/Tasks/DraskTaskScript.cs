using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Island;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Tasks;

/// <summary>
/// All that there is to do: the first seven days, the week, the day, and goals that last. It opens on a page where something waits, if
/// there is one.
/// </summary>
public sealed class DraskTaskScript : ZqSingleton<DraskTaskScript>
{
    private const int Pages = 4;

    /// <summary>Pages whose red dots the server has to tell: the days of the first week are known.</summary>
    private const int Reports = 3;

    /// <summary>Where something may wait, today's tasks first. The first week has a button of its own in the hall.</summary>
    private static readonly enTypeDraskTaskTab[] Order =
    [
        enTypeDraskTaskTab.enTypeDraskTaskTab_DayTask, enTypeDraskTaskTab.enTypeDraskTaskTab_Activity,
        enTypeDraskTaskTab.enTypeDraskTaskTab_Achievement, enTypeDraskTaskTab.enTypeDraskTaskTab_SevenReward,
    ];

    private const float LongestWait = 1;
    private const int FirstTab = 108, TabHeight = 72;

    public DraskAchievementScript? mDraskAchievement;
    public DraskDayTaskScript? mDraskDayTask;
    public SevenRewardScript? mSevenReward;
    public UITabList? mTabList;
    public Sprite? mTweenTabSelect;

    /// <summary>The red dots of the tabs.</summary>
    public List<Sprite> mRedObjs = [];

    public PimmCurrencyPropertyScript? mCurrencyProperty;

    private readonly RedTipType[] _dots = new RedTipType[Pages];
    private readonly HashSet<enTypeDraskTaskTab> _told = [];
    private enTypeDraskTaskTab mEnType;
    private bool IsInit;

    /// <param name="enType">The page to show if nothing waits on any.</param>
    public void Open(enTypeDraskTaskTab enType)
    {
        mEnType = enType;
        mCurrencyProperty.IfExists()?.SetDisplay(Currencies.Diamonds, Currencies.Gold);
        if (mTabList.Exists())
        {
            mTabList.SetTabList(Enumerable.Repeat(0, Pages));
            mTabList.onTabDelegate = index => Show((enTypeDraskTaskTab)index);
            mTabList.SetDisplay((int)enType, static (_, _, _, _) => { });
            mTabList.mListItem[(int)enTypeDraskTaskTab.enTypeDraskTaskTab_SevenReward].Object.Active = !PlayerNews.Now.mSevenDayHide;
        }

        if (PlayerNews.Now is { mSevenDayHide: false, mSevenDayRed: true })
        {
            _dots[(int)enTypeDraskTaskTab.enTypeDraskTaskTab_SevenReward] = RedTipType.RedTipType_Normal;
        }

        Own.Profile?.SendAchievementRedRequest(enAchievementItemType.enAchievementItemType_Normal);
        Own.Profile?.SendTaskRedRequest();
        if (!IsInit)
        {
            After(LongestWait, Choose);
        }
    }

    /// <summary>Where a currency is counted on this screen.</summary>
    public SceneObject? CounterOf(enPropId currency) => currency switch
    {
        enPropId.enPropId_HuoYueDu => mDraskDayTask.IfExists()?.mBoxItem.IfExists()?.mActivityObj,
        _ => mCurrencyProperty.CounterOf(currency),
    };

    public void OnCloseClick() => DraskTaskSgl.PopHidden();

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_DAYTASK_REDPOINT, (_, args) =>
        {
            if (args is EventArgs_DayTaskRedPoint change
                && change.mTab is enTypeDraskTaskTab.enTypeDraskTaskTab_Activity or enTypeDraskTaskTab.enTypeDraskTaskTab_DayTask)
            {
                SetDot(change.mTab, change.mType);
            }
        });
        this.Listen(GlobalEventDef.EVENT_PLAYERINFO_ACHIEVEMENTRED, (_, args) =>
        {
            if (args is EventArgs_AchievementeRed { data: { iAchievementItemType: enAchievementItemType.enAchievementItemType_Normal } reply })
            {
                SetDot(enTypeDraskTaskTab.enTypeDraskTaskTab_Achievement, reply.bIsRed ? RedTipType.RedTipType_Normal : RedTipType.RedTipType_None);
            }
        });
        this.Listen(GlobalEventDef.EVENT_SEVENDAY_QUERY_REWARD, (_, args) =>
        {
            if (args is EventArgs_SevenDayQuery { data: { } reply })
            {
                var isWaiting = Enumerable.Range(1, reply.iHaveLoginDays).Except(reply.szHaveGetAwardList)
                    .Any(day => PlayerFactory.GetInstance().GetSevenDayAwardItem(day) is not null);
                SetDot(enTypeDraskTaskTab.enTypeDraskTaskTab_SevenReward, isWaiting ? RedTipType.RedTipType_Normal : RedTipType.RedTipType_None);
            }
        });
        this.Listen(GlobalEventDef.EVENT_PIMM_TASK_SEVEN_CLOSE, (_, _) =>
        {
            // All seven days have been taken.
            mTabList.IfExists()?.mListItem[(int)enTypeDraskTaskTab.enTypeDraskTaskTab_SevenReward].Object.Active = false;
            Show(enTypeDraskTaskTab.enTypeDraskTaskTab_Activity);
        });
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => mCurrencyProperty.IfExists()?.SetDisplay(Currencies.Diamonds, Currencies.Gold));
    }

    private void SetDot(enTypeDraskTaskTab page, RedTipType dot)
    {
        _dots[(int)page] = dot;
        ShowDots();
        if (page != enTypeDraskTaskTab.enTypeDraskTaskTab_SevenReward && _told.Add(page) && _told.Count == Reports)
        {
            Choose();
        }
    }

    /// <summary>Shows the first page on which something waits.</summary>
    private void Choose()
    {
        if (!IsInit)
        {
            Show(Order.Where(page => _dots[(int)page] != RedTipType.RedTipType_None).Append(mEnType).First());
        }
    }

    private void Show(enTypeDraskTaskTab page)
    {
        (mEnType, IsInit) = (page, true);
        Cancel(Choose);
        if (mTweenTabSelect.Exists())
        {
            mTweenTabSelect.Object.Active = true;
            var slide = mTweenTabSelect.Object.Ensure<TweenPosition>();
            (slide.From, slide.Duration, slide.Easing) = (mTweenTabSelect.Object.LocalPosition, 0.2f, Easing.Out);
            slide.To = new Vector3(0, FirstTab - TabHeight * ((int)page - (PlayerNews.Now.mSevenDayHide ? 1 : 0)), 0);
            slide.Restart();
        }

        ShowDots();
        Open(mSevenReward, page == enTypeDraskTaskTab.enTypeDraskTaskTab_SevenReward);
        switch (page)
        {
            case enTypeDraskTaskTab.enTypeDraskTaskTab_Activity:
                mDraskDayTask.IfExists()?.Open(TaskType.TaskType_Activity);
                break;

            case enTypeDraskTaskTab.enTypeDraskTaskTab_DayTask:
                mDraskDayTask.IfExists()?.Open(TaskType.TaskType_Task);
                break;

            default:
                mDraskDayTask.IfExists()?.Hide();
                break;
        }

        if (page == enTypeDraskTaskTab.enTypeDraskTaskTab_Achievement)
        {
            mDraskAchievement.IfExists()?.Open();
        }
        else
        {
            mDraskAchievement.IfExists()?.Hide();
        }
    }

    private static void Open(SevenRewardScript? days, bool isShown)
    {
        if (isShown)
        {
            days.IfExists()?.Open();
        }
        else
        {
            days.IfExists()?.Hide();
        }
    }

    /// <summary>The page that is being looked at needs none.</summary>
    private void ShowDots()
    {
        foreach (var (page, dot) in mRedObjs.Index())
        {
            dot.Object.Active = _dots[page] != RedTipType.RedTipType_None && !(IsInit && page == (int)mEnType);
            dot.Image = _dots[page] == RedTipType.RedTipType_Warning ? "ic_sign2" : "ic_sign";
        }
    }
}

[Screen("DraskTask", enFuncName.enFuncName_DraskTask)]
public sealed class DraskTaskSgl : OverIslandSgl<DraskTaskSgl, DraskTaskScript>
{
    public void Open(enTypeDraskTaskTab type) => Show()?.Open(type);

    /// <summary>The hall's own button. With nothing waiting it shows the tasks of the week; all other ways lead to the goals.</summary>
    public static void OpenFromHall()
    {
        if (CoinInfoPanel.isFuncitonOpen((int)enFunctionOpen.KEY_FUNCTION_PIMM_TASK, isTips: true))
        {
            GetInstance().Open(enTypeDraskTaskTab.enTypeDraskTaskTab_Activity);
        }
    }

    [Door(enFunctionOpen.KEY_FUNCTION_PIMM_TASK)]
    private static void Enter(enFunctionOpen function) => GetInstance().Open(enTypeDraskTaskTab.enTypeDraskTaskTab_Achievement);
}
