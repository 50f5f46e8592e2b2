using Pimm.Core;
using Pimm.Game.Config;
using Pimm.Game.Effects;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Actors;

/// <content>How it stands on the field: its start, hull and gun, plate and looks.</content>
public sealed partial class TankActor
{
    /// <summary>The tank heals by itself. It isn't seen any more when there is nothing left to heal.</summary>
    private const int HealsItself = 13;

    /// <summary>How fast hull and gun come round: the part of the way that is left after a second, as a power of e.</summary>
    private const float HullHaste = 12, GunHaste = 16;

    /// <summary>Of the models, which are made for the hall: so large are they on the field, and so much larger in a line-up.</summary>
    private const float ShownSize = 0.6f, LineUpSize = 1.2f;

    /// <summary>The part of its hit points at which a tank begins to smoke.</summary>
    private const float NearlyDead = 0.3f;

    /// <summary>A white flash would make it look like a ghost.</summary>
    private static readonly Color Hurt = Color.FromBytes(0xFF, 0x62, 0x3C);

    /// <summary>Of the body of a tank that has eaten nothing.</summary>
    private const float PlainRadius = 0.5f;

    /// <summary>How fast it grows, as <see cref="HullHaste"/>.</summary>
    private const float GrowthHaste = 5;

    private float _growth = 1;
    private bool _cheers;
    private SceneObject? _marks;
    private SceneObject? _smoke;
    private Quaternion q = Quaternion.Identity;
    private Quaternion qGun = Quaternion.Identity;
    private Skeleton? _skeleton;
    private TankUV? _tracks;
    private TankSway? _sway;

    /// <summary>Turns with the hull.</summary>
    [NotAValue]
    public SceneObject? mRotationBody { get; private set; }

    /// <summary>Turns with the gun; null for what has none.</summary>
    [NotAValue]
    public SceneObject? mGunTransform { get; private set; }

    /// <summary>What is hidden together when the tank can't be seen.</summary>
    public IReadOnlyList<SceneObject> mNeedHidden { get; private set; } = [];

    /// <summary>The plate floats here.</summary>
    [NotAValue]
    public SceneObject? mHeadUI { get; private set; }

    /// <summary>It fires, or uses a skill.</summary>
    [NotAValue]
    public bool mAttackStatus { get; set; }

    /// <summary>Grass hides it from the player.</summary>
    [NotAValue]
    public bool mIsHiddenState { get; private set; }

    /// <summary>What plays its clips; null for what has none.</summary>
    public Skeleton? GetTankAnimator() => _skeleton.IfExists();

    public void SetRotaion(Quaternion rot) => q = rot;

    /// <param name="angle">In radians, as messages have it: a positive one turns +x towards -z.</param>
    public void SetRotaion(float angle) => q = Turn(angle);

    /// <inheritdoc cref="SetRotaion(float)"/>
    public void SetGunRotaion(float angle) => qGun = Turn(angle);

    public void SetGunRotaionR(Quaternion rot) => qGun = rot;

    public Quaternion GetRotation() => q;

    public Quaternion GetGunRotation() => qGun;

    /// <summary>Flashes: something has hit it.</summary>
    public void PlayHitAnimation()
    {
        if (mRotationBody.Exists() && mRotationBody.Ensure<CGWallShaderControlScript>() is { IsRunning: false } shader)
        {
            shader.StartControl("_FillPhase", 3, Hurt);
        }
    }

    /// <param name="isIgnoreTimeScale">It goes on in a skill pause, in front of everything that rests.</param>
    public void SetTankActorTimeScale(bool isIgnoreTimeScale)
    {
        if (GetTankAnimator() is { } animator)
        {
            (animator.IgnoresTimeScale, animator.SortingOrder) = (isIgnoreTimeScale, isIgnoreTimeScale ? 1 : 0);
        }
    }

    public void PlayWinAnimation()
    {
        _cheers = true;
        SetTankActorTimeScale(false);
        GetCustomCharacterController().PlayWinAnimation();
    }

    /// <summary>Where a point of the model is, by the names of <see cref="SkillHelper"/>.</summary>
    public Vector3 TankActorCenterPos(string strPos) => TankActorCenterTra(strPos).Position;

