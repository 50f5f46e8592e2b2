using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.LineUp;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Social;
using Pimm.Game.Startup;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Rooms;

/// <summary>
/// A room before its battle: who is there, on which side, and with which hero. To close this screen is to leave the room; only the
/// battle leads out of it otherwise.
/// </summary>
public sealed class DraskRoomScript : Component
{
    private const int WhichHero = 93762, LineUp = 1517, Cards = 95130, StillChoosing = 94806, HasCome = 94807;
    private const int Code = 93755, CalledOff = 93756, SentAway = 93757, LineLost = 93758;
    private const int FieldOf = 1385;
    private const int ComeHere = 93767;

    /// <summary>What member cards call the kinds of rooms.</summary>
    private const int OwnCards = 0, TeamCards = 1, DuelCards = 2;

    private const float SizeInDuel = 1.35f;

    public Label? mTitle;
    public Label? mMap;
    public Label? mCode;

    /// <summary>Copies what friends elsewhere start their game with.</summary>
    public SceneObject? mLinkObj;
    public UITextureInfo? mMapPicture;

    /// <summary>What is to be done.</summary>
    public Label? mRule;

    /// <summary>Who takes the free places, and the way to ask others onto them.</summary>
    public Label? mFreeLabel;
    public SceneObject? mInviteObj;

    /// <summary>The seats of both sides. A duel has one each.</summary>
    public List<TankPlayerHeadScript> mBlueSeats = [];
    public List<TankPlayerHeadScript> mRedSeats = [];
    public List<SceneObject> mSides = [];
    public SceneObject? mSidesObj;

    /// <summary>Where more than two fight, each for himself, all sit in one row.</summary>
    public List<TankPlayerHeadScript> mSeats = [];
    public SceneObject? mAllObj;

    /// <summary>The heroes of the player's line-up, and a place for somebody else: where one hero fights it may be any.</summary>
    public Label? mChoiceTitle;
    public List<BattleTankSelectItemScript> mChoices = [];

    /// <summary>Only for the maker of the room; the others wait for him.</summary>
    public SceneObject? mBeginObj;
    public SceneObject? mWaitObj;

    /// <summary>The battle has begun, and is being made.</summary>
    public SceneObject? mSettingUpObj;

    public SceneObject? mChangeSideObj;

    /// <summary>What the members say to each other, behind a button.</summary>
    public SceneObject? mChatObj;
    public UIChat? mChat;

    /// <summary>Somebody has said something that the player hasn't seen.</summary>
    public SceneObject? mChatRedObj;

    private readonly List<RoomMember> _members = [];

    /// <summary>For whom places are kept, and how many of them are on the screen already.</summary>
    private readonly List<string> _asked = [];
    private int _shownAsked;

    private static RoomMember Nobody => new() { segmentInfo = new() { iTeamSegment = 0 } };
    private int _room, _own;
    private string? _link;
    private BattleKind? _kind;
    private bool _isChoosing;

    /// <summary>Everybody fights with one hero.</summary>
    private bool HasOneHero => _kind is { BringsLineUp: false };

    private bool IsDuel => _kind is { IsDuel: true };

    private RoomMember? Me => _members.Find(member => member.iMemberID == _own);

    /// <summary>The player has made this room.</summary>
    /// <param name="code">What others have to type; 0 for nothing.</param>
    public void Open(CMD_CREATE_ROOM_SC room, int code) =>
        Open(
            new() { iRoomID = room.iRoomID, iRule = room.iRule, iMapID = room.iMapID, bRequirePassWD = code > 0 },
            room.ownerData?.iMemberID ?? 0,
            [room.ownerData ?? new()],
            code);

    public void Open(CMD_JOIN_ROOM_SC room) => Open(room.roomInfo ?? new(), room.iMemberID, room.szMemberList, code: 0);

    /// <summary>The battle would tear away whoever is still choosing heroes.</summary>
    public void OnBeginClick()
    {
        if (_members.Find(member => member.bIsChoosing && member.iMemberID != _own) is { } busy)
        {
            Question.Ask(LocManager.GetInstance().Format(StillChoosing, UIRichText.Plain(busy.strName)), Begin);
        }
        else
        {
            Begin();
        }
    }

