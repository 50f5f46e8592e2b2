using System.Numerics;
using Pimm.Core.Net;
using Pimm.Game.Actors;
using Pimm.Game.Config;
using Pimm.Game.Hud;
using Pimm.Game.Screens.Rooms;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;

namespace Pimm.Gallery.Entries;

internal sealed class BattleNewsEntry : GalleryEntry
{
    private static readonly DeathTips[] News =
    [
        new() { mKillerID = 2, mBeKillerID = 5, mKillCount = 1, mKillFlag = Type_KillFlag.Type_KillFlag_FirstBlood },
        new() { mKillerID = 4, mBeKillerID = 1, mKillCount = 3 },
        new() { mKillerID = 1, mBeKillerID = 4, mKillCount = 3 },
        new() { mDeath = false, mHandleID = 5, mFortressID = 1 },
    ];

    private int _next;

    public override void Fill(SceneObject shown)
    {
        SampleTanks.Add(shown, RoomGameRule.enRoomGameRule_Team);
        shown.GetBelow<DraskKillScript>(hidden: true)!.SetDisplay("Rosie beat", "Glacier");
        Tell(shown);
        Speak(shown);
    }

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
        [("Next", () => Tell(shown)), ("Speak", () => Speak(shown))];

    private void Tell(SceneObject shown) => shown.GetBelow<UIKill>(hidden: true)!.SetDisplay(News[_next++ % News.Length], () => Tell(shown));

    private static void Speak(SceneObject shown)
    {
        var line = shown.GetBelow<UIEmojiChatItem>(hidden: true)!;
        if (Chance.Range(0, 2) == 0)
        {
            line.SetDisplay(Chance.Range(1, 13), 2);
        }
        else
        {
            line.SetDisplay((enTalkType)Chance.Range(1, 5), 3);
        }
    }
}

internal sealed class BattleRankEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        var tanks = SampleTanks.Add(shown, RoomGameRule.enRoomGameRule_Misc);
        foreach (var (i, tank) in tanks.Index())
        {
            tank.SetKillCount((5 * i + 2) % 6);
            tank.SetDeathCount(i % 3);
        }

        shown.Ensure<BattleRanking>();
    }

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
    [
        ("Ranking", shown.Get<UIRank>()!.OnRankEvent), ("Settings", shown.Get<UIRank>()!.OnSettingEvent), ("Words", shown.Get<UIRank>()!.OnEmojiEvent),
    ];
}

/// <summary>The upgrades whose names are longest.</summary>
internal sealed class BattleUpgradesEntry : GalleryEntry
{
    public override string Template => "UpgradeChoice";

    public override void Fill(SceneObject shown)
    {
        var offer = new CMD_PROP_UPGRADE_NOTICE_CHOOSE_SC();
        offer.szUpGradeList.AddRange([new() { iUpgradeId = 15, iLv = 1 }, new() { iUpgradeId = 16 }, new() { iUpgradeId = 17 }]);
        PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_PROP_UPGRADE_NOTICE_CHOOSE, scNoticeChoose = offer });

        // It hides while the player has no tank on the field.
        var choice = shown.GetBelow<UpgradeChoiceScript>()!;
        choice.Enabled = false;
        choice.mChoiceObj!.Active = true;
    }
}

internal sealed class BattleScoresEntry : GalleryEntry
{
    private int _goals;

    public override void Fill(SceneObject shown)
    {
        SampleTanks.Add(shown, RoomGameRule.enRoomGameRule_Team);
        var posts = shown.GetBelow<UIVSBattleScore>()!;
        posts.SetDisplay(120, 85);
        posts.UpdateStandPos([new() { mID = 0, mHold = true, mSide = 1 }, new() { mID = 2, mHold = true, mSide = 0 }]);
        shown.GetBelow<LastSeconds>(hidden: true)!.SetDisplay(new() { bEnterOrLeave = true, iRoomSide = RoomSide.enRoomSide_Blue, iSecondsGameOver = 15 });
        foreach (var (i, side) in shown.GetAllBelow<BattleProgressScript>().Index())
        {
            side.SetDisplay(60 + (20 * i));
        }

        shown.GetBelow<DraskSoccerScoreScript>()!.Every(1, 2, () => Score(shown));
    }

