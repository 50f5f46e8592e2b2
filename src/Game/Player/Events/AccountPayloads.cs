using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

public readonly record struct EventArgs_AchievementInfo(CMD_QUERY_SEGMENT_SC mSeGmentRes);

public readonly record struct EventArgs_UserPingInfo(int mPingTime);

/// <summary>One of the two answers; the other is null.</summary>
public readonly record struct EventArgs_BindAccountInfo(
    CMD_QUERY_BINDACCOUNT_SC? mQueryBindAccount = null,
    CMD_DO_BINDACCOUNT_SC? mDoBindAccount = null);

public enum OPER
{
    OPER_ADD = 0,

    /// <summary>Takes away, in spite of its name.</summary>
    OPER_PLUS = 1,
}

public readonly record struct EventArgs_RefreshProperty(
    OPER mOper,
    int mDiamond = 0,
    int mGold = 0,
    int mCocoaBeans = 0,
    int mSteel = 0,
    int mWood = 0);

public readonly record struct EventArgs_AdInfo(List<bool> mReadyStatus, int mReadyCount, int mAdIndex);

public readonly record struct EventArgs_QueryAssetsInfo(CMD_QUERY_ASSETS_SC data);

public readonly record struct EventArgs_ZoneChange(int mZoneID);

public readonly record struct EventArgs_HomeInfo;

public readonly record struct EventArgs_Open_Funcs(CMD_QUERY_FUNC_OPEN_SC mData);

public readonly record struct EventArgs_PlayerHeadSelect(int iHeadIconID);

public readonly record struct EventArgs_Input_InvitationCode_Rewaed(CMD_SAVE_INVITATIONCODE_SC data);

public readonly record struct EventArgs_Info_Open(float num, int index);