    public void OnInviteClick() => DraskSocial2Sgl.GetInstance().OpenToInvite(_room, player => _members.Exists(member => member.strUUID == player));

    public void OnLinkClick() => ShareManager.GetInstance().ShareScreenshotWithText($"{LocManager.GetInstance().GetText(ComeHere)} {_link}");

    public void OnChangeSideClick() => Send(new() { iCmd = GAMECMD.CMD_CHANGE_TEAMSIDE });

    /// <summary>Among all heroes whom the player has: who fights alone needn't stand in the line-up.</summary>
    public void OnHeroesClick()
    {
        SetChoosing(true);
        if (HasOneHero)
        {
            DraskSelectHeroSgl.GetInstance().Open(_kind!, Me?.iTankID ?? 0);
        }
        else
        {
            TeamToPrepareSgl.GetInstance().Open(0);
        }
    }

    public void OnChatClick()
    {
        if (mChatObj.Exists() && mChat.Exists())
        {
            mChatObj.Active = !mChatObj.Active;
            mChatRedObj.IfExists()?.Active = false;
            mChat.SetEnChatType((int)enChatTab.enChatTab_Room);
            mChat.Open("");
        }
    }

    public void OnCloseEvent() => DraskRoomSgl.PopHidden();

    protected override void Created()
    {
        this.Listen(OnRecvPackage);
        this.Listen(GlobalEventDef.EVENT_PIMM_ROLE_ARMY_SAVE, (_, _) => ShowChoices());
        this.Listen(GlobalEventDef.EVENT_UI_CHAT_ADD, (_, args) => OnLine((EventArgs_ChatAdd)args!));
        PBNetworkWrapper.mConnectEvent += OnConnection;
    }

    /// <summary>Back from the line-up.</summary>
    protected override void SwitchedOn() => SetChoosing(false);

    protected override void Destroyed()
    {
        PBNetworkWrapper.mConnectEvent -= OnConnection;
        if (_room > 0 && CurrentGame.Now.mRoomID == _room)
        {
            CurrentGame.Now.mRoomID = -1;
            Send(new() { iCmd = GAMECMD.CMD_QUIT_ROOM, quitRoom = new() });
        }
    }

    private void OnLine(EventArgs_ChatAdd news)
    {
        if (news.enChatChannelType == enChatTab.enChatTab_Room)
        {
            mChatRedObj.IfExists()?.Active = mChatObj.IfExists()?.Active == false;
        }
    }

    private static void Begin()
    {
        Feedback.Wait();
        Send(new() { iCmd = GAMECMD.CMD_ROOM_START, startRoom = new() });
    }

    private void SetChoosing(bool isChoosing)
    {
        if (_isChoosing != isChoosing)
        {
            _isChoosing = isChoosing;
            Send(new() { iCmd = GAMECMD.CMD_ROOM_SELECT_TANK, csRoomSelectTank = new() { bIsChoosing = isChoosing } });
        }
    }

    private static void Send(CSMessage msg) => PBNetworkWrapper.SendData(msg);

    private void Open(RoomListItem room, int own, List<RoomMember> members, int code)
    {
        (_room, _own, _kind) = (room.iRoomID, own, BattleKinds.Of(room.iRule, room.iMapID));
        _members.Clear();
        _members.AddRange(members);
        _asked.Clear();
        var texts = LocManager.GetInstance();
        var map = SceneFactory.GetInstance().GetSceneItem(room.iMapID);
        mTitle.IfExists()?.Text = texts.GetText(_kind?.Name ?? 0);
        mMap.IfExists()?.Text = _kind is { IsDrawn: true }
            ? texts.Format(FieldOf, UIRichText.Plain(members.Find(member => member.bOwner)?.strName ?? ""))
            : texts.GetText(map?.mName ?? 0);
        mRule.IfExists()?.Text = texts.GetText(PlayerFactory.GetInstance().GetGameEntryByID(_kind?.Entry ?? -1)?.mModeDesID ?? 0);
        mMapPicture.IfExists()?.SetDisplay(map?.mIconArtID);
        _link = room.bRequirePassWD && code == 0 ? null : LoginManager.LinkTo(_room, code);
        mLinkObj.IfExists()?.Active = _link is not null;
        mCode.IfExists()?.Text = code > 0 ? texts.Format(Code, code) : "";
        mChat.IfExists()?.mInvitationObj.IfExists()?.Active = !room.bRequirePassWD && !string.IsNullOrEmpty(Own.Info?.mFightTeamUUID);
        foreach (var side in mSides)
        {
            side.LocalScale = new Vector3(IsDuel ? SizeInDuel : 1);
        }

        Show();
        ShowChoices();
    }