    private void Score(SceneObject shown)
    {
        _goals++;
        shown.GetBelow<DraskSoccerScoreScript>()!.SetBlueScore(_goals, isGoal: true);
        var diamonds = shown.GetBelow<DraskProgressScript>()!;
        diamonds.SetScore(_goals, _goals / 2);
        diamonds.PlayAnimation(new Vector2(0, -0.5f), _goals % 2 == 1);
        shown.GetBelow<CollectProgressScript>()!.SetBlueNums(30, _goals, new Vector2(Screen.Width / 2f, 40));
        shown.GetBelow<DraskOilAnimatonScript>()!.SetDisplay(_goals);
    }
}

internal sealed class BattleMembersEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        GameManager.GetInstance().CreateActorFromNet("gallery");
        SampleTanks.Add(shown, RoomGameRule.enRoomGameRule_Team);
        var cards = shown.GetAllBelow<TankPlayerHeadScript>();
        cards[0].SetDisplay(1, Member("Rosie", 1), canKick: false);
        cards[1].SetDisplay(0, Member("Hugo", 3), canKick: true);
        cards[2].SetDisplay(1, new RoomMember(), canKick: false);
        cards[3].SetDisplay(Fighter("Mara", 2), isOwner: false);
        cards[4].SetDisplay(Fighter("Otto", 4), isOwner: false);
        foreach (var (i, side) in shown.GetAllBelow<UIOnBattleInfo>().Index())
        {
            side.SetDisplay(true, [new(Member("Rosie", 1)) { mIndex = 1, mAdd = true }, new(Member("Hugo", 3)) { mIndex = 2, mAdd = i == 0 }], i == 0);
        }

        foreach (var (i, hero) in shown.GetAllBelow<BattleTankSelectItemScript>().Index())
        {
            hero.mTank!.SetDisplay(TankFactory.GetInstance().GetTankSkinItemByID(1 + (2 * i))?.mUIArtName);
            hero.SetHighlight(i == 0);
        }
    }

    private static RoomMember Member(string name, int tank) => new()
    {
        iMemberID = tank, strName = name, bOwner = tank == 1, iTankID = tank, segmentInfo = new() { iSegment = 2, iTeamSegment = 1, iCup = 340 },
    };

    private static FightActor Fighter(string name, int state) => new() { strName = name, iState = state, iTankId = 13, iTeamSegment = 1, iSegment = 1 };
}

internal sealed class BattleChestsEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        GameManager.GetInstance().CreateActorFromNet("gallery");
        var places = shown.GetAllBelow<DraskBattleChestItemScript>();
        places[0].SetDisplay(Chest(153), 0, 30);
        places[1].SetDisplay(Chest(152), 1, 18);
        places[2].SetDisplay(Chest(-1), 2, 18);
        var chests = shown.GetAllBelow<BattleChestScript>();
        chests[0].SetDisplay(Chest(151), 30, 12);
        chests[1].SetDisplay(Chest(151), 18, 0);
    }

    private static ChestItem Chest(int id) => new() { iChestId = id, iMedalToOpen = 30, iChestLeftSec = 4000, iType = enChestType.enChestType_Medal };
}

internal sealed class BattleHintsEntry : GalleryEntry
{
    private static readonly (enClientAtt Kind, int Change)[] Changes =
    [
        (enClientAtt.enClientAtt_HP, -9), (enClientAtt.enClientAtt_HP_Damage_Crit, -24), (enClientAtt.enClientAtt_HP, 8),
        (enClientAtt.enClientAtt_HP_Damage_Dodge, 0), (enClientAtt.enClientAtt_HP, -13),
    ];

    private int _next;

    public override void Fill(SceneObject shown)
    {
        var tanks = SampleTanks.Add(shown, RoomGameRule.enRoomGameRule_Team);
        foreach (var (i, tank) in tanks.Index().Skip(1))
        {
            var plate = Templates.Create("HeadName", shown)!.Get<UIName>()!;
            plate.Object.LocalPosition = new Vector3((i - 3) * 170, 0, 0);
            plate.SetHandleID(tank.GetHandle());
            plate.SetSide(tank.GetRoomSide());
            plate.SetDisplay(tank, bLocal: false);
            tank.SetLiveFlag(i % 4);
            tank.SetHP(100 - (i * 12), enClientAtt.enClientAtt_HP);
            plate.SetHpChange(enClientAtt.enClientAtt_HP, tank);
            plate.Every(0.3f + (i * 0.2f), 1.3f, () => Hit(plate, tank));
        }
    }

    private void Hit(UIName plate, TankActor tank)
    {
        var (kind, change) = Changes[_next++ % Changes.Length];
        tank.SetHP(tank.GetHp() + change is > 0 and var left ? left : 100, kind);
        plate.SetHpChange(kind, tank);
    }
}
