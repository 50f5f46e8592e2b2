using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Actors;
using Pimm.Game.Player;
using Pimm.Game.Screens.Hall;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Startup;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Battle;

/// <summary>
/// The way into a battle: hears what the server and the room in this program say about rooms and the start of games, and
/// takes the player there. docs/battles.md tells the whole road.
/// </summary>
public sealed class BattleEntry : ZqSingleton<BattleEntry>
{
    /// <summary>No recording is that long.</summary>
    private const int MostPieces = 1000;

    private const int EndedWithout = 94808, AllFieldsAreTaken = 10000 + (int)ErrorCode.en_ErrorCode_NoBattlefield;
    private const float LookForHall = 1, AskAgain = 5;

    private readonly List<CMD_GET_PLAYBACK_SC> _recording = [];
    private Routine? _way;
    private Routine? _load;

    /// <summary>What the player is to read once he is in the hall.</summary>
    private int _forHall;

    /// <summary>A battle is being built.</summary>
    private bool IsOnTheWay => _way is { IsOver: false } || _load is { IsOver: false };

    /// <summary>Shows a recorded battle, once: who asks for it twice would lose the first one halfway.</summary>
    public void StartLocalReplayGame(CMD_GET_PLAYBACK_SC scPlayBack)
    {
        if (!IsOnTheWay)
        {
            Go(LocalGame.CreateLocalReplayGame(scPlayBack));
        }
    }

    /// <summary>A battle can't be shown. The player is told, and is back in the hall if it was left already.</summary>
    internal void GiveUp()
    {
        Stop();
        UINetTipsSgl.Hidden();
        Feedback.Warn();
        var isOnTheWay = TankActorManager.mScJoinMsg is not null || !UILogin.GetInstanceWithoutCreate().Exists();

        // What is left of this battle would keep the player out of the next one.
        TankActorManager.Clear();
        if (isOnTheWay)
        {
            WayHome.LoadHall();
        }
    }

    protected override void Created()
    {
        Object.Keep = true;
        this.Listen(OnRecvPackage);
        this.Listen(GlobalEventDef.EVENT_GLOBAL_SEGMENT_EVENT, (_, _) => WayHome.OnPlayerKnown());
        LoginManager.GetInstance().BeginningAnew.Add(_ => Abandon());
        Queues.ListenInHall(this);
        EarlyRecords.Keep();
    }

