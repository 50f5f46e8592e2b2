using Pimm.Game.Screens.Teams;
using Pimm.Game.Ui;

namespace Pimm.Gallery.Entries;

internal class JoinFightTeamEntry : GalleryEntry
{
    public sealed override string Template => "JoinFightTeam";

    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(12);
        shown.Get<Pimm_JoinFightTeamScript>()!.Open(Pimm_JoinFightTeam.Pimm_JoinFightTeam_SearchFightTeam);
        SampleClan.HearClans();
    }

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
        [("Flags", shown.Get<Pimm_JoinFightTeamScript>()!.OnOpenFightTeamFlagClick)];
}

internal sealed class JoinFightTeamFoundEntry : JoinFightTeamEntry
{
    public override void Fill(SceneObject shown)
    {
        base.Fill(shown);
        shown.Get<Pimm_JoinFightTeamScript>()!.mTabList!.OnTapClick(1);
    }
}

internal sealed class JoinFightTeamChangeEntry : JoinFightTeamEntry
{
    public override void Fill(SceneObject shown)
    {
        SampleClan.Join();
        shown.Get<Pimm_JoinFightTeamScript>()!.Open(Pimm_JoinFightTeam.Pimm_JoinFightTeam_ModifyFightTeam);
    }
}

internal sealed class FightTeamSampleInfoEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(12);
        shown.Get<Pimm_FightTeamSampleInfo>()!.Open("dogs", isCanApply: true);
        SampleClan.Hear(new()
        {
            iCmd = GAMECMD.CMD_TEAM_GET_TEAMINFO,
            scGetTeamInfo = new()
            {
                strTeamUUID = "dogs", strTeamName = "Salty Dogs", iTeamFlagID = 2, iTeamLevel = 4,
                iMemberCount = 12, iMemberMaxCount = 25, strTeamUIDCode = "DOGS17",
                strTeamNotice = "We bark, we bite, we bring cake.", iTeamActivity = 340, iTeamCupNum = 900,
            },
        });
        SampleClan.HearMembers();
        UINetTipsSgl.Hidden();
    }
}

internal class PimmFightTeamDetailEntry : GalleryEntry
{
    public sealed override string Template => "PimmFightTeamDetail";

    protected virtual Pimm_FightTeamDetailType Type => Pimm_FightTeamDetailType.Pimm_FightTeamDetailType_Info;

    public override void Fill(SceneObject shown)
    {
        var player = SampleClan.Join();
        shown.Get<Pimm_FightTeamDetail>()!.Open(Type);
        SampleClan.Join();
        SampleClan.HearMembers(player.mUUID);
        UINetTipsSgl.Hidden();
    }
}

internal sealed class PimmFightTeamInfoEntry : PimmFightTeamDetailEntry
{
    public override void Fill(SceneObject shown)
    {
        base.Fill(shown);
        shown.Get<Pimm_FightTeamDetail>()!.OnFightTeamInfoClick();
        SampleClan.HearMembers();
        UINetTipsSgl.Hidden();
    }
}

internal sealed class PimmFightTeamApplicationsEntry : PimmFightTeamDetailEntry
{
    public override void Fill(SceneObject shown)
    {
        base.Fill(shown);
        shown.Get<Pimm_FightTeamDetail>()!.OnFightTeamInfoClick();
        shown.GetBelow<Pimm_FightTeamDetailInfo>(hidden: true)!.OnApplyClick();
        SampleClan.HearApplications();
        UINetTipsSgl.Hidden();
    }
}

internal sealed class PimmFightTeamBossesEntry : PimmFightTeamDetailEntry
{
    protected override Pimm_FightTeamDetailType Type => Pimm_FightTeamDetailType.Pimm_FightTeamDetailType_Boss;
}

internal sealed class PimmFightTeamBossEntry : PimmFightTeamDetailEntry
{
    protected override Pimm_FightTeamDetailType Type => Pimm_FightTeamDetailType.Pimm_FightTeamDetailType_Boss;

    public override void Fill(SceneObject shown)
    {
        base.Fill(shown);
        var bosses = shown.Get<Pimm_FightTeamDetail>()!.mBossObj!;
        bosses.OnBossItemClick(bosses.mBosses[0].Object);
    }
}

