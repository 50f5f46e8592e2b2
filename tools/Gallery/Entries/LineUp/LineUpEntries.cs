using Pimm.Game.Player;
using Pimm.Game.Screens.LineUp;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.WorldMap;
using Pimm.Shared.Rules;

namespace Pimm.Gallery.Entries;

/// <summary>A player with some heroes, as the screens around battles want one.</summary>
internal static class SamplePlayer
{
    private static readonly int[] Heroes = [1, 3, 13, 19, 26, 5, 14, 28, 10, 16];

    private static readonly (int Id, int Count)[] Bag = [(3001, 2), (3003, 1), (3006, 1), (3021, 1), (3041, 2), (2001, 12), (2002, 40), (2009, 9), (2010, 30)];

    /// <summary>The first of the heroes.</summary>
    public static TankItemInfo Hero
    {
        get
        {
            Make(5);
            return GameManager.GetInstance().GetActor()!.GetSubSystem<TankSystem>()!.mTankItemInfoList[0];
        }
    }

    public static PlayInfoData Make(int stage)
    {
        GameManager.GetInstance().CreateActorFromNet("gallery");
        var player = GameManager.GetInstance().GetActor()!;
        var profile = player.GetPlayInfoData()!;
        (profile.mPVENodeID, profile.mPlayerLevel, profile.mPortraitID, profile.mDiamond) = (stage, 20, 3, 500);
        var assets = new AccountAssets
        {
            iDiamond = 500, iGold = 12000, iMaxGold = 20000, iCostIron = 3400, iMaxIron = 8000, iMaxTank = 30, playerAction = new(),
        };
        assets.playerAction.lstGotTank.AddRange(Heroes);
        assets.szTankList.AddRange(Heroes.Select((hero, place) => new TankInfo
        {
            iTankID = hero, iQuality = 1 + place % 5, iHealthLv = 12 - place, iCommonAttackLv = 1, iSuperSkillLv = 1,
        }));
        foreach (var (place, hero) in assets.szTankList.Index())
        {
            hero.iTalentID = 7 * place;
            hero.lstSkinList.Add(new() { iSkinID = hero.iTankID, iLevel = place });
            hero.lstEquipment.AddRange([new(), new(), new(), new(), new(), new()]);
        }

        // The first hero wears a weapon; everything else lies in the bag.
        assets.szTankList[0].lstEquipment[0] = new() { iEquipID = 3002, iLevel = 3 };
        assets.szItemList.AddRange(Bag.Select(item => new ItemInfo { iItemID = item.Id, iCount = item.Count, iLevel = 1 }));
        player.GetSubSystem<TankSystem>()!.RefreshTankSystem(assets);
        return player.GetPlayInfoData()!;
    }
}

internal sealed class AreaNameEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<AreaNameScript>()!.SetDisplay(2, 5);
}

internal class WorldMapEntry : GalleryEntry
{
    private int _stage;

    /// <summary>The boss of the first area, whose panel is the fullest.</summary>
    protected virtual int First => 10;

    public override string Template => "WorldMap";

    public override void Fill(SceneObject shown) => Show(shown, First);

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
    [
        ("Next area", () => Show(shown, _stage % 80 + 10)),
        ("Way to the next area", () =>
        {
            SamplePlayer.Make(11);
            shown.Get<WorldMapScript>()!.Open(10);
        }),
    ];

    private void Show(SceneObject shown, int stage)
    {
        _stage = stage;
        SamplePlayer.Make(stage);
        shown.Get<WorldMapScript>()!.Open(0);
    }
}

internal sealed class WorldMap2Entry : WorldMapEntry
{
    protected override int First => 13;
}

internal sealed class WorldMap3Entry : WorldMapEntry
{
    protected override int First => 24;
}

internal sealed class WorldMap4Entry : WorldMapEntry
{
    protected override int First => 36;
}

internal sealed class WorldMap5Entry : WorldMapEntry
{
    protected override int First => 45;
}

internal sealed class WorldMap6Entry : WorldMapEntry
{
    protected override int First => 57;
}

internal sealed class WorldMap7Entry : WorldMapEntry
{
    protected override int First => 70;
}

internal sealed class WorldMap8Entry : WorldMapEntry
{
    protected override int First => 80;
}

/// <summary>There is nothing left to win.</summary>
internal sealed class WorldMapWonEntry : WorldMapEntry
{
    protected override int First => 81;
}

internal class TeamToPrepareEntry : GalleryEntry
{
    public override string Template => "TeamToPrepare";

    protected virtual int Level => 12;

    protected virtual enSaveCommanderType Kind => enSaveCommanderType.enSaveCommanderType_Normal;

    /// <summary>The peoples whose heroes may come along.</summary>
    protected virtual string Peoples => "";

    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(12);
        var team = new ArenaTeamInfo { name = "Grandmother Olga" };
        team.tankList.AddRange(Own.Heroes!.GetTankItemInfoList(-1, -1).Take(KnownNumbers.LineUpPlaces).Select((hero, place) => place % 2 == 0 ? hero : new()));
        shown.Get<TeamToPrepareScript>()!.Open(Level, Kind, team, Peoples);
    }
}

/// <summary>In the snow, against five who are stronger.</summary>
internal sealed class TeamToPrepareSnowEntry : TeamToPrepareEntry
{
    protected override int Level => 49;
}

/// <summary>Against the one who sleeps in a clan's hollow.</summary>
internal sealed class TeamToPrepareBossEntry : TeamToPrepareEntry
{
    protected override int Level => 5001;

    protected override enSaveCommanderType Kind => enSaveCommanderType.enSaveCommanderType_TeamBoss;
}

/// <summary>On a foreign shore that only lets four of the player's heroes in.</summary>
internal sealed class TeamToPrepareShoreEntry : TeamToPrepareEntry
{
    protected override int Level => 3003;

    protected override enSaveCommanderType Kind => enSaveCommanderType.enSaveCommanderType_baseCircleArray;

    protected override string Peoples => "1";
}

internal sealed class TeamToPrepareArenaEntry : TeamToPrepareEntry
{
    protected override int Level => -1;

    protected override enSaveCommanderType Kind => enSaveCommanderType.enSaveCommanderType_Arena_Attack;
}

/// <summary>Those who defend in the arena, whom nobody faces yet.</summary>
internal sealed class TeamToPrepareDefenceEntry : TeamToPrepareEntry
{
    protected override int Level => 0;

    protected override enSaveCommanderType Kind => enSaveCommanderType.enSaveCommanderType_Arena;
}

/// <summary>Whoever waits in a friends' room sets his line-up there.</summary>
internal sealed class TeamToPrepareRoomEntry : TeamToPrepareEntry
{
    protected override int Level => 0;
}
