using System.Globalization;
using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Engine.Input;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>A card of the hand. Dragged upwards it shrinks away, and the field shows where it would go.</summary>
public sealed class DraskCommanderItemScript : ZqBaseCellScript
{
    private const int NotEnoughEnergy = 1418, NotReadyYet = 1419;
    private const float PopSeconds = 0.15f, PopScale = 1.1f, FlySeconds = 0.5f, SettleSeconds = 0.1f;
    private const float SlotWidth = 117;

    private static readonly Vector3 Lifted = new(0, 10, 0), Beyond = new(8, 8, 0);

    public Label? mLabelNum;
    public UITextureInfo? mTextureIcon;
    public Sprite? mSpriteBg;
    public Sprite? mSpriteRaceBg;

    /// <summary>Lies over what is still missing.</summary>
    public Sprite? mMask;

    /// <summary>The card itself, which moves; hidden, the slot is empty.</summary>
    public SceneObject? mTankObj;

    public Sprite? mSpritePos;

    private Type_CommanderItem mType = Type_CommanderItem.Type_Null;
    private int m_BlockID;
    private int m_Num;
    private int mIndex = -1;
    private float mCDTime;
    private float iCDProgress;
    private float mDragStartH;
    private float mItemH = 1;
    private bool isCDTime;
    private bool isCDOver = true;
    private bool isIndexNull = true;
    private bool m_bUseUp;
    private bool _isDragged;

    /// <summary>The finger that is on it carries the card.</summary>
    private bool _isCarried;

    private Vector3 _flyTo;

    private static CommanderSystem? commanderSys => Own.Commander;

    /// <summary>It plays itself, and is on its way to the field.</summary>
    [NotAValue]
    public bool IsFlying { get; private set; }

    public int GetItemId() => m_BlockID;

    public int GetCost() => m_Num;

    public Type_CommanderItem GetCommanderType() => mType;

    public void SetDisPlay(int tankID, Type_CommanderItem type, int index)
    {
        if (!mTankObj.Exists() || (tankID == m_BlockID && type != Type_CommanderItem.Type_Null && (!isIndexNull || _isCarried)))
        {
            return;
        }

        LoseFinger();
        var isNew = tankID != m_BlockID;
        (mType, mIndex, m_BlockID, isIndexNull, IsFlying) = (type, index, tankID, false, false);
        commanderSys?.chooseIndex = -1;
        mTankObj.Active = TankFactory.GetInstance().GetTankItem(tankID) is { } row && Show(row);
        mTankObj.LocalScale = Vector3.One;
        if (isNew)
        {
            isCDTime = false;
            SetCDTime();
        }

        if (mType != Type_CommanderItem.Type_Null)
        {
            Scale(0.8f, 1, PopSeconds);
            Move(new Vector3((-(index + 1) * SlotWidth) - 5, -34, 0), Beyond, PopSeconds);
            After(PopSeconds, Settle);
        }
    }

    /// <summary>A spell that was just dealt takes a moment before it can be cast.</summary>
    public void SetCDTime()
    {
        if (mType == Type_CommanderItem.Type_Skill && mTankObj.Exists())
        {
            mTankObj.LocalPosition = Vector3.Zero;
            Pop();
            (isCDTime, iCDProgress) = (true, 0);
        }
    }

    /// <summary>The card lies in its slot again, lifted if it is the chosen one.</summary>
    public void UseCommanderFail()
    {
        isIndexNull = mIndex >= 0 && mIndex == commanderSys?.chooseIndex;
        StopMoving();
        mTankObj.IfExists()?.LocalPosition = isIndexNull ? Lifted : Vector3.Zero;
        mTankObj.IfExists()?.LocalScale = Vector3.One;
    }

    /// <summary>The card plays itself: it flies to where it goes.</summary>
    public void PlayDelegateAnimation(Vector3 pos)
    {
        LoseFinger();
        if (!mTankObj.Exists() || BattleStage.GetMainCamera() is not { } camera)
        {
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_BATTLE_ROBOT_PLAY_NEXT);
            return;
        }