internal sealed class BossDemageInfoEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        var player = SampleClan.Join();
        shown.Get<Pimm_BossDemageInfoScript>()!.Open(5001);
        var reply = new CMD_RANK_TEAM_SC { iPVEID = 5001, strTeamUUID = SampleClan.UUID };
        reply.szRankList.AddRange(Enumerable.Range(0, 8).Select(i => new RankPlayerInfo
        {
            strUUID = i == 4 ? player.mUUID : $"person{i}", strName = SampleClan.Name(i), iHeadID = 1 + i,
            iPlayerLV = 20 - i, iDamageValue = 84000 / (i + 1), iDuration = (uint)(i * 1900),
        }));
        SampleClan.Hear(new() { iCmd = GAMECMD.CMD_RANK_TEAM, scRankTeam = reply });
        UINetTipsSgl.Hidden();
    }
}

internal sealed class FightTeamLogEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        var player = SampleClan.Join();
        foreach (var (i, text) in new[] { "Who took the cake?", "System_1597", "It was the boss.", "Then let's go and ask it." }.Index())
        {
            SampleClan.Hear(new()
            {
                iCmd = GAMECMD.CMD_TEAM_CHAT_NOTICE,
                scTeamChatNotice = new()
                {
                    iChatChannel = ChatChannelType.en_ChatChannel_FightTeam, strChatSend = text, strSendUserUUID = i == 2 ? player.mUUID : $"person{i}",
                    iSendName = SampleClan.Name(i), iSendHeadID = 1 + i,
                },
            });
        }

        shown.Get<Pimm_FightTeamLogScript>()!.Open();
    }
}

internal class SocialEntry : GalleryEntry
{
    public sealed override string Template => "Social";

    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(12);
        SampleClan.HearClans();
    }

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
        [("Found", shown.Get<DraskSocialScript>()!.OnClickTabMyClan)];
}

internal sealed class SocialMyClanEntry : SocialEntry
{
    public override void Fill(SceneObject shown)
    {
        SampleClan.Join();
        shown.Get<DraskSocialScript>()!.OnClickTabMyClan();
        SampleClan.Join();
        var rooms = new CMD_TEAM_FIGHTTEAM_ROOMLIST_SC();
        rooms.szTeamRoomList.Add(new()
        {
            iRoomID = 3, strRoomOwnerName = "Marigold", iNowMember = 1,
            iRoomType = (int)RoomType.RoomType_PlayerRoom, iRule = RoomGameRule.enRoomGameRule_Commander,
        });
        rooms.szTeamRoomList.Add(new()
        {
            iRoomID = 4, strRoomOwnerName = "Old Moss", iNowMember = 2,
            iRoomType = (int)RoomType.RoomType_PlayerRoom, iRule = RoomGameRule.enRoomGameRule_Team,
        });
        SampleClan.Hear(new() { iCmd = GAMECMD.CMD_TEAM_FIGHTTEAM_ROOMLIST, scTeamRoomList = rooms });
        UINetTipsSgl.Hidden();
    }
}

internal sealed class FightTeamInfoEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        var player = SampleClan.Join();
        shown.Get<DraskFightTeamInfoScript>()!.Open(SampleClan.UUID);
        SampleClan.HearFacts();
        SampleClan.HearMembers(player.mUUID);
        UINetTipsSgl.Hidden();
    }

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
    [
        ("Chest", () => shown.Get<DraskFightTeamInfoScript>()!.OnTabClick(1)),
        ("Gold", shown.Get<DraskFightTeamInfoScript>()!.OnContributionClick),
        ("Change", shown.Get<DraskFightTeamInfoScript>()!.OnChangeFightTeamInfoClick),
    ];
}

internal sealed class DraskTeamApplyListEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SampleClan.Join();
        SampleClan.HearApplications();
    }
}

internal sealed class FightTeamEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(12);
        shown.Get<UIFightTeam>()!.Open();
        var page = new CMD_GET_TEAMLIST_SC { iPageIndex = 2, iTotalPageNum = 5 };
        page.szTeamList.AddRange(SampleClan.All);
        SampleClan.Hear(new() { iCmd = GAMECMD.CMD_GET_TEAMLIST, scGetTeamList = page });
    }

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
        [("Found", () => shown.Get<UIFightTeam>()!.mTabList!.OnTapClick(1))];
}

internal class FightTeamDetailEntry : GalleryEntry
{
    public sealed override string Template => "FightTeamDetail";

    protected virtual enTypeFightTeamDetail Page => enTypeFightTeamDetail.enTypeFightTeamDetail_Info;

