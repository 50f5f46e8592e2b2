using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Tasks;

/// <summary>The track of the season, whose levels are filled by wins.</summary>
public sealed class DraskTokenChestScript : Component
{
    private const enAchievementItemType Kind = enAchievementItemType.enAchievementItemType_TokenChest;
    private const int Season = 530, EndsIn = 1991, NeedsToken = 559;
    /// <summary>How many levels are in sight at once.</summary>
    private const int LevelsInSight = 5;

    public ZqGridScript? mGrid;
    public Label? mLabelSeason;
    public Label? mLabelSeasonTime;
    public SceneObject? mLockBtn;
    public SceneObject? mGetObj;

    /// <summary>Explains the track, beside what the player has touched: this button, or the progress of a level.</summary>
    public Widget? mTipObj;
    public SceneObject? mInfoObj;
    public PimmCurrencyPropertyScript? mCurrencyProperty;

    private List<AchievementItem> mAchievementList = [];
    private bool _isPlaced;

    public void Open()
    {
        mCurrencyProperty.IfExists()?.SetDisplay(Currencies.Diamonds, Currencies.Gold);
        if (Own.Info is not { } profile)
        {
            return;
        }

        ShowSeason();
        mLockBtn.IfExists()?.Active = !profile.mTokenChestEnable;
        mGetObj.IfExists()?.Active = profile.mTokenChestEnable;
        SendAchievementQuery();
    }

    public void OnCloseClick() => DraskTokenChestSgl.PopHidden();

    /// <summary>Goes to where the season token is sold.</summary>
    public void OnTokenClick() => TokenShop.Open();

    public void OnTipClick()
    {
        if (mTipObj.Exists() && mTipObj.Object.Active)
        {
            OnCloseTip();
        }
        else if (mInfoObj.Exists())
        {
            ShowTip(mInfoObj.Position);
        }
    }

    public void OnCloseTip() => (mTipObj.IfExists()?.Object)?.Active = false;

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_PLAYERINFO_REFRESHACHIEVEMENT, (_, args) => Rebuild(((EventArgs_PlayerAchievemnetQueue)args!).data));
        this.Listen(GlobalEventDef.EVENT_PLAYERINFO_ACHIEVEMENT_RECEIVE, (_, args) => HandleReward(((EventArgs_AchievementeReceive)args!).data));
        this.Listen(GlobalEventDef.EVENT_CHESTTOKEN_INFOPOSITION, (_, args) => ShowTip((Vector3)args!));
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => Open());

        // Which season it is comes after the assets.
        this.Listen(GlobalEventDef.EVENT_GLOBAL_SEGMENT_EVENT, (_, _) => ShowSeason());
        if (mGrid.Exists())
        {
            mGrid.onSetCell += HandleSetCell;
        }
    }

    private void ShowSeason()
    {
        if (Own.Info is { } profile)
        {
            var texts = LocManager.GetInstance();
            mLabelSeason.IfExists()?.Text = texts.Format(Season, profile.mCurSeason);
            mLabelSeasonTime.IfExists()?.Text = texts.GetText(EndsIn) + GameTool.GetInstance().GetDscTimeLeft(profile.mSeasonFinishLeftTime);
        }
    }

    private void ShowTip(Vector3 place)
    {
        if (mTipObj.Exists())
        {
            mTipObj.Object.Active = true;
            InfoShowScript.Place(mTipObj.Object, place, mTipObj.Extent);
        }
    }

    private static void SendAchievementQuery()
    {
        Own.Profile?.SendQueryAchievementRequest(Own.Info?.mUUID ?? "", Kind);

        // For the red dot of the hall.
        Own.Profile?.SendAchievementRedRequest(Kind);
    }

    private void Rebuild(CMD_PLAYERINFO_ACHIEVEMENT_SC reply)
    {
        if (reply.iAchievementItemType != Kind || !mGrid.Exists())
        {
            return;
        }

        mAchievementList = PlayerSystem.GoalsOf(reply);
        mGrid.SetCount(mAchievementList.Count, bResetMode: false);
        if (!_isPlaced && Own.Info is { mTokenChestLevel: > LevelsInSight / 2 and var level })
        {
            mGrid.MoveTargetPosByIndex(Math.Min(level - LevelsInSight / 2, mAchievementList.Count - LevelsInSight), mGrid.iCellWidth);
        }

        _isPlaced = true;
    }

    private void HandleSetCell(ZqBaseCellScript cell)
    {
        if (cell is DraskTokenChestItemScript level && Own.Info is { } profile)
        {
            level.SetDisPlay(mAchievementList[cell.mCol], profile);
            level.Claimed = Claim;
        }
    }

    private void Claim(int achievement, bool isToken)
    {
        if (isToken && Own.Info is { mTokenChestEnable: false })
        {
            TokenShop.Offer(NeedsToken);
        }
        else
        {
            Own.Profile?.SendAchievementRewardRequest(achievement, isToken);
        }
    }

    private void HandleReward(CMD_PLAYERINFO_ACHIEVEMENT_RECEIVE_SC reply)
    {
        if (mGrid.IfExists()?.GetListData().OfType<DraskTokenChestItemScript>()
            .FirstOrDefault(level => level.mData?.iAchievementID == reply.iAchievementID) is not { } taken)
        {
            return;
        }

        if (reply.iResult == 0)
        {
            taken.PlayAnimation(reply.bTokenChest, currency => mCurrencyProperty.CounterOf(currency));
        }

        SendAchievementQuery();
    }
}

[Screen("DraskTokenChest", enFuncName.enFuncName_DraskTokenChest, hidesBottom: true)]
public sealed class DraskTokenChestSgl : ScreenSgl<DraskTokenChestSgl, DraskTokenChestScript>
{
    public void Open() => Show()?.Open();

    [Door(enFunctionOpen.KEY_PLACE_TOKEN_CHEST)]
    private static void Enter(enFunctionOpen function) => GetInstance().Open();
}