        var seen = camera.WorldToScreen(pos);
        _flyTo = Object.ToLocal(Interface.ToWorld(new Vector2(seen.X, seen.Y)));
        Move(Vector3.Zero, _flyTo, FlySeconds);
        Scale(1, 0, FlySeconds);
        isIndexNull = IsFlying = true;
        After(FlySeconds, () => GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_BATTLE_ROBOT_PLAY_NEXT));
    }

    public void OnBtnClick()
    {
        if (!mTankObj.Exists() || !mTankObj.Active || commanderSys is not { chooseState: false } commander)
        {
            return;
        }

        (isIndexNull, commander.chooseIndex) = (true, mIndex);
        if (mTankObj.LocalPosition.Y != 0)
        {
            Pop();
        }
        else
        {
            Move(Vector3.Zero, Lifted, PopSeconds);
        }

        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_COMMANDER_CHOOSE_STATE, mIndex);

        // The first words of the lesson stand right above the cards, and ask for a tap.
        UIBattle.GetInstanceWithoutCreate()?.OnBattleGuideChat();
    }

    protected override void Created()
    {
        base.Created();
        Device.FocusChanged.Add(OnFocusChanged);
        if (Object.Get<HitArea>() is { } area)
        {
            area.Click.Add(_ => OnBtnClick());
            area.DragStart.Add(_ => OnDragStart());
            area.Drag.Add(_ => OnDrag());
            area.DragEnd.Add(_ => OnDragEnd());
        }
    }

    protected override void FirstFrame() => mItemH = Math.Max(1, (mTextureIcon.IfExists()?.Object.Get<Widget>()?.Extent.Y ?? 0) / 2);

    protected override void EachFrame()
    {
        if (isCDTime)
        {
            iCDProgress += Clock.FrameTime;
            if (iCDProgress < mCDTime)
            {
                ShowMissing(1 - (iCDProgress / mCDTime), lacksEnergy: false);
                return;
            }

            (isCDTime, iCDProgress) = (false, 0);
        }

        var energy = commanderSys?.curEnergy ?? 0;
        if (energy < m_Num)
        {
            ShowMissing(1 - ((commanderSys?.changeEnergy ?? 0) / m_Num), lacksEnergy: true);
        }
        else
        {
            ShowReady();
        }
    }

    protected override void SwitchedOff()
    {
        base.SwitchedOff();
        LoseFinger();
    }

    protected override void Destroyed()
    {
        Device.FocusChanged.Remove(OnFocusChanged);
        base.Destroyed();
    }

    private void OnFocusChanged(bool hasFocus)
    {
        if (!hasFocus)
        {
            LoseFinger();
        }
    }

    /// <summary>The card must not be played where the finger was last.</summary>
    private void LoseFinger()
    {
        if (_isDragged)
        {
            m_bUseUp = true;
            EndDrag();
        }
    }

    private bool Show(Rows.TankItem row)
    {
        mTextureIcon.IfExists()?.SetDisplay(row.mUIArtName);
        m_Num = row.mEnergyPoint;
        mLabelNum.IfExists()?.Text = m_Num.ToString(CultureInfo.InvariantCulture);
        mSpritePos.IfExists()?.Image = $"cardclass_{row.mPositioningShow}";
        mSpriteBg.IfExists()?.Image = GameTool.GetInstance().GetCardQualityBG(GameTool.GetHeroCardQuality(row.mQuilty));
        mSpriteRaceBg.IfExists()?.Image = GameTool.GetInstance().GetCardQualityBG2(GameTool.GetHeroCardQuality(row.mQuilty));
        if (row.mNPCType == (int)enNPCType.emNPCSkillCard)
        {
            mType = mType == Type_CommanderItem.Type_Tank ? Type_CommanderItem.Type_Skill : mType;
            mCDTime = (SkillFactory.GetInstance().GetSkillItem(row.mSkillID)?.mCDTime ?? 0) / 1000f;
        }

        return true;
    }

    private void OnDragStart()
    {
        if (_isDragged || !mTankObj.Exists() || !mTankObj.Active || commanderSys is not { } commander)
        {
            return;
        }

        _isDragged = m_bUseUp = true;
        if (commander.chooseState || !GuideAllows())
        {
            return;
        }

        if (isCDTime || commander.curEnergy < m_Num)
        {
            Feedback.Warn(isCDTime ? NotReadyYet : NotEnoughEnergy);
            return;
        }

        StopMoving();
        (m_bUseUp, _isCarried, mDragStartH) = (false, true, mTankObj.LocalPosition.Y);
        Tell(eMapEditDragState.eMEDS_Start);
        (commander.chooseState, commander.chooseIndex) = (true, mIndex);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_COMMANDER_CHOOSE_STATE, mIndex);
    }

    private void OnDrag()
    {
        if (!_isDragged || m_bUseUp || !mTankObj.Exists())
        {
            return;
        }

        mTankObj.Position = Interface.ToWorld(Pointer.Position) with { Z = mTankObj.Position.Z };
        mTankObj.LocalScale = new Vector3(Math.Clamp(1 - ((mTankObj.LocalPosition.Y - mDragStartH) / mItemH), 0, 1));

        // The room may have answered for another card meanwhile.
        commanderSys?.chooseIndex = mIndex;
        Tell(eMapEditDragState.eMEDS_Drag);
    }

    private void OnDragEnd()
    {
        if (_isDragged)
        {
            EndDrag();
        }
    }

    private void EndDrag()
    {
        _isDragged = false;
        if (!_isCarried || commanderSys is not { } commander)
        {
            return;
        }

        _isCarried = false;
        mTankObj.IfExists()?.LocalPosition = Vector3.Zero;
        mTankObj.IfExists()?.LocalScale = Vector3.One;
        isIndexNull = true;

        // Whoever places the card looks at the finger once more. A lost one is nowhere.
        Tell(eMapEditDragState.eMEDS_End, m_bUseUp ? new Vector3(-1) : null);
        commander.chooseState = false;
    }

    private void Tell(eMapEditDragState state, Vector3? position = null) => GlobalEventManager.GetInstance().SetEvent(
        GlobalEventDef.EVENT_MAP_COMMANDER_TIEM_DRAG,
        new EventArgs_CommanderDrag(
            m_BlockID, state, mType, eCommanderOperationMode.eCommanderOperationMode_Drag, mIndex, position ?? new Vector3(Pointer.Position, 0)));

    /// <summary>The lesson has the player play a certain card first, or the one that he has tapped to go on.</summary>
    private bool GuideAllows() =>
        !CurrentGame.Now.mIsGuideBattle || CurrentGame.Now.mFightRule != RoomGameRule.enRoomGameRule_Commander
        || UIBattle.GetInstanceWithoutCreate()?.mGuideStep switch { 12 => mIndex == 0 || mIndex == commanderSys?.chooseIndex, 14 => mIndex == 1, _ => true };

    private void ShowMissing(float part, bool lacksEnergy)
    {
        isCDOver = false;
        mMask.IfExists()?.Object.Active = true;
        mMask.IfExists()?.Fill = Math.Clamp(part, 0, 1);
        if (mType != Type_CommanderItem.Type_Null)
        {
            SetLook(isReady: false);
            mLabelNum.IfExists()?.Color = lacksEnergy ? GameTool.Missing : Color.White;
        }
    }

    private void ShowReady()
    {
        mMask.IfExists()?.Object.Active = false;
        if (mType != Type_CommanderItem.Type_Null && !isCDOver)
        {
            SetLook(isReady: true);
            mLabelNum.IfExists()?.Color = Color.White;
            Pop();
            isCDOver = true;
            ZqAudioSgl.GetInstance().PlayUISoundEffect("card");
        }
    }

    private void SetLook(bool isReady)
    {
        mSpriteBg.IfExists()?.Grey = !isReady;
        mTextureIcon.IfExists()?.Object.Get<Widget>()?.Grey = !isReady;
    }

    private void Settle() => Move(Beyond, Vector3.Zero, SettleSeconds);

    private void Pop()
    {
        if (mTankObj.Exists() && !_isDragged)
        {
            Scale(1, PopScale, PopSeconds);
            After(PopSeconds, EndPop);
        }
    }

    private void EndPop() => Scale(PopScale, 1, PopSeconds);

    private void StopMoving()
    {
        Cancel(Settle);
        Cancel(EndPop);
        mTankObj.IfExists()?.Get<TweenPosition>()?.Enabled = false;
        mTankObj.IfExists()?.Get<TweenScale>()?.Enabled = false;
    }

    private void Move(Vector3 from, Vector3 to, float seconds)
    {
        if (mTankObj.Exists())
        {
            var tween = mTankObj.Ensure<TweenPosition>();
            (tween.From, tween.To, tween.Duration) = (from, to, seconds);
            tween.Restart();
        }
    }

    private void Scale(float from, float to, float seconds)
    {
        if (mTankObj.Exists())
        {
            var tween = mTankObj.Ensure<TweenScale>();
            (tween.From, tween.To, tween.Duration) = (new Vector3(from), new Vector3(to), seconds);
            tween.Restart();
        }
    }
}