    public override void Fill(SceneObject shown)
    {
        var player = SampleClan.Join();
        shown.Get<UIFightTeamDetail>()!.Open(SampleClan.UUID, bRedPoint: true, Page);
        SampleClan.Join();
        SampleClan.HearMembers(player.mUUID);
        SampleClan.HearApplications();
        SampleClan.HearGroups(player.mUUID);
        var honours = new CMD_TEAM_HONOR_QUEUE_SC();
        honours.szHonorList.AddRange([new() { iSeasonID = 1, iHonorLevel = 2 }, new() { iSeasonID = 2, iHonorLevel = 4 }]);
        SampleClan.Hear(new() { iCmd = GAMECMD.CMD_TEAM_HONOR_QUEUE, scTeamHonorQueue = honours });
        UINetTipsSgl.Hidden();
    }
}

internal sealed class FightTeamMembersEntry : FightTeamDetailEntry
{
    protected override enTypeFightTeamDetail Page => enTypeFightTeamDetail.enTypeFightTeamDetail_Member;
}

internal sealed class FightTeamGroupsEntry : FightTeamDetailEntry
{
    protected override enTypeFightTeamDetail Page => enTypeFightTeamDetail.enTypeFightTeamDetail_Group;
}

internal sealed class FightTeamHonoursEntry : FightTeamDetailEntry
{
    protected override enTypeFightTeamDetail Page => enTypeFightTeamDetail.enTypeFightTeamDetail_Honor;
}

internal sealed class FightTeamApplicationsEntry : FightTeamDetailEntry
{
    protected override enTypeFightTeamDetail Page => enTypeFightTeamDetail.enTypeFightTeamDetail_Apply;
}

internal sealed class FightTeamOrderEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SampleClan.Join();
        shown.Get<FightTeamOrder>()!.Open(
            new() { strName = "Rosie", iHeadID = 2, iMemberRight = TeamMemberRight.en_Right_ViceCaptain, iSegment = 2, iTeamSegment = 1 }, shown);
    }
}

internal sealed class ChangeFightTeamFlagEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<UIFightTeamFlag>()!.Open(3, null);
}

internal sealed class FightTeamChangeInfoEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) =>
        shown.Get<FightTeamChangeInfoScript>()!.Open(new() { strTeamName = "Otters", strTeamNotice = "Be kind, hit bosses.", iTeamFlagID = 3 });
}

internal sealed class GroupInvitationListEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SampleClan.Join();
        var reply = new CMD_TEAM_GET_INVITELIST_SC();
        reply.szMemberList.AddRange(SampleClan.Everybody("").Take(5));
        SampleClan.Hear(new() { iCmd = GAMECMD.CMD_TEAM_GET_INVITELIST, scGetGroupInviteList = reply });
    }
}

internal sealed class FTGroupInvatationMessageBoxEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<UIFTGroupInvitationMessageBoxScript>()!.Open(
        new()
        {
            mTitle = "Clan invitation", mPlayerName = "Marigold", strInvitationDes = "wants you in the clan's team.",
            mHeadID = 4, mDanID = 2, mLeftBtnDes = "Not now", mRightBtnDes = "Count me in",
        }, null);
}

internal sealed class InvatationMessageBoxEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<UIInvatationMessageBoxScript>()!.Open(
        new()
        {
            mTitle = "Come and join: Team battle", mContent = "Marigold", mHeadID = 4,
            mRank = 2, mRankStar = 2, mLeftBtnDes = "Not now", mRightBtnDes = "Count me in",
        }, null);
}

internal sealed class GetFocusBoxEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        var player = SamplePlayer.Make(12);
        (player.mName, player.mSegmentID, player.mTeamSegmentID) = ("Marigold", 3, 2);
        var box = shown.Get<UIGetFocusBoxScript>()!;
        box.Open(player);
        box.OfferLike();
    }
}

internal sealed class RoomInviteItemEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<DraskFightTeamRoomInviteItem>()!.SetDisPlay(
        new() { strRoomOwnerName = "Marigold", iNowMember = 2, iRoomType = (int)RoomType.RoomType_MatchRoom, iRule = RoomGameRule.enRoomGameRule_Team });
}

internal sealed class HeroTeamItemEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<DraskHeroTeamItemScript>()!.SetDisplay(
        new() { strName = "Marigold", iMemberID = 2, iTankID = 13, iHealthLv = 9 }, isPlayerRoomBuild: true, playerID: 2);
}
