using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Rooms;
using Pimm.Game.Screens.Shared;
using Pimm.Shared.Rules;

namespace Pimm.Gallery.Entries;

internal sealed class CreateGameEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(12);
        shown.Get<UICreateGame>()!.Open();
        var open = new CMD_QUERY_ROOMLIST_SC { bMore = true };
        open.szRoomList.Add(new() { iRoomID = 12, strRoomName = "Pepper", iRule = RoomGameRule.enRoomGameRule_Commander });
        open.szRoomList.Add(new() { iRoomID = 14, strRoomName = "Mr Hollow", iRule = RoomGameRule.enRoomGameRule_Team, bRequirePassWD = true });
        open.szRoomList.Add(new() { iRoomID = 15, strRoomName = "Moss", iRule = RoomGameRule.enRoomGameRule_Commander });
        Pimm.Core.Net.PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_QUERY_ROOMLIST, scRoolList = open });
        var fights = new CMD_SUGGEST_PLAYER_SC();
        fights.szPlayerList.Add(new() { strUUID = "1", strNickName = "Fern", iHeadICon = 3, iGameRule = RoomGameRule.enRoomGameRule_Soccer });
        fights.szPlayerList.Add(new() { strUUID = "2", strNickName = "Old Knuckle", iHeadICon = 5, iGameRule = RoomGameRule.enRoomGameRule_None });
        Pimm.Core.Net.PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_SUGGEST_PLAYER, scSuggestPlayer = fights });
        var today = new CMD_QUERY_GAMERULE_SC();
        today.szRuleInfo.Add(new() { iId = (int)RoomGameRule.enRoomGameRule_Misc });
        Pimm.Core.Net.PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_QUERY_GAMERULE, scQueryGameRule = today });
    }
}

/// <summary>A duel in which somebody has just sat down.</summary>
internal class RoomSeatsEntry : GalleryEntry
{
    protected virtual RoomGameRule Rule => RoomGameRule.enRoomGameRule_Commander;

    protected virtual int Map => 14;

    public sealed override string Template => "RoomSeats";

    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(12);
        var heroes = GameManager.GetInstance().GetActor()!.GetSubSystem<TankSystem>()!;
        heroes.SetFightArmyInfoList(
            enSaveCommanderType.enSaveCommanderType_Normal,
            heroes.GetOwnedHeroes().Take(5).Select(hero => new TankInfoCommander { iTankID = hero.mTankID, iTankUUID = hero.mTankUUID }).ToList());
        var room = shown.Get<DraskRoomScript>()!;
        room.Open(new CMD_CREATE_ROOM_SC { iRoomID = 7, iRule = Rule, iMapID = Map, ownerData = Member(1, "Rosie", 1, RoomSide.enRoomSide_Blue) }, code: 271);
        Come(Member(2, "Marigold", 13, RoomSide.enRoomSide_Red));
    }

    protected static void Come(RoomMember member) =>
        Pimm.Core.Net.PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_ROOM_OTHERJOIN, scRoomOtherJoin = new() { newMember = member } });

    protected static RoomMember Member(int id, string name, int hero, RoomSide side) => new()
    {
        iMemberID = id, strName = name, bOwner = id == 1, iSide = side, iTankID = hero, segmentInfo = new() { iSegment = 2, iTeamSegment = 1 },
    };
}

/// <summary>The own heroes are cards.</summary>
internal sealed class RoomSeatsCardsEntry : RoomSeatsEntry
{
    protected override int Map => BattleKinds.CardMap;
}

/// <summary>Two more friends are invited.</summary>
internal sealed class RoomSeatsTeamEntry : RoomSeatsEntry
{
    protected override RoomGameRule Rule => RoomGameRule.enRoomGameRule_Team;

    protected override int Map => 2;

    public override void Fill(SceneObject shown)
    {
        base.Fill(shown);
        Come(Member(3, "Mr Hollow", 26, RoomSide.enRoomSide_Blue));
        var places = new CMD_ROOM_OTHERJOIN_SC();
        places.szAsked.AddRange(["RustyMoose", "GrumpySnail"]);
        Pimm.Core.Net.PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_ROOM_OTHERJOIN, scRoomOtherJoin = places });
    }
}

/// <summary>The members of a team talk.</summary>
internal sealed class RoomSeatsTalkEntry : RoomSeatsEntry
{
    protected override RoomGameRule Rule => RoomGameRule.enRoomGameRule_Team;

    protected override int Map => 2;

    public override void Fill(SceneObject shown)
    {
        base.Fill(shown);
        var room = shown.Get<DraskRoomScript>()!;
        room.OnChatClick();
        room.mChat!.mInvitationObj!.Active = true;
        Say("Marigold", "Who takes the fruits in the middle?", 3);
        Say("Rosie", "I do. You keep the others away.", 5);
    }

    private static void Say(string name, string text, int head) => Pimm.Core.Net.PBNetworkWrapper.OnRecvLocalPackage(new()
    {
        iCmd = GAMECMD.CMD_ROOM_CHAT_NOTICE,
        scRoomChatNotice = new()
        {
            iChatChannel = ChatChannelType.en_ChatChannel_Room, strChatSend = text, strSendUserUUID = name, iSendName = name, iSendHeadID = head,
        },
    });
}

/// <summary>Everybody fights for himself, so there are no sides.</summary>
internal sealed class RoomSeatsAllEntry : RoomSeatsEntry
{
    protected override RoomGameRule Rule => RoomGameRule.enRoomGameRule_MoveEat;

    protected override int Map => 12;

    public override void Fill(SceneObject shown)
    {
        base.Fill(shown);
        Come(Member(3, "Mr Hollow", 26, RoomSide.enRoomSide_None));
    }
}

internal sealed class RoomPartsEntry : GalleryEntry
{
    private const int Duel = 93764, Team = 93765, Stakes = 93766;

    public override void Fill(SceneObject shown)
    {
        foreach (var (place, row) in shown.GetAllBelow<UIInfoItem>().Index())
        {
            row.SetDisplay(string.Join(' ', Enumerable.Repeat(LocManager.GetInstance().GetText(Duel), 1 + (2 * place))));
        }

        shown.GetBelow<UIInfoScript>()!.Open(Duel, Team, Stakes);
        shown.GetBelow<DraskRoomHeroItemScript>()!.SetDisplay(new DraskRoomHeroData("gallery", "Rosie", bIsReady: true));
    }
}

/// <summary>Who of all the player's heroes fights for him.</summary>
internal sealed class SelectHeroEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(12);
        var heroes = GameManager.GetInstance().GetActor()!.GetSubSystem<TankSystem>()!.GetHeroesToSend();
        shown.Get<DraskSelectHeroScript>()!.Open(BattleKinds.Of(RoomGameRule.enRoomGameRule_Misc)!, heroes[2].mTankID);
    }
}