    private void OnRecvPackage(SCMessage msg)
    {
        switch (msg)
        {
            case { scRoomOtherJoin.newMember: { } member }:
                _members.RemoveAll(other => other.iMemberID == member.iMemberID);
                _members.Add(member);
                Feedback.GoodNews(LocManager.GetInstance().Format(HasCome, UIRichText.Plain(member.strName)));
                if (_members.Count >= _kind?.Seats && UIRootCacheManager.GetInstance().isUIExist(enFuncName.enFuncName_DraskSocial2))
                {
                    // Nobody else can be invited.
                    UIRootCacheManager.DoPopUntilUnLess(enFuncName.enFuncName_DraskRoom);
                }

                break;

            case { scRoomOtherJoin: { newMember: null } places }:
                _asked.Clear();
                _asked.AddRange(places.szAsked);
                break;

            case { scQuitRoom: { } quit }:
                if (!CurrentGame.Now.IsOwnLeave(quit))
                {
                    _members.RemoveAll(member => member.iMemberID == quit.iQuitMemberID);
                    break;
                }

                // Whoever leaves from another screen knows why. Where nobody has left, the battle couldn't begin, and the server says why.
                GoAway(quit.bForceLeave ? SentAway : quit is { bRoomCancel: true, iQuitMemberID: > 0 } ? CalledOff : 0);
                return;

            case { scChangeTeamSide: { } change }:
                _members.Find(member => member.iMemberID == change.iMemberID)?.iSide = change.iResultSide;
                break;

            case { scStartRoom.iResult: 0 }:
                mSettingUpObj.IfExists()?.Active = true;
                return;

            case { scRoomSelectTank: { iResult: 0 } choice } when Me is { } own:
                (own.iTankID, own.iTankSkinID) = (choice.iTankID, choice.iTankSkinID);
                ShowChoices();
                break;

            case { scRoomOtherSelectTank: { } choice } when _members.Find(member => member.iMemberID == choice.iMemberID) is { } other:
                (other.iTankID, other.iTankSkinID, other.bIsChoosing) = (choice.iTankID, choice.iTankSkinID, choice.bIsChoosing);
                break;

            default:
                return;
        }

        Show();
    }

    private void Show()
    {
        var isMaker = Me?.bOwner == true;
        var hasSides = _kind is { HasSides: true };
        _shownAsked = 0;
        if (hasSides || IsDuel)
        {
            Show(mBlueSeats, hasSides ? _members.FindAll(member => member.iSide == RoomSide.enRoomSide_Blue) : [.. _members.Take(1)], isMaker);
            Show(mRedSeats, hasSides ? _members.FindAll(member => member.iSide == RoomSide.enRoomSide_Red) : [.. _members.Skip(1)], isMaker);
        }
        else
        {
            Show(mSeats, _members, isMaker);
        }

        mFreeLabel.IfExists()?.Object.Active = _members.Count < _kind?.Seats;
        mInviteObj.IfExists()?.Active = _members.Count < _kind?.Seats;
        DraskSocial2Sgl.ShowWhoIsThere();
        mSidesObj.IfExists()?.Active = hasSides || IsDuel;
        mAllObj.IfExists()?.Active = !hasSides && !IsDuel;
        mBeginObj.IfExists()?.Active = isMaker;
        mWaitObj.IfExists()?.Active = !isMaker;
        mChangeSideObj.IfExists()?.Active = hasSides && !IsDuel;
        foreach (var choice in mChoices)
        {
            choice.SetHighlight(HasOneHero && choice.TankID == Me?.iTankID);
        }
    }

