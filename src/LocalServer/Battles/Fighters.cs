using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>
/// What a battle room is to be, with its two sides. Most rooms run in the client, and a frame is short, so they carry what fights and
/// nothing else.
/// </summary>
internal sealed class Fighters(GameTables tables)
{
    /// <summary>The line-up for levels.</summary>
    private const int ForLevels = 1;

    /// <summary>The line-up of which nobody becomes a card: with the other one, a hero on the last place does.</summary>
    private const int NoCards = 2;

    private const int RobotVersion = 100000;

    /// <summary>Before them stand those of the eight areas, the arena and the clans' bosses.</summary>
    private const int FirstTurnedMap = 10;

    /// <summary>The number by which a room knows the connection of its only human player.</summary>
    public const int AttackersConnection = 1;

    /// <summary>There is one server, and the room sends nothing to players without one.</summary>
    public const string OwnServer = "local";

    /// <summary>The game to create: a level, and who fights for it.</summary>
    public CMD_CREATE_GAME_SC Order(Rows.PvELevelItem level, stGamePlayer red, stGamePlayer blue)
    {
        const RoomGameRule Rule = RoomGameRule.enRoomGameRule_Commander;
        var game = new CMD_CREATE_GAME_SC
        {
            gameContext = new()
            {
                iRuleID = Rule,
                iGamePVENodeID = level.mID,
                iMapID = MapOf(level, Cells.Ints(tables.Find<Rows.ruleItem>((int)Rule)?.mRulemap ?? "")),
                iRedCrystalID = KnownNumbers.RedCrystal,
                iBlueCrystalID = KnownNumbers.BlueCrystal,
            },
        };
        game.gameContext.redSideList.Add(red);
        game.gameContext.blueSideList.Add(blue);
        game.lstclientParam.Add(new() { strKey = "iGameSecondType", strValue = $"{(int)GameSecondType.GameSecondType_PVE}" });
        return game;
    }

    /// <summary>The game to create for players who fight each other: no level stands for it.</summary>
    public static CMD_CREATE_GAME_SC Order(RoomGameRule rule, int map, IEnumerable<stGamePlayer> players)
    {
        var game = new CMD_CREATE_GAME_SC
        {
            gameContext = new()
            {
                iRuleID = rule, iMapID = map, bCustomRoom = true, iRedCrystalID = KnownNumbers.RedCrystal, iBlueCrystalID = KnownNumbers.BlueCrystal,
            },
        };
        foreach (var player in players)
        {
            (player.iSide == RoomSide.enRoomSide_Red ? game.gameContext.redSideList : game.gameContext.blueSideList).Add(player);
        }

        if (rule == RoomGameRule.enRoomGameRule_BossFight)
        {
            game.gameContext.blueSideList.FirstOrDefault()?.bBoss = true;
        }

        return game;
    }

    /// <summary>A player in such a battle.</summary>
    /// <param name="hero">Who fights in a team battle.</param>
    public stGamePlayer Guest(Account account, Seat seat, TankInfo hero)
    {
        var player = Player(account, seat.Viewer?.ClientVersion ?? 0);
        player.AssetsData!.lstTankListCommander.Clear();
        player.AssetsData.lstTankListCommander.AddRange(Line(OpenRooms.LineUpOf(account)));
        (player.conid, player.iSide, player.gameTank, player.iCommanderListIndex) = (seat.Number, seat.Side, Leader(hero), NoCards);
        return player;
    }

    /// <summary>A neighbour who takes a free place in it.</summary>
    public stGamePlayer Neighbour(Account account, RoomSide side, TankInfo hero)
    {
        var player = Defender(account);
        var assets = player.AssetsData!;
        assets.lstTankListCommander.Clear();
        assets.lstTankListCommander.AddRange(assets.lstDefenseTankListCommander);
        (player.iSide, player.gameTank, player.iCommanderListIndex) = (side, Leader(hero), NoCards);
        return player;
    }

    /// <summary>Gives a player what he owns and may use in a battle among players.</summary>
    public static void Pack(stGamePlayer player, Account account)
    {
        var mines = Holding.CountOf(account.Assets, KnownNumbers.Mine);
        player.gameTank!.lstequipMap.Add(new() { iKey = KnownNumbers.Mine, iValue = Math.Clamp(mines, 0, KnownNumbers.MinesInBattle) });
    }

    /// <summary>A player who attacks another one.</summary>
    public stGamePlayer Attacker(Account account, int version)
    {
        var player = Player(account, version);
        player.AssetsData!.lstAttackTankListCommander.AddRange(account.Assets.lstAttackTankListCommander);
        return player;
    }

    /// <summary>A player who is attacked. Nobody needs to be there for that: the room plays as for a robot.</summary>
    public stGamePlayer Defender(Account account)
    {
        var player = Player(account, RobotVersion);
        (player.bLocalRobot, player.strRs, player.conid, player.iSide) = (true, "", 0, RoomSide.enRoomSide_Red);
        player.AssetsData!.lstDefenseTankListCommander.AddRange(Line(account.Assets.lstDefenseTankListCommander));
        return player;
    }

    public stGamePlayer Player(Account account, int version)
    {
        var assets = account.Assets;
        var fighters = new AccountAssets { iCurrentTank = assets.iCurrentTank };
        // Heroes are known by their places in the list, so nobody may move up.
        fighters.szTankList.AddRange(assets.szTankList.Select(hero => hero.bisLock ? new TankInfo { bisLock = true } : ForBattle(hero)));
        fighters.lstTankResonate.AddRange(assets.lstTankResonate);
        fighters.lstTankListCommander.AddRange(Line(assets.lstTankListCommander));
        fighters.lstBossTankListCommander.AddRange(Line(assets.lstBossTankListCommander));
        // The room takes the one that belongs to the level, and wants both lands of it.
        var foreign = assets.lstTankInfoCommanderCollection.Take(2).ToList();
        while (foreign.Count < 2)
        {
            foreign.Add(new());
        }

        fighters.lstTankInfoCommanderCollection.AddRange(foreign);
        var leader = assets.szTankList.Find(hero => hero.iTankID == assets.iCurrentTank && !hero.bisLock) ?? new() { iTankID = assets.iCurrentTank };
        var player = new stGamePlayer
        {
            strUUID = account.Id,
            strNickName = account.Name,
            strCountry = account.Profile?.strFlag ?? "",
            strRs = OwnServer,
            conid = AttackersConnection,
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
        player.lstRuneList.AddRange(new RunePages(account, tables).Bonuses());
        return player;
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

    /// <summary>Each area of the world has a battle map of its own. In every second stage, far and near have changed places on it.</summary>
    private static int MapOf(Rows.PvELevelItem level, int[] maps)
    {
        var turned = maps.ElementAtOrDefault(level.mMapStyle - 1 + FirstTurnedMap);
        return level.mID % 2 == 0 && turned > 0 ? turned : maps.ElementAtOrDefault(level.mMapStyle - 1) is > 0 and var map ? map : maps.FirstOrDefault();
    }

    /// <summary>All places of a line-up, the empty ones too.</summary>
    public static IEnumerable<TankInfoCommander> Line(List<TankInfoCommander> lineUp) =>
        lineUp.Concat(Enumerable.Repeat(new TankInfoCommander(), KnownNumbers.LineUpPlaces)).Take(KnownNumbers.LineUpPlaces);

    public static TankInfo ForBattle(TankInfo hero)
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
