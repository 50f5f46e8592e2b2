using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>
/// The two sides of a level as the battle room wants them. A frame is short, so they carry what fights and nothing else.
/// </summary>
internal sealed class Fighters(GameTables tables)
{
    /// <summary>Line-ups have nine places, three rows of three.</summary>
    private const int Places = 9;

    /// <summary>The line-up for levels.</summary>
    private const int ForLevels = 1;

    private const int RobotVersion = 100000;

    /// <summary>There is one server, and the room sends nothing to players without one.</summary>
    private const string OwnServer = "local";

    public static stGamePlayer Player(Account account, int version)
    {
        var assets = account.Assets;
        var fighters = new AccountAssets { iCurrentTank = assets.iCurrentTank };
        // Heroes are known by their places in the list, so nobody may move up.
        fighters.szTankList.AddRange(assets.szTankList.Select(hero => hero.bisLock ? new TankInfo { bisLock = true } : ForBattle(hero)));
        fighters.lstTankResonate.AddRange(assets.lstTankResonate);
        fighters.lstTankListCommander.AddRange(
            assets.lstTankListCommander.Concat(Enumerable.Repeat(new TankInfoCommander(), Places)).Take(Places));
        // The room takes the one that belongs to the level, and wants both lands of it.
        var foreign = assets.lstTankInfoCommanderCollection.Take(2).ToList();
        while (foreign.Count < 2)
        {
            foreign.Add(new());
        }
        fighters.lstTankInfoCommanderCollection.AddRange(foreign);
        var leader = assets.szTankList.Find(hero => hero.iTankID == assets.iCurrentTank && !hero.bisLock) ?? new() { iTankID = assets.iCurrentTank };
        return new()
        {
            strUUID = account.Id,
            strNickName = account.Profile?.strName ?? "",
            strCountry = account.Profile?.strFlag ?? "",
            strRs = OwnServer,
            conid = 1,
            iSide = RoomSide.enRoomSide_Blue,
            iVersion = version,
            iCommanderListIndex = ForLevels,
            gameTank = Leader(leader),
            AssetsData = fighters,
            segmentData = new()
            {
                iSegment = account.Segment.iSegment,
                iTeamSegment = account.Segment.iTeamSegment,
                iPlayerLevel = account.Segment.iPlayerLevel,
                iPlayerExp = account.Segment.iPlayerExp,
                iValiantPoint = account.Segment.iValiantPoint,
                iMatchPoint = account.Segment.iMatchPoint,
            },
        };
    }

    /// <summary>The opponent of a level, from the tables.</summary>
    public stGamePlayer Robot(Rows.PvELevelItem level)
    {
        var row = tables.Rows<Rows.PvERobotItem>().Values.FirstOrDefault(row => row.mAccoutID == level.mRobotID && level.mRobotID.Length > 0);
        var fighters = new AccountAssets();
        foreach (var card in Cells.Triples(row is { mCommanderCard.Length: > 0 } ? row.mCommanderCard : level.mCards))
        {
            var (tank, quality, strength) = card;
            var isKnown = tables.Find<Rows.TankItem>(tank) != null;
            var place = fighters.szTankList.Count;
            fighters.szTankList.Add(isKnown
                ? new() { iTankID = tank, iQuality = quality, iLevel = strength, iHealthLv = strength, iCommonAttackLv = strength, iSuperSkillLv = strength }
                : new());
            fighters.lstTankListCommander.Add(isKnown ? new() { iTankID = tank, iTankUUID = EntryId.Of(place, tank) } : new());
        }
        var leader = fighters.szTankList.Find(hero => hero.iTankID > 0) ?? new();
        fighters.iCurrentTank = leader.iTankID;
        return new()
        {
            // The room looks for the equipment of its robots under this name.
            strUUID = level.mRobotID.Length > 0 ? level.mRobotID.ToUpperInvariant() : $"LEVEL_{level.mID}",
            strNickName = row?.mRoleName ?? "",
            bLocalRobot = true,
            iSide = RoomSide.enRoomSide_Red,
            iVersion = RobotVersion,
            iCommanderListIndex = ForLevels,
            gameTank = Leader(leader),
            AssetsData = fighters,
            segmentData = new() { iSegment = 1, iPlayerLevel = 1, bRobotData = true },
        };
    }

    private static TankInfo ForBattle(TankInfo hero)
    {
        var fighter = new TankInfo
        {
            iTankID = hero.iTankID,
            iQuality = hero.iQuality,
            iLevel = hero.iLevel,
            iHealthLv = hero.iHealthLv,
            iCommonAttackLv = hero.iCommonAttackLv,
            iSuperSkillLv = hero.iSuperSkillLv,
            iTalentID = hero.iTalentID,
            iCurSkin = hero.iCurSkin,
            iCurShell = hero.iCurShell,
        };
        fighter.lstEquipment.AddRange(hero.lstEquipment);
        fighter.lstSkinList.AddRange(hero.lstSkinList);
        fighter.lstSpriteProp.AddRange(hero.lstSpriteProp);
        return fighter;
    }

    private static stGameTankData Leader(TankInfo hero)
    {
        return new()
        {
            iTankID = hero.iTankID,
            iLevel = hero.iLevel,
            iSkinId = hero.iCurSkin,
            iShellId = hero.iCurShell,
            iHealthLv = hero.iHealthLv,
            iCommonAttackLv = hero.iCommonAttackLv,
            iSuperSkillLv = hero.iSuperSkillLv,
        };
    }
}
