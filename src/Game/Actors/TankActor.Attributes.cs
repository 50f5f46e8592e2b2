using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Game.Config;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Actors;

/// <content>Hit points, levels and all else that is counted.</content>
public sealed partial class TankActor
{
    private readonly Dictionary<enClientAtt, AttData> mAttDataList = [];

    [NotAValue]
    public int mHp { get; private set; }

    [NotAValue]
    public int mMaxHp { get; private set; }

    /// <summary>In this battle.</summary>
    [NotAValue]
    public int mLevel { get; private set; }

    /// <summary>The hero's own level.</summary>
    [NotAValue]
    public int mTankLevel { get; set; }

    [NotAValue]
    public int mExp { get; set; }

    /// <summary>From 0 to 100, at which the big skill is ready.</summary>
    [NotAValue]
    public int mAnger { get; private set; }

    [NotAValue]
    public float mDamage { get; private set; }

    [NotAValue]
    public float mAttackRange { get; private set; }

    /// <summary>1 while its side alone sees it.</summary>
    [NotAValue]
    public int mInVisible { get; set; }

    /// <summary>How many it has beaten.</summary>
    [NotAValue]
    public int mKillCount { get; private set; }

    [NotAValue]
    public enBigSkillState SuperSkillState { get; set; }

    /// <summary>The plate over it; null while it has none.</summary>
    [NotAValue]
    public INamePlate? mUIName { get; private set; }

    public int GetHp() => mHp;

    public int GetMaxHp() => mMaxHp;

    public void SetMaxHP(int iMaxHp) => mMaxHp = iMaxHp;

    public float GetAnger() => mAnger;

    public float GetBulletDamage() => mDamage;

    public int GetLevel() => mLevel;

    public void SetLevel(int iLevel)
    {
        mLevel = iLevel;
        mLocalPlayerBase?.iLevel = iLevel;
        mOtherPlayer?.iLevel = iLevel;
    }

    /// <summary>Adds to the kills of the battle's record.</summary>
    public void SetKillCount(int iKillCount)
    {
        mLocalPlayerBase?.killCount += iKillCount;
        mOtherPlayer?.killCount += iKillCount;
    }

    /// <summary>Adds to the deaths of the battle's record.</summary>
    public void SetDeathCount(int iDeathCount)
    {
        mLocalPlayerBase?.deathCount += iDeathCount;
        mOtherPlayer?.deathCount += iDeathCount;
    }

    public void SetLiveFlag(int iLiveFlag)
    {
        mLocalPlayerBase?.iLiveState = iLiveFlag;
        mOtherPlayer?.iLiveState = iLiveFlag;
    }

    /// <summary>How long it has lived by now, in steps.</summary>
    public enLiveState GetLiveFlag() => (enLiveState)(mLocalPlayerBase?.iLiveState ?? mOtherPlayer?.iLiveState ?? 0);

    public AttData? GetAttData(enClientAtt propID) => mAttDataList.GetValueOrDefault(propID);

    /// <param name="attType">How the hit points have changed.</param>
    public void SetHP(int iHp, enClientAtt attType)
    {
        if (mNPCType == (int)enNPCType.emNPCTypeCrystal && TankActorManager.GetLocalPlayer() is { } player)
        {
            GlobalEventManager.GetInstance().SetEvent(
                GlobalEventDef.EVENT_BATTLE_BASE_ATTACK, new EventArgs_Base_Attack(player.IsFriend(this, GetRoomSide()), mMaxHp, iHp));
        }

        if (attType != enClientAtt.enClientAtt_HP_Damage_Self && iHp < mHp)
        {
            PlayHitAnimation();
        }

        mHp = iHp;
        if (!IsUnseenPlayer)
        {
            ShowWounds();
            MakePlate();
            Plate?.SetHpChange(attType, this);
        }
    }

    /// <summary>Takes what has changed.</summary>
    public void ChangeAttDataList(List<AttData>? szAttDataList)
    {
        foreach (var data in szAttDataList ?? [])
        {
            mAttDataList[data.iPropID] = data;
            Take(data);
        }
    }

    /// <summary>A number that jumps off the plate.</summary>
    public void AddTip(JumpNumType type, int value, int fDelayTime, int fDuration) => Plate?.AddTip(type, value, fDelayTime, fDuration);

    private INamePlate? Plate => mUIName?.Object.Exists() == true ? mUIName : null;

    /// <summary>Its first frame takes the record, so whatever has changed before stands there, too.</summary>
    private void Take(AttData data)
    {
        switch (data.iPropID)
        {
            case enClientAtt.enClientAtt_MaxHP:
                mMaxHp = data.iIntValue;
                mOtherPlayer?.iMaxHP = mMaxHp;
                TellOwnChange();
                break;

            case enClientAtt.enClientAtt_HP or (>= enClientAtt.enClientAtt_HP_Damage_Crit and <= enClientAtt.enClientAtt_HP_Damage_KNOCK):
                SetHP(data.iIntValue, data.iPropID);
                mOtherPlayer?.iHP = mHp;
                break;

            case enClientAtt.enClientAtt_Assistant:
                mAssistant = data.iIntValue;
                break;

            case enClientAtt.enClientAtt_Level:
                SetLevel(data.iIntValue);
                break;

            case enClientAtt.enClientAtt_InVisible:
                mInVisible = data.iIntValue;
                mOtherPlayer?.bInVisible = mInVisible == 1;
                break;

            case enClientAtt.enClientAtt_Side:
                mNPCSide = (RoomSide)data.iIntValue;
                break;

            case enClientAtt.enClientAtt_CurExp:
                mExp = data.iIntValue;
                mLocalPlayerBase?.iCurExp = mExp;
                mOtherPlayer?.iCurExp = mExp;
                break;

            case enClientAtt.enClientAtt_BulletMaxDistance:
                mAttackRange = data.floatValue;
                break;

            case enClientAtt.enClientAtt_BulletDamage:
                mDamage = data.iIntValue;
                TellOwnChange();
                break;

            case enClientAtt.enClientAtt_CurAnger:
                mAnger = data.iIntValue;
                break;

            case enClientAtt.enClientAtt_IGNORE_TIMESCALE:
                SetTankActorTimeScale(data.iIntValue == 1);
                SkillPause.Note(data.iIntValue == 1);
                break;
        }
    }

    private void TellOwnChange()
    {
        if (mLocalPlayer)
        {
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_BATTLEFIGHT_PLAYERPROPERTY_CHANGE);
        }
    }

    /// <summary>Tanks get their plate with their first hit points.</summary>
    private void MakePlate()
    {
        if (Plate is not null || TankActorManager.GetLocalPlayer() is not { } player)
        {
            return;
        }

        mUIName = BattleStage.Screen?.CreateHeadName(GetName(), mOtherPlayer?.iSide ?? GetRoomSide(), this);
        mUIName?.Object.Active = false;
        // Levels of these kinds keep the plates of enemies small.
        if (PVEFactory.GetInstance().PvELevelItem(CurrentGame.Now.mPVELevelID) is { Kind: enPVEType.emPVETeamBoss or enPVEType.emPVEExoticBoss }
            && !IsFriend(player, player.GetRoomSide()))
        {
            mUIName?.Object.LocalScale = Vector3.Zero;
        }
    }
}
