using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_ERROR_MSG_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strErrorMsg { get; set; } = "";
    [ProtoMember(2)] public ErrorCode iErrorCode { get; set; }
}

/// <summary>
/// What went wrong. The text to show has the id 10000 + the code. Replies carry a code as iResult too; there 0 is success.
/// </summary>
public enum ErrorCode
{
    en_ErrorCode_RoomFull = 1,
    en_ErrorCode_RoomStarted = 2,
    en_ErrorCode_Room_PassWDError = 3,
    en_ErrorCode_ResumeFail = 4,
    en_ErrorCode_ExistRoom = 5,
    en_ErrorCode_RoomNotExist = 6,
    en_ErrorCode_RoomPassWDError = 7,
    en_ErrorCode_TargetSideFull = 8,
    en_ErrorCode_NotInTeamQueue = 9,
    en_ErrorCode_INQUEUE = 10,
    en_ErrorCode_GetRolDataFail = 11,
    en_ErrorCode_SYSERROR = 12,
    en_ErrorCode_NotRoomOwner = 13,
    en_ErrorCode_ClcikedRoomStarted = 14,
    en_ErrorCode_NoCurrentTank = 15,
    en_ErrorCode_NotInOnePKOneQueue = 16,
    en_ErrorCode_NotInRoom = 17,
    en_ErrorCode_RoomOwnerCanNotBeForceLeave = 18,
    en_ErrorCode_RoomNotHaveMemberByID = 19,
    en_ErrorCode_FollowCountLimit = 20,
    en_ErrorCode_Actor_NotExist = 21,
    en_ErrorCode_FollowError = 22,
    en_ErrorCode_GetRelationList = 23,
    en_ErrorCode_SpectatorLimit = 24,
    en_ErrorCode_WatchFail = 25,
    en_ErrorCode_WatchNotInGame = 26,
    en_ErrorCode_TeamNameRepeated = 27,
    en_ErrorCode_NoEngoughGold = 28,
    en_ErrorCode_NotInReport = 29,
    en_ErrorCode_MaxDirectorCount = 30,
    en_ErrorCode_MaxTeamMemberCount = 31,
    en_ErrorCode_AlreadyInTeam = 32,
    en_ErrorCode_StartGame = 33,
    en_ErrorCode_TeamHaveGroupReport = 34,
    en_ErrorCode_WeedOut = 35,
    en_ErrorCode_Chamapionship_GameOver = 36,
    en_ErrorCode_TeamOrGroup_NotExist = 37,
    en_ErrorCode_NotTeamLeader = 38,
    en_ErrorCode_NeedFiveMember = 39,
    en_ErrorCode_HaveReport = 40,
    en_ErrorCode_TeamLimit = 41,
    en_ErrorCode_ApplyInfoOverTime = 42,
    en_ErrorCode_InChampionShip = 44,
    en_ErrorCode_TeamGroupIsFull = 45,
    en_ErrorCode_AlreadyInGroup = 46,
    en_ErrorCode_ActorChampionshipLimit = 47,
    en_ErrorCode_ActorChampionshipTotalLimit = 48,
    en_ErrorCode_ActorChampionshipCreateTime = 49,
    en_ErrorCode_SearchChampionshipNotExist = 50,
    en_ErrorCode_ChampionshipKeyError = 51,
    en_ErrorCode_TeamFightNoSegment = 52,
    en_ErrorCode_CDKEY = 53,
    en_ErrorCode_CDKEY_HAVEUSED = 54,
    en_ErrorCode_Permission = 55,
    en_ErrorCode_OverTime = 56,
    en_ErrorCode_CurRuneSlotNotOpen = 57,
    en_ErrorCode_OpenChestFailed = 58,
    en_ErrorCode_NoItemInRuneBag = 59,
    en_ErrorCode_RuneNotEnougthCount = 60,
    en_ErrorCode_SendMoreRuneItem = 61,
    en_ErrorCode_NoEngoughDiamond = 62,
    en_ErrorCode_NoEngoughCocoaBeans = 63,
    en_ErrorCode_NotHaveRunePage = 64,
    en_ErrorCode_MaxRunePage = 65,
    en_ErrorCode_PreRuneSlotNotOpen = 66,
    en_ErrorCode_NoEngoughChip = 67,
    en_ErrorCode_ExceedChestLimit = 68,
    en_ErrorCode_TeamCupNumMin = 69,
    en_ErrorCode_ViceCaptainCountLimit = 70,
    en_ErrorCode_AlreadyGotChest = 71,
    en_ErrorCode_NotEnoughPlayers = 72,
    en_ErrorCode_TimenotReachGotChest = 73,
    en_ErrorCode_NoEnoughReachGotChest = 74,
    en_ErrorCode_DuplicateInvitationCode = 75,
    en_ErrorCode_IncorrectInvitationCode = 76,
    en_ErrorCode_DIYMap_NotEnough_Time = 77,
    en_ErrorCode_DIYMap_NotEnough_Cost = 78,
    en_ErrorCode_DIYMap_NotReach_CrystalLevel = 79,
    en_ErrorCode_DIYMap_NotReach_TurretLevel = 80,
    en_ErrorCode_GoldSpaceLimit = 81,
    en_ErrorCode_IronSpaceLimit = 82,
    en_ErrorCode_InBattle = 83,
    /// <summary>The player can't have any more of it.</summary>
    en_ErrorCode_NoRoom = 84,
    /// <summary>Whoever was invited hasn't answered. The message names him.</summary>
    en_ErrorCode_FriendIsBusy = 85,
    /// <summary>The player lacks the hero whom it is for.</summary>
    en_ErrorCode_HeroMissing = 86,
    /// <summary>The clan lets nobody in.</summary>
    en_ErrorCode_ClanClosed = 87,
    en_ErrorCode_HeroesTooWeak = 88,
    /// <summary>One of the heroes is on an expedition.</summary>
    en_ErrorCode_HeroIsAway = 89,
    en_ErrorCode_TokenMissing = 90,
    /// <summary>Who has just come to a clan gives nothing yet.</summary>
    en_ErrorCode_CameToday = 91,
    /// <summary>Those of the last battle want no other one, or fight already.</summary>
    en_ErrorCode_FriendsHaveGone = 92,
    /// <summary>Somebody fights no longer, while the others do. The message names him.</summary>
    en_ErrorCode_FriendHasLeft = 93,
    /// <summary>Whoever was invited doesn't want to come now. The message names him.</summary>
    en_ErrorCode_FriendSaysNo = 94,
    /// <summary>The battle field that the player has drawn can't be fought on.</summary>
    en_ErrorCode_FieldClosed = 95,
    /// <summary>Those of the last battle still read how it has ended.</summary>
    en_ErrorCode_FriendsAreLate = 96,
    /// <summary>Whoever was invited fights, and reads it after that. The message names him.</summary>
    en_ErrorCode_FriendFights = 97,
    /// <summary>Whoever was invited doesn't play just now. The message names him.</summary>
    en_ErrorCode_FriendIsAway = 98,
    /// <summary>The server has no room to keep what was asked for, so nothing has changed.</summary>
    en_ErrorCode_DiskFull = 99,
    /// <summary>The server plays as many battles as it can.</summary>
    en_ErrorCode_NoBattlefield = 100,
}

public enum enCommonResult
{
    enCommonResult_OK = 0,
    enCommonResult_Fail = 1,
}
