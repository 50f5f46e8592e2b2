using Pimm.Core.Events;
using Pimm.Game.Player;
using Pimm.Game.Screens.Social;
using Pimm.Game.Ui;

namespace Pimm.Gallery.Entries;

internal class Social2Entry : GalleryEntry
{
    private static readonly string[] Names = ["Rosie", "Old Moss", "Kapitän Blau, der Zweite", "[b]<gold>", "茶壶船长", "Ticktock", "Comet"];

    protected virtual int Room => 0;

    public sealed override string Template => "Social2";

    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(12);
        shown.Get<DraskSocial2Script>()!.SetDisplay(Room);
        Answer(Names.Length);
    }

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
        [("Nobody", () => Answer(0)), ("Pages", () => Answer(Names.Length, pages: 12))];

    private static void Answer(int count, int pages = 1)
    {
        var reply = new CMD_QUERY_FOLLOW_SC { iType = RelationType.en_RelationType_Follow, iTotalPage = pages };
        reply.szNavList.AddRange(
            [new() { iType = (RelationType)1, iNum = count }, new() { iType = (RelationType)2, iNum = 12 }, new() { iType = (RelationType)4, iNum = 3 }]);
        reply.szList.AddRange(Names.Take(count).Select((name, place) => new RelationUnit
        {
            strUUID = $"{place}", strName = name, iHeadId = place, iState = place % 3,
            accountSegmentInfo = new() { iPlayerLevel = 3 * place + 1, iCup = 700 - 90 * place },
        }));
        var players = GameManager.GetInstance().GetActor()!.GetSubSystem<PlayerSystem>()!;
        players.mFightFriendItemDic["1"] = new();
        players.mRedTips.bNoticeFollower = players.mRedTips.bNoticeRival = true;
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_GLOBAL_CMD_FANSREFRESH, new EventArgs_Social(reply));
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_GLOBAL_REDNOTICE, null);
        UINetTipsSgl.Hidden();
    }
}

/// <summary>The player invites others into his room.</summary>
internal sealed class Social2InviteEntry : Social2Entry
{
    protected override int Room => 7;
}

internal sealed class PlayerInfoEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => Show(shown, "moss");

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
    [
        ("Oneself", () => Show(shown, GameManager.GetInstance().GetActor()!.GetPlayInfoData()!.mUUID)),
        ("Achievements", () =>
        {
            shown.Get<UIPlayerInfo>()!.HandleTabEvent(1);
            var reply = new CMD_PLAYERINFO_ACHIEVEMENT_SC();
            reply.szAchievementList.AddRange(
            [
                new() { iAchievementID = 101, iCurProgress = 3, bGetReward = true },
                new() { iAchievementID = 202, iCurProgress = 12 },
                new() { iAchievementID = 301, iCurProgress = 10 },
            ]);
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_PLAYERINFO_REFRESHACHIEVEMENT, new EventArgs_PlayerAchievemnetQueue(reply));
            UINetTipsSgl.Hidden();
        }),
    ];

    private static void Show(SceneObject shown, string uuid)
    {
        var own = SamplePlayer.Make(12);
        own.mUUID = own.mUUID.Length > 0 ? own.mUUID : "me";
        shown.Get<UIPlayerInfo>()!.Open(uuid, false);
        var player = new PlayInfoData
        {
            mUUID = uuid, mName = "Old Moss", mPortraitID = 7, mPlayerLevel = 23, mCurPlayerExp = 400, mSegmentID = 4, mSegmentStars = 2, mTeamSegmentID = 2,
            mCapNum = 1240, mKillNum = 214, mDeadNum = 96, mFocusNum = 12, mFanNum = 388, mSignature = "Waters the roof. Twice.", mLastOnLineDsc = 5000,
        };
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_GLOBAL_CMD_PLAYERINFOREFRESH, new EventArgs_PlayerInfoRefreshInfo(null, player, 0));
        GlobalEventManager.GetInstance().SetEvent(
            GlobalEventDef.EVENT_UI_FIGHTTEAM_UUID_QUEUE,
            new EventArgs_FightTeamQUEUEUUID(new() { strReqUUID = uuid, strFightTeamUUID = "c", strFightTeamName = "Kettle Club" }));
        UINetTipsSgl.Hidden();
    }
}

internal sealed class ChangeHeadPortaitEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<UIPlayerInfoHeadPoratoit>()!.Open(null);
}

internal sealed class QRCodeBoxEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(12).mInvitationCode = "K7PMNT4A";
        shown.Get<UIQRCodeBoxScript>()!.Open();
    }
}

internal sealed class FeedbackEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        shown.Get<UIEvaluate>()!.SetDisplay();
        shown.Get<UIEvaluate>()!.HandleClickEvent(4);
    }

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) => [("Five", () => shown.Get<UIEvaluate>()!.HandleClickEvent(5))];
}

internal sealed class DraskInvitationEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        var own = SamplePlayer.Make(12);
        own.mInvitationCode = "K7PMNT4A";
        own.mInvitationList = [.. Enumerable.Range(1, 4).Select(i => new InvitationInfo { strUUID = $"{i}" })];
        shown.Get<DraskInvitationScript>()!.Open();
        for (var i = 1; i <= 4; i++)
        {
            GlobalEventManager.GetInstance().SetEvent(
                GlobalEventDef.EVENT_GLOBAL_CMD_PLAYERINFOREFRESH,
                new EventArgs_PlayerInfoRefreshInfo(null, new() { mUUID = $"{i}", mPortraitID = i, mPlayerLevel = 8 * i }, 0));
        }

        var reply = new CMD_PLAYERINFO_ACHIEVEMENT_SC { iAchievementItemType = enAchievementItemType.enAchievementItemType_Invitation };
        reply.szAchievementList.AddRange(
            new[] { 10101, 10201, 10301, 10401 }.Select((id, place) =>
                new AchievementItem { iAchievementID = id, iCurProgress = 2 - place, iGetRewardCount = 3 - place }));
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_PLAYERINFO_REFRESHACHIEVEMENT, new EventArgs_PlayerAchievemnetQueue(reply));
        UINetTipsSgl.Hidden();
    }
}

internal sealed class PlayerShareEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(12).mInvitationCode = "TEAP9T23";
        shown.Get<UIPlayerShareScript>()!.Open();
    }
}

internal sealed class ShareMessageBoxEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<UIShareMessageScript>()!.Open(null, "Bring tea.");
}

internal sealed class AudioNoteEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<UIAudioNote>()!.SetDisplay(1, "moss", "Old Moss", isFollowed: true);
}

internal sealed class AudioPerformEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<UIAudioPerform>()!.UpdateAudio(12, 3);
}
