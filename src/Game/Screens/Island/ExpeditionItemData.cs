namespace Pimm.Game.Screens.Island;

/// <summary>How an expedition is paid for.</summary>
public enum ExpeditionType
{
    ExpeditionType_Token,
    ExpeditionType_Diamond,
    ExpeditionType_Normal,
}

public enum ExpeditionStateType
{
    /// <summary>Not started.</summary>
    ExpeditionStateType_Enemy,

    /// <summary>The heroes are away.</summary>
    ExpeditionStateType_Fight,

    /// <summary>They are back, with something to collect.</summary>
    ExpeditionStateType_Reward,

    /// <summary>Done for today.</summary>
    ExpeditionStateType_Finish,
}

/// <summary>One expedition as the screen shows it.</summary>
/// <param name="iTime">In seconds: all that it takes, or what is left while the heroes are away.</param>
/// <param name="iRewardShopIDs">Rows of the table Shop.</param>
/// <param name="iFightValue">What the heroes must be worth together.</param>
/// <param name="index">The place on the map.</param>
public sealed record ExpeditionItemData(
    int iAchievementID,
    ExpeditionType mType,
    ExpeditionStateType mStateType,
    int iTime,
    List<int> heroUUIDList,
    int[] iRewardShopIDs,
    int iFightValue,
    int index);

public delegate void ExpeditionItemEvent(ExpeditionItemData data);