    private void OnRecvPackage(SCMessage msg)
    {
        switch (msg.iCmd)
        {
            case GAMECMD.CMD_CREATE_ROOM:
                if (msg.scCreateRoom is { } room)
                {
                    OnRoomCreated(room);
                }

                break;

            case GAMECMD.CMD_CREATE_GAME:
                if (msg.scCreateGame is { gameContext: { } game })
                {
                    UINetTipsSgl.Hidden();
                    (CurrentGame.Now.mPVELevelID, CurrentGame.Now.mGameUUID) = (game.iGamePVENodeID, msg.scCreateGame.strGameUUID);

                    // Whoever presses the button twice has asked for two. One is fought, and counts as the last, which the server waits for.
                    if (!IsOnTheWay)
                    {
                        Go(LocalGame.CreateLocalGame(msg.scCreateGame));
                    }
                }

                break;

            case GAMECMD.CMD_GET_PLAYBACK:
                if (msg.scGetPlayback is { } piece)
                {
                    OnRecording(piece);
                }

                break;

            case GAMECMD.CMD_FAST_JOINGAME:
                WayHome.HasGivenUp.Value = false;
                if (BattleJoin.Join(msg) is { } map)
                {
                    if (UIMessageBoxSgl.IsOpen)
                    {
                        // Perhaps the friend has come after all, and nobody is asked any more for whom to fight instead.
                        UIMessageBoxSgl.PopHidden();
                    }

                    // The routine that makes a room in this program is still at it, and ends by itself.
                    _load?.Stop();
                    _load = Run(BattleScenes.LoadSceneAsync(map));

                    // Somebody may have asked while the player was still lining up.
                    PutOff(Own.Profile?.mNotifyFriendInvatateData);
                }

                break;

            // The battle has ended meanwhile, or the server with it.
            case GAMECMD.CMD_QUERY_CURSTATE
                when msg.scCurState is { iPlayerState: not (PlayerState.enPlayerState_InGame or PlayerState.enPlayerState_InChampionship) }:
                OnFriendsFound(areThere: false);
                break;

            case GAMECMD.CMD_CHAMPIONSHIP_CLICK_ATTEND when msg.scClickAttendSc is not null:
                // Whoever waits for the others sees what for.
                CurrentGame.Now.mFightRule = RoomGameRule.enRoomGameRule_Championship;
                OnFriendsFound(areThere: true);
                break;

            case GAMECMD.CMD_ERROR_MSG
                when msg.scErrorMsg is { iErrorCode: ErrorCode.en_ErrorCode_NoBattlefield } && !UILogin.GetInstanceWithoutCreate().Exists():
                // Whoever wanted to fight again is on the way home, as there is nothing to wait for.
                TellInHall(AllFieldsAreTaken);
                break;

            case GAMECMD.CMD_GAME_FINISH:
                // The server has heard it. The next battle is another one.
                WayHome.HasGivenUp.Value = false;
                goto default;

            case GAMECMD.CMD_QUERY_ASSETS or GAMECMD.CMD_QUERY_SEGMENT when msg is { scQueryAssets: null, scSegment: null }:
                Cancel(WayHome.AskAgain);
                After(AskAgain, WayHome.AskAgain, realTime: true);
                break;

            case GAMECMD.CMD_RESUME_CURSTATE:
                OnFriendsFound(areThere: msg.scResumtState is not { iResult: not 0 });
                break;

            // Whoever has just logged in is in the hall in a moment.
            case GAMECMD.CMD_NOTIFY_FRIEND_INVIATE when !CurrentGame.Now.mFromLogo && !UILogin.GetInstanceWithoutCreate().Exists():
                PutOff(msg.scNotifyFriendInvate);
                break;

            case GAMECMD.CMD_NOTIFY_BRICK_STATE:
                // The map may still be on its way, and asks later.
                BattleJoin.Note(msg.scNotifyBrickState);
                break;

            default:
                if (!RoomNotices.Tell(msg))
                {
                    // Everything else may belong to the battle. While that is still being built, its messages wait.
                    TankActorManager.mCacheMsgList?.Add(msg);
                }

                break;
        }
    }

    /// <summary>A recording that is too long for one message comes in pieces. The hall is left once all of them are there.</summary>
    private void OnRecording(CMD_GET_PLAYBACK_SC piece)
    {
        if (_recording.FirstOrDefault()?.strGameUUID != piece.strGameUUID)
        {
            _recording.Clear();
        }

        _recording.Add(piece);
        if (piece.bMore && _recording.Count <= MostPieces)
        {
            return;
        }

        var whole = new CMD_GET_PLAYBACK_SC
        {
            strGameUUID = piece.strGameUUID,
            iBattleType = piece.iBattleType,
            gameMessage = [.. _recording.SelectMany(part => part.gameMessage ?? [])],
        };
        _recording.Clear();
        if (whole.gameMessage.Length > 0)
        {
            StartLocalReplayGame(whole);
        }
        else
        {
            Feedback.Warn();
        }
    }

    /// <summary>The player knows now what has become of the battle in which his line was lost.</summary>
    private void OnFriendsFound(bool areThere)
    {
        if (areThere && WayHome.HasGivenUp.Value)
        {
            // The line broke just then, and nobody has heard it.
            WayHome.SayGivenUp();
        }

        if (WayHome.HasLostFriends.Value && !areThere)
        {
            TellInHall(EndedWithout);
        }

        (WayHome.HasLostFriends.Value, WayHome.HasGivenUp.Value) = (false, false);
    }

