using System.Globalization;
using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Hud;

/// <summary>
/// The player's hand of cards, the card that comes next, and the energy that pays for them. Between two words of the room
/// the energy grows by itself.
/// </summary>
public sealed class DraskCommanderScript : ZqSingleton<DraskCommanderScript>
{
    private const int NoCard = -1;
    private const int EnergyComesFaster = 3106;
    private const float DealSeconds = 0.2f;

    public List<DraskCommanderItemScript> mTankItemList = [];
    public DraskCommanderItemScript? mNextTank;

    public ProgressBar? mEnergyBar;

    public Label? mmLabelEnergy;
    public SceneObject? mFullEffectObj;

    private CommanderSystem? commanderSys;
    private TweenScale? mTweenLabel;
    private int mCurEnergy;
    private float mMaxEnergy;

    /// <summary>Seconds for a point of energy, and how many of them are over.</summary>
    private float iCD = 1;
    private float iCDProgress;

    private int mUseIndex = NoCard;

    /// <summary>Shows the hand as it is.</summary>
    public void Open()
    {
        commanderSys = Own.Commander;
        if (commanderSys is null)
        {
            return;
        }

        mCurEnergy = commanderSys.curEnergy;
        commanderSys.index.Clear();
        ShowNext(commanderSys);
        mNextTank.IfExists()?.Object.Get<HitArea>()?.Enabled = false;
        mTweenLabel = mmLabelEnergy.IfExists()?.Object.Get<TweenScale>();
        ShowEnergyNumber();
    }

    /// <summary>Deals the hand, card by card.</summary>
    public void SetDisplay() => Run(Deal());

    /// <summary>The hand after a card was played.</summary>
    public void UseCommanderTank()
    {
        if (commanderSys is null)
        {
            return;
        }

        for (var k = 0; k < mTankItemList.Count; k++)
        {
            ShowSlot(commanderSys, k);
        }

        ShowNext(commanderSys);
        if (commanderSys.m_PreSendUseReqPosition.Remove(mUseIndex, out var played) && BattleStage.GetMainCamera() is { } camera)
        {
            var seen = camera.WorldToScreen(played.vPos);
            JumpNumManager.GetInstance().PlayJumpNum(new JumpNumData(
                JumpNumType.JumpNumType_Narrow,
                string.Create(CultureInfo.InvariantCulture, $"-{played.iEnergy}"),
                Interface.ToWorld(new Vector2(seen.X, seen.Y)),
                0,
                1));
        }
    }

    /// <summary>Shows the energy there is, with the point that is on its way.</summary>
    public void SetEnergyList()
    {
        var energy = mCurEnergy + Math.Min(iCDProgress / iCD, 1);
        if (mEnergyBar.Exists() && mMaxEnergy > 0)
        {
            mEnergyBar.Value = energy / mMaxEnergy;
        }

        if (mmLabelEnergy.Exists() && mmLabelEnergy.Text != TextOf(mCurEnergy))
        {
            mTweenLabel.IfExists()?.Restart();
            ShowEnergyNumber();
        }
    }

    protected override void FirstFrame()
    {
        this.Listen(GlobalEventDef.EVENT_USE_COMMANDER_TANK, HandleUseCommanderTank);
        this.Listen(GlobalEventDef.EVENT_USE_COMMANDER_SKILL, (_, args) => mCurEnergy = args is EventArgs_CommanderUseSkill use ? use.energy : mCurEnergy);
        this.Listen(GlobalEventDef.EVENT_USE_COMMANDER_TANK_FAIL, HandleUseCommanderTankFail);
        this.Listen(GlobalEventDef.EVENT_COMMANDER_DOUBLE_ENERGY, HandleCommanderDoubleEnrgy);
        this.Listen(GlobalEventDef.EVENT_COMMANDER_CHOOSE_STATE, HandleCommanderChooseState);
        this.Listen(GlobalEventDef.EVENT_ADDITIONAL_ENERGY, HandleAdditionalEnergy);
        this.Listen(GlobalEventDef.EVENT_BATTLE_ROBOT_PLAY_CARD, HandleDelegateCardInfo);
        this.Listen(GlobalEventDef.EVENT_BATTLE_ROBOT_PLAY_NEXT, (_, _) => UseCommanderTank());

        var tables = PlayerFactory.GetInstance();
        mMaxEnergy = Cells.Float(tables.GetGlobalValue(enGlobal.KEY_COMMANDER_ENERGYMAX));
        var recovery = tables.GetGlobalItem(enGlobal.KEY_COMMANDER_ENERGYRECOVERY);
        SetRecovery(Cells.Float((CurrentGame.Now.mPVEFight ? recovery?.mValue : recovery?.mValue1) ?? ""));
        Open();
    }