    public SceneObject TankActorCenterTra(string strPos) => Object.Get<SkillHelper>()?.GetHangRootObj(strPos) ?? Object;

    /// <summary>In pixels from the lower left; zero without a camera.</summary>
    public Vector3 GetScreenPos() => BattleStage.GetMainCamera()?.WorldToScreen(Object.Position) ?? Vector3.Zero;

    /// <summary>Fights where the player sees it.</summary>
    internal bool IsOnField => Enabled && Object.IsShown && mRotationBody.Exists() && mRotationBody.Active && !IsBuilding;

    /// <summary>Buildings and winds are as large as the ground that they take.</summary>
    private bool IsBuilding =>
        (enNPCType)mNPCType is enNPCType.emNPCTypeTurret or enNPCType.emNPCTypeGas or enNPCType.emNPCTypeCrystal or >= enNPCType.emNPCResourceBuilding;

    /// <summary>Moves the model a part of the way to a place beside where the tank is.</summary>
    internal void ShowBeside(Vector3 offset, float part)
    {
        // A jump takes the model off the tank.
        if (mRotationBody.Exists() && mRotationBody.Parent == Object)
        {
            mRotationBody.LocalPosition = Vector3.Lerp(mRotationBody.LocalPosition, offset, part);
        }
    }

    /// <summary>It has eaten, or somebody has eaten of it. The room says nothing of one that has stayed as it was.</summary>
    internal void SetRadius(float radius) => _growth = radius > 0 ? radius / PlainRadius : _growth;

    protected override void FirstFrame()
    {
        (q, qGun) = (Turn(mLocalPlayerBase?.rotation ?? mOtherPlayer?.rotation ?? 0), mLocalPlayerBase is { } own ? Turn(own.shootRotation) : qGun);
        if (!mNPC && mOtherPlayer is { } other)
        {
            qGun = Turn(other.shootRotation);
        }

        Face(1, 1);
        mAttackGun = (AttackGun)(TankFactory.GetInstance().GetTankItem(mTankID)?.mGunOffset ?? 0);
        TakeRecord();
        ShowBuffs();
        ShowPlate();
        ShowSide();
        if (IsUnseenPlayer)
        {
            Plate?.Object.Active = false;
            mRotationBody.IfExists()?.Active = false;
        }

        if (mLocalPlayer)
        {
            Object.Ensure<TankSpacing>();
            Replay();
            HasStarted = true;
            if (!IsUnseenPlayer && mHp < 1)
            {
                // Beaten when the line was lost, and not back yet.
                Death();
            }
        }
    }

    protected override void EachFrame()
    {
        if (!mRotationBody.Exists() || !mRotationBody.Active)
        {
            return;
        }

        var time = GetTankAnimator()?.IgnoresTimeScale == true ? Clock.RealFrameTime : Clock.FrameTime;
        Face(1 - MathF.Exp(-time * HullHaste), 1 - MathF.Exp(-time * GunHaste));
        if (_growth != 1)
        {
            mRotationBody.LocalScale = Vector3.Lerp(mRotationBody.LocalScale, new Vector3(ShownSize * _growth), 1 - MathF.Exp(-time * GrowthHaste));
        }

        if (_tracks.Exists() && _sway.Exists())
        {
            _tracks._moveSpeed = _sway.Speed * Clock.Scale / mRotationBody.LocalScale.X;
        }

        UpdateGlass();
        if (mNPC && mNPCType != (int)enNPCType.emNPCTypeGuard)
        {
            CommanderBloodInfoCheck();
        }
        else if (mHp >= mMaxHp && BuffFactory.bIsAddBuff(HealsItself, mEntityHandle))
        {
            RemoveBuffEffect(HealsItself);
        }
    }

    protected override void FrameEnd()
    {
        if (!IsUnseenPlayer)
        {
            UpdateUINamePos();
        }
    }

    protected override void Destroyed()
    {
        if (Plate is { } plate)
        {
            plate.Object.Destroy();
        }
    }

    private static Quaternion Turn(float radians) => Quaternion.CreateFromAxisAngle(Vector3.UnitY, radians);

    private static float YawOf(Quaternion rotation) => -Angles3.ToHeading(Vector3.Transform(Vector3.UnitX, rotation));