    private void Show(List<TankPlayerHeadScript> seats, List<RoomMember> members, bool isMaker)
    {
        var cards = IsDuel ? DuelCards : _kind is { HasSides: true } ? TeamCards : OwnCards;
        foreach (var (place, seat) in seats.Index())
        {
            seat.Object.Active = !IsDuel || place == 0;
            var member = members.ElementAtOrDefault(place);
            seat.SetDisplay(cards, member ?? Nobody, isMaker && member is { bOwner: false });
            seat.ShowFacts(place + 1);
            if (member is null && seat.Object.Active)
            {
                seat.ShowAsked(_asked.ElementAtOrDefault(_shownAsked++));
            }

            if (member?.bIsChoosing == true)
            {
                seat.ShowChoosing();
            }
        }
    }

    private void ShowChoices()
    {
        var lineUp = Own.Heroes?.GetCompany() ?? [];
        if (_kind is { PlaysCards: true })
        {
            ShowCards(lineUp);
            return;
        }

        mChoiceTitle.IfExists()?.TextId = HasOneHero ? WhichHero : LineUp;
        var heroes = lineUp.ConvertAll(hero => hero.mTankID);
        if (HasOneHero && Me?.iTankID is { } chosen && !heroes.Contains(chosen))
        {
            if (Own.Heroes?.GetOwnedHeroes().Exists(hero => hero.mTankID == chosen) == true)
            {
                heroes.Add(chosen);
            }
            else if (heroes.Count > 0)
            {
                // He has gone since he was chosen.
                Choose(heroes[0]);
            }
        }

        foreach (var (place, choice) in mChoices.Index())
        {
            choice.Object.Active = place < heroes.Count;
            if (place < heroes.Count)
            {
                choice.SetDisplay(heroes[place], HasOneHero ? Choose : _ => OnHeroesClick());
                choice.SetHighlight(HasOneHero && choice.TankID == Me?.iTankID);
            }
        }
    }

    /// <summary>The heroes of the line-up are the first to become cards, so there they are chosen.</summary>
    private void ShowCards(List<TankItemInfo> lineUp)
    {
        mChoiceTitle.IfExists()?.TextId = Cards;
        var owned = (Own.Heroes?.GetOwnedHeroes() ?? []).Select(hero => (hero.mTankID, hero.iCurQuilty, hero.iCommonAttackLv));
        var cards = CardRules.Choose(lineUp.Select(hero => hero.mTankID), owned).Select(hero => new TankInfoCommander { iTankID = hero });
        foreach (var (choice, card) in mChoices.Zip(CommanderSystem.SortCommanderList([.. cards])))
        {
            choice.Object.Active = true;
            choice.ShowCard(card.iTankID, _ => OnHeroesClick());
        }
    }

    private static void Choose(int hero) => Own.Heroes?.SendRoomSelectTankRequest(hero);

    /// <summary>Lost or new: the server has taken the player out of the room with the old connection.</summary>
    private void OnConnection(bool isThere)
    {
        CurrentGame.Now.mRoomID = -1;
        GoAway(LineLost);
    }

    private void GoAway(int reason)
    {
        // Whoever has left by himself knows why.
        if (_room > 0)
        {
            _room = 0;
            UIRootCacheManager.DoPopUntilUnLess(enFuncName.enFuncName_DraskRoom);
            DraskRoomSgl.PopHidden();
            if (reason > 0)
            {
                Feedback.Warn(reason);
            }
        }
    }
}

[Screen("RoomSeats", enFuncName.enFuncName_DraskRoom, hidesBottom: true)]
public sealed class DraskRoomSgl : ScreenSgl<DraskRoomSgl, DraskRoomScript>
{
    public void Open(CMD_CREATE_ROOM_SC room) => Show()?.Open(room, UICreateGameSgl.OwnCode);

    public void Open(CMD_JOIN_ROOM_SC room) => Show()?.Open(room);
}