    /// <summary>While scenes are being loaded nobody could read it.</summary>
    private void TellInHall(int text)
    {
        _forHall = text;
        Cancel(Tell);
        Every(LookForHall, LookForHall, Tell, realTime: true);
    }

    private void Tell()
    {
        if (UILogin.GetInstanceWithoutCreate().Exists())
        {
            Cancel(Tell);
            Feedback.Warn(_forHall);
        }
    }

    /// <summary>A battle that is still being built would come over the first screen. One that is there goes with its scenes.</summary>
    private void Abandon()
    {
        if (IsOnTheWay)
        {
            Stop();
            TankActorManager.Clear();
        }
    }

    private void Stop()
    {
        _way?.Stop();
        _load?.Stop();
    }

    private void Go(IEnumerator<Wait> way)
    {
        Stop();
        _way = Run(way);
    }

    /// <summary>The player answers after the battle. The server doesn't know of those that this program plays.</summary>
    private static void PutOff(CMD_NOTIFY_FRIEND_INVIATE_SC? invitation)
    {
        if (invitation is { iRoomID: > 0, bIsOver: false })
        {
            // An older server hears a no to no room, which is nothing.
            PBNetworkWrapper.SendData2Server(
                new() { iCmd = GAMECMD.CMD_ANSWER_FRIEND_INVIATE, csAnswerFriendInvate = new() { bRefused = true, iLaterRoomID = invitation.iRoomID } });
        }
    }

    /// <summary>The room that the player asked for is there. What happens in it, the player has chosen before.</summary>
    private void OnRoomCreated(CMD_CREATE_ROOM_SC room)
    {
        if (room.iResult != 0)
        {
            RoomNotices.ForgetOtherChat(room.iRoomID);
            UINetTipsSgl.Hidden();
            if ((ErrorCode)room.iResult is ErrorCode.en_ErrorCode_FriendsHaveGone or ErrorCode.en_ErrorCode_FriendsAreLate)
            {
                Queues.AskForOthers(areLate: room.iResult == (int)ErrorCode.en_ErrorCode_FriendsAreLate);
                return;
            }

            Feedback.Refuse(room.iResult);
            return;
        }

        var game = CurrentGame.Now;
        if (game.mPVELevelID > 0)
        {
            RoomNotices.ForgetOtherChat(room.iRoomID);
            var isOwn = game.mPVELevelID != KnownNumbers.ArenaLevel;
            if (!IsOnTheWay)
            {
                UINetTipsSgl.Show();
            }

            // With the next battle, the server forgets the one before.
            BattleReport.SendAgain();
            Send(new()
            {
                iCmd = GAMECMD.CMD_ROOM_START,
                startRoom = new() { iGamePVENodeID = game.mPVELevelID, strActorUUID = game.mActorUUID, bClientGame = isOwn },
            });
            game.m_bClientGame = isOwn;
        }
        else if (game.mIsFight && room.iRoomType != RoomType.RoomType_MatchRoom)
        {
            Send(new() { iCmd = GAMECMD.CMD_ROOM_START, startRoom = new() { bGuideBattle = game.mNewPlayerGame } });
        }
        else
        {
            RoomNotices.Enter(new() { iRoomID = room.iRoomID, iRule = room.iRule }, room.ownerData?.iMemberID ?? 0);
            if (room.iRoomType == RoomType.RoomType_PlayerRoom)
            {
                UINetTipsSgl.Hidden();
                RoomNotices.ShowRoom(screen => screen.Open(room));
            }
            else if (!game.mIsFight || Own.Heroes?.mQueueStatus != true)
            {
                Send(new() { iCmd = GAMECMD.CMD_TEAM_QUEUE });
            }
        }

        game.mFightRule = room.iRule;
    }

    private static void Send(CSMessage msg) => PBNetworkWrapper.SendData(msg);
}