    /// <summary>Pulses while a spell that is being aimed would reach it.</summary>
    public void SetSelectedStatus(bool isSelected) => mNeedHidden.FirstOrDefault().IfExists()?.Get<TankSkinGet>()?.SetSelectedStatus(isSelected);

    /// <summary>Finds everything that moves and shines on the model.</summary>
    private void TakeModel(SceneObject role, SceneObject model)
    {
        (mRotationBody, _skeleton, mNeedHidden) = (role, model.GetBelow<Skeleton>(hidden: true), [model]);
        if (!IsBuilding)
        {
            role.LocalScale = new Vector3(ShownSize * (IsCommanderGame ? LineUpSize : 1));
        }

        mGunTransform = Find(model, "Turret");
        var helper = Object.Ensure<SkillHelper>();
        helper.mCustomObj = Find(model, "Muzzle");
        mHeadUI = model.Child("TopPoint");
        GetCustomCharacterController();
        model.Ensure<TankSkinGet>().SetSkinMaterial(mTankID, mSkinID);
        _sway = role.Ensure<TankSway>();
        _tracks = model.GetBelow<TankUV>(hidden: true);
        _skeleton.IfExists()?.Object.Ensure<TankAnimationEvent>();
    }

    /// <summary>The player's own tank comes back as another hero. It stays, as all others hear of the battle through it; its model goes.</summary>
    private void ChangeHero(PlayerBase player)
    {
        var skin = player.iSkinId > 0 ? player.iSkinId : TankFactory.GetInstance().GetTankItem(player.iTankID)?.mTankDefaultSkinID ?? 0;
        if (!mRotationBody.Exists() || TankFactory.GetInstance().GetTank(player.iTankID, skin, bIsFirend: true) is not { } model)
        {
            return;
        }

        ReleaseEffects(Object);
        mRotationBody.DestroyChildren();
        (_smoke, mSkinID, mBulletID) = (null, skin, player.iBulletId);
        SetTankID(player.iTankID);
        CreateEntity();
        TakeModel(mRotationBody, model.Create(mRotationBody));
        GetCustomCharacterController().ListenToClips();
        SetAttackCD(player.iTankID);
        CreateObjectPool(player.iTankID, skin);
        mAttackGun = (AttackGun)(TankFactory.GetInstance().GetTankItem(player.iTankID)?.mGunOffset ?? 0);
        ShowBuffs();
        ShowSide();
    }

    /// <summary>Those with which it comes onto the field. Of all later ones the room tells.</summary>
    private void ShowBuffs()
    {
        foreach (var buff in GetPlayerBuffList()?.ToArray() ?? [])
        {
            AddTankBuff(buff, this);
        }
    }

