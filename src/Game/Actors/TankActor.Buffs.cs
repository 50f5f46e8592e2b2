using Pimm.Core.Net;
using Pimm.Game.Config;
using Pimm.Game.Effects;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Actors;

/// <content>Buffs, and the skills that were picked up.</content>
public sealed partial class TankActor
{
    public const int iLen = 2;

    private readonly TmpSkill?[] mTmpSkillArray = new TmpSkill?[iLen];

    /// <summary>The buffs of the battle's record; null without one.</summary>
    public List<BuffInfo>? GetPlayerBuffList() => mLocalPlayerBase?.szBuffList ?? mOtherPlayer?.szBuffList;

    /// <summary>Those with a picture.</summary>
    public List<BuffInfo> GetPlayerShowBuffList() =>
        GetPlayerBuffList()?.FindAll(buff => BuffFactory.GetInstance().GetBuffItem(buff.iBuffID) is { mMiniIcon.Length: > 0 }) ?? [];

    /// <summary>The buff that counts things picked up, empty without one.</summary>
    public BuffInfo GetResultShowBuff()
    {
        var id = PlayerFactory.GetInstance().GetGlobalInt(enGlobal.KEY_TEAM_PICKUPS);
        return GetPlayerBuffList()?.Find(buff => buff.iBuffID == id) ?? new BuffInfo();
    }

    /// <summary>Shows a buff and notes it, unless it is shown already.</summary>
    public void AddTankBuff(BuffInfo? buffInfo, TankActor tankActor)
    {
        if (buffInfo is null)
        {
            Log.Error("CMD_ADD_BUFF|infomation of buffInfo is wrong!!!");
        }
        else if (!BuffFactory.bIsAddBuff(buffInfo.iBuffID, tankActor.mEntityHandle))
        {
            tankActor.AddBuffEffect(buffInfo);
            tankActor.AddBuffToBuffList(buffInfo);
        }
    }

    public void AddBuffEffect(BuffInfo buffInfo) => BuffFactory.AddBuff(Context(buffInfo));

    public void UpdateBuffEffect(BuffInfo buffInfo) => BuffFactory.UpdateBuff(Context(buffInfo));

    public void RemoveBuffEffect(int iBuffID) => BuffFactory.RemoveBuff(iBuffID, mEntityHandle);

    public void AddBuffToBuffList(BuffInfo buffInfo)
    {
        if (GetPlayerBuffList() is { } buffs && !buffs.Exists(buff => buff.iBuffID == buffInfo.iBuffID))
        {
            buffs.Add(buffInfo);
        }
    }

    public void AddUpdateToBuffList(BuffInfo buffInfo)
    {
        if (GetPlayerBuffList() is { } buffs && buffs.FindIndex(buff => buff.iBuffID == buffInfo.iBuffID) is >= 0 and var place)
        {
            buffs[place] = buffInfo;
        }
    }

    public void RemoveBuffFromBuffList(int iBuffID)
    {
        if (GetPlayerBuffList() is { } buffs && buffs.FindIndex(buff => buff.iBuffID == iBuffID) is >= 0 and var place)
        {
            buffs.RemoveAt(place);
        }
    }

    /// <summary>The slots for skills that were picked up, empty ones without a skill.</summary>
    public IReadOnlyList<TmpSkill?> GetCollectBuffArray() => mTmpSkillArray;

    public void ConvertCollectBuffArray(List<int> tmpSkillList)
    {
        foreach (var (i, skill) in tmpSkillList.Take(iLen).Index())
        {
            mTmpSkillArray[i] = new TmpSkill(0, i, skill);
        }
    }

    public void SetCollectBuffArray(TmpSkill tmpSkill)
    {
        if (tmpSkill.iIndex is < 0 or >= iLen)
        {
            Log.Error("SetCollectBuffArray iIndex Out !!!!");
            return;
        }

        mTmpSkillArray[tmpSkill.iIndex] = tmpSkill;
    }

    public void RemoveCollectBuff(int iIndex)
    {
        if (iIndex is < 0 or >= iLen)
        {
            Log.Error("RemoveCollectBuff iIndex Out !!!!");
            return;
        }

        mTmpSkillArray[iIndex] = new TmpSkill(0, iIndex, 0);
    }

    /// <summary>Asks the room to use a skill that was picked up.</summary>
    public void UseCollectBuff(int iIndex) =>
        PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_USE_TMPSKILL, csUseTmpSkill = new() { iIndex = iIndex } });

    private BuffEffectCtx Context(BuffInfo buff) =>
        new() { iHandleID = mEntityHandle, iBuffID = buff.iBuffID, iBuffLeftTime = buff.iLeftTime, mainObj = Object };
}