    protected override void EachFrame()
    {
        var isFull = mMaxEnergy <= mCurEnergy;
        mFullEffectObj.IfExists()?.Active = isFull;
        if (!isFull && commanderSys is not null)
        {
            iCDProgress += Clock.FrameTime;
            if (iCDProgress >= iCD)
            {
                (iCDProgress, commanderSys.curEnergy) = (0, ++mCurEnergy);
            }

            commanderSys.changeEnergy = mCurEnergy + (iCDProgress / iCD);
        }

        SetEnergyList();
    }

    protected override void Destroyed() => commanderSys?.chooseIndex = NoCard;

    private static string TextOf(int number) => number.ToString(CultureInfo.InvariantCulture);

    private void SetRecovery(float milliseconds) => iCD = milliseconds > 0 ? milliseconds / 1000 : 1;

    private void ShowEnergyNumber() => mmLabelEnergy.IfExists()?.Text = TextOf(mCurEnergy);

    private IEnumerator<Wait> Deal()
    {
        for (var k = 0; k < mTankItemList.Count; k++)
        {
            yield return Wait.Seconds(DealSeconds);
            if (commanderSys is not null)
            {
                ShowSlot(commanderSys, k);
            }

            mTankItemList[k].Object.Get<HitArea>()?.Enabled = false;
        }

        for (var k = 0; k < mTankItemList.Count; k++)
        {
            mTankItemList[k].Object.Get<HitArea>()?.Enabled = k < commanderSys?.tankCommanderList.Count;
        }
    }

    private void ShowSlot(CommanderSystem commander, int k)
    {
        if (k < commander.tankCommanderList.Count)
        {
            mTankItemList[k].SetDisPlay(commander.tankCommanderList[k].iTankID, Type_CommanderItem.Type_Tank, k);
        }
        else
        {
            mTankItemList[k].SetDisPlay(0, Type_CommanderItem.Type_Null, k);
        }
    }

    private void ShowNext(CommanderSystem commander) =>
        mNextTank.IfExists()?.SetDisPlay(commander.nextTankCommander.iTankID, Type_CommanderItem.Type_Null, NoCard);

    private void HandleUseCommanderTank(int eventID, object? args)
    {
        mUseIndex = args is int slot ? slot : NoCard;
        if (commanderSys is not null)
        {
            mCurEnergy = commanderSys.curEnergy = commanderSys.copyEnergy;
            iCDProgress = 0;
        }

        // A card that plays itself flies to its place first, while its energy is gone at once. One that the player has dragged there is gone.
        if (mTankItemList.ElementAtOrDefault(mUseIndex)?.IsFlying != true)
        {
            UseCommanderTank();
        }
    }

    private void HandleUseCommanderTankFail(int eventID, object? args)
    {
        if (args is int slot && slot >= 0 && slot < mTankItemList.Count)
        {
            commanderSys?.m_PreSendUseReqPosition.Remove(slot);
            mTankItemList[slot].UseCommanderFail();
        }
    }

    private void HandleCommanderDoubleEnrgy(int eventID, object? args)
    {
        if (args is int milliseconds)
        {
            SetRecovery(milliseconds);
            SampleTipsSgl.GetInstance().Open(LocManager.GetInstance().GetText(EnergyComesFaster) ?? "", null, 5, TipsType.Warn, "");
        }
    }

    private void HandleCommanderChooseState(int eventID, object? args)
    {
        if (args is int chosen and >= 0)
        {
            for (var k = 0; k < mTankItemList.Count; k++)
            {
                if (k != chosen)
                {
                    mTankItemList[k].UseCommanderFail();
                }
            }
        }
    }

    private void HandleAdditionalEnergy(int eventID, object? args)
    {
        if (args is EventArgs_AdditionalEnergy more && commanderSys is not null)
        {
            mCurEnergy = (int)Math.Min(mCurEnergy + more.iEnergy, mMaxEnergy);
            (commanderSys.curEnergy, commanderSys.changeEnergy) = (mCurEnergy, mCurEnergy);
        }
    }

    private void HandleDelegateCardInfo(int eventID, object? args)
    {
        if (args is EventArgs_RobotPlayCardInfo played)
        {
            mTankItemList.FindAll(slot => slot.GetItemId() == played.iTankID).ForEach(slot => slot.PlayDelegateAnimation(played.vPos));
        }
    }
}