    private static SceneObject? Find(SceneObject below, string name)
    {
        foreach (var child in below.Children)
        {
            if ((child.Name == name ? child : Find(child, name)) is { } found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>Turns hull and gun a part of the way to where they should look. The gun stays on its ring when the hull leans.</summary>
    private void Face(float hull, float gun)
    {
        if (mRotationBody.Exists())
        {
            mRotationBody.Rotation = Quaternion.Slerp(mRotationBody.Rotation, q, hull);
        }

        if (mGunTransform.Exists())
        {
            var goal = Turn(YawOf(qGun) - YawOf(mRotationBody.IfExists()?.Rotation ?? q));
            mGunTransform.LocalRotation = Quaternion.Slerp(mGunTransform.LocalRotation, goal, gun);
        }
    }

    /// <summary>Takes what the battle's record says of the tank at its start.</summary>
    private void TakeRecord()
    {
        if (mLocalPlayerBase is { } own)
        {
            mAttDataList.Clear();
            Note(new() { iPropID = enClientAtt.enClientAtt_Speed, iType = enClientAttType.enClientAtt_Float, floatValue = own.speed });
            Note(new() { iPropID = enClientAtt.enClientAtt_BanMove });
            Note(new() { iPropID = enClientAtt.enClientAtt_HP, iIntValue = own.iHP });
            SetMaxHP(own.iMaxHP);
            SetHP(own.iHP, enClientAtt.enClientAtt_HP);
            (mDamage, mAttackRange, mInVisible) = (own.iBulletDamage, own.fBulletMaxDistance, own.bInVisible ? 1 : 0);
            mAssistant = own.iAssistantCnt;
            ConvertCollectBuffArray(own.szTmpSkillList);
            TellOwnChange();
            BattleStage.Screen?.StartTime(CurrentGame.Now.Kind is { Clock: BattleClock.TimeGone } ? own.iGamePassTime : own.gameLeftTime, own.bOverTimeGame);

            void Note(AttData data) => mAttDataList[data.iPropID] = data;
        }
        else if (mOtherPlayer is { } other)
        {
            if (mNPCType is (int)enNPCType.emNPCTypeNone or (int)enNPCType.emNPCTypeCrystal)
            {
                SetMaxHP(other.iMaxHP);
                SetHP(other.iHP, enClientAtt.enClientAtt_HP);
            }

            (mAssistant, mInVisible) = (other.iAssistantCnt, other.bInVisible ? 1 : 0);
            ConvertCollectBuffArray(other.szTmpSkillList);
        }
    }

    /// <summary>Friends keep their plate while they can't be seen.</summary>
    private void ShowPlate()
    {
        if (mInVisible == 0)
        {
            Plate?.Object.Active = true;
        }
        else if (!IsTeamGame || GetRoomSide() != TankActorManager.GetLocalPlayer()?.GetRoomSide())
        {
            Plate?.Object.Active = false;
        }
    }

    /// <summary>A ring in the colour of its side, or of gold for the player's own tank, and dust behind its tracks.</summary>
    private void ShowSide()
    {
        if (!IsBuilding && mRotationBody.Exists() && TankActorManager.GetLocalPlayer() is { } player)
        {
            var isFriend = player.IsFriend(this, GetRoomSide());
            _marks = Templates.Create(mLocalPlayer ? "OwnMarks" : isFriend ? "FriendMarks" : "FoeMarks", mRotationBody);
            if (!isFriend && TankFactory.GetInstance().GetTankItem(mTankID)?.mIsHero == 1)
            {
                mNeedHidden.FirstOrDefault().IfExists()?.Get<TankSkinGet>()?.PaintAsFoe();
            }
        }
    }

    /// <summary>Whoever can't stand much more smokes.</summary>
    private void ShowWounds()
    {
        var isDying = mHp > 0 && mHp < mMaxHp * NearlyDead;
        if (isDying && !_smoke.Exists())
        {
            _smoke = Templates.Create("DyingSmoke", mRotationBody);
        }

        if (_smoke.Exists())
        {
            _smoke.Active = isDying;
        }
    }

    private void UpdateUINamePos()
    {
        if (Plate is { } plate && BattleStage.GetMainCamera() is { } camera)
        {
            plate.MoveTo(camera.WorldToScreen(mHeadUI.IfExists()?.Position ?? Object.Position));
        }
    }

    /// <summary>
    /// High grass hides enemies who neither fire nor cheer, unless a friend stands beside them. It opens around friends, so that the player
    /// finds them.
    /// </summary>
    private void UpdateGlass()
    {
        const float Beside = 1;
        if (IsBuilding || IsUnseenPlayer || TankActorManager.GetLocalPlayer() is not { } player)
        {
            return;
        }

        if (player.IsFriend(this, GetRoomSide()))
        {
            SceneGrassID.HideAround(Object.Position, Beside);
            return;
        }

        var grass = SceneGrassID.At(Object.Position);
        if (mAttackStatus || _cheers)
        {
            grass?.Hide();
        }

        if (grass is { IsOpen: false } != mIsHiddenState)
        {
            mIsHiddenState = !mIsHiddenState;
            Plate?.Object.Active = !mIsHiddenState;
            foreach (var part in mNeedHidden)
            {
                part.Active = !mIsHiddenState;
            }

            _marks.IfExists()?.Active = !mIsHiddenState;
        }
    }

    /// <summary>Where line-ups fight, a plate is there for those who are hurt.</summary>
    private void CommanderBloodInfoCheck()
    {
        if (!IsCommanderGame || Plate is not { } plate || TankActorManager.GetLocalPlayer() is not { } player)
        {
            return;
        }

        if (player.IsFriend(this, GetRoomSide()))
        {
            plate.SetRootActive(mHp < mMaxHp);
        }
        else
        {
            plate.SetHpShow(mHp < mMaxHp);
        }
    }
}
