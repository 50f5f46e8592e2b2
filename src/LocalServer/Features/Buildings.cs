using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>Buildings of islands are improved one at a time, for material and time, or for diamonds at once.</summary>
internal sealed class Buildings(Services services)
{
    private const int NotEnough = (int)ErrorCode.en_ErrorCode_DIYMap_NotEnough_Cost;

    /// <summary>A player's clock may be ahead by so many seconds.</summary>
    private const int Ahead = 2;

    private GameTables Tables => services.Tables;

    /// <summary>What is being improved, with the time that is left.</summary>
    public static stUpgradeItem? Running(Island island, Services services)
    {
        return island.Upgrade is not { } upgrade ? null : new()
        {
            iBlockID = upgrade.iBlockID,
            iGameRule = upgrade.iGameRule,
            posX = upgrade.posX,
            posY = upgrade.posY,
            iTotalTime = upgrade.iTotalTime,
            iBeginTime = upgrade.iBeginTime,
            iLeftTime = services.Left(upgrade.iBeginTime, upgrade.iTotalTime),
        };
    }

    /// <summary>Somebody who was away finds the work done.</summary>
    public static void EndWhenOver(Holding holding, Services services)
    {
        if (Running(holding.Island.Stored, services) is { iLeftTime: 0 })
        {
            End(holding, services.Tables);
        }
    }

    /// <summary>Fields that players draw have no buildings.</summary>
    private static bool IsIsland(RoomGameRule rule) => rule != RoomGameRule.enRoomGameRule_DIYChampionship;

    [Answers(GAMECMD.CMD_UPGRADE_PLAYER_DIY_MAP)]
    public SCMessage? Improve(Connection connection, CSMessage request)
    {
        var asked = request.csUpgradePlayerDiyMap ?? new();
        var reply = new CMD_UPGRADE_PLAYER_DIY_MAP_SC
        {
            iResult = 1,
            iComand = asked.iComand,
            iBlockID = asked.iBlockID,
            iGameRule = asked.iGameRule,
            posX = asked.posX,
            posY = asked.posY,
        };
        if (IsIsland(asked.iGameRule) && services.Accounts.Try(connection.AccountId, holding => asked.iComand switch
        {
            enUpgadeDIYMapCommand.enUpgadeDIYMapCommand_Upgrade => Begin(holding, asked, reply),
            enUpgadeDIYMapCommand.enUpgadeDIYMapCommand_Upgrade_Cancel => Cancel(holding, asked.iBlockID),
            enUpgadeDIYMapCommand.enUpgadeDIYMapCommand_MoveblockID => Move(holding, asked),
            // The block was paid for when it was bought.
            enUpgadeDIYMapCommand.enUpgadeDIYMapCommand_Init => true,
            _ => false,
        }))
        {
            reply.iResult = 0;
            if (asked.iComand is enUpgadeDIYMapCommand.enUpgadeDIYMapCommand_Upgrade or enUpgadeDIYMapCommand.enUpgadeDIYMapCommand_Upgrade_Cancel)
            {
                connection.Send(services.NewAssets(connection));
            }
        }

        return new() { scUpgradePlayerDiyMap = reply };
    }

    [Answers(GAMECMD.CMD_NOTIFY_UNGRADINGITEM_PLAYER_DIY_MAP)]
    public SCMessage? Finish(Connection connection, CSMessage request)
    {
        var asked = request.csNotifyUngradingitemPlayerDiyMap ?? new();
        var reply = new CMD_NOTIFY_UNGRADINGITEM_PLAYER_DIY_MAP_SC
        {
            iResult = 1,
            upgradingItem = new() { iBlockID = asked.iBlockID, iGameRule = asked.iGameRule, posX = asked.posX, posY = asked.posY },
        };
        if (IsIsland(asked.iGameRule) && services.Accounts.Try(connection.AccountId, holding =>
        {
            var running = Running(holding.Island.Stored, services);
            var isIt = running?.iBlockID == asked.iBlockID;
            switch ((enUpgradeType)asked.iFinishType)
            {
                case enUpgradeType.enUpgradeType_Timeout when isIt && running!.iLeftTime <= Ahead:
                    break;

                case enUpgradeType.enUpgradeType_DiamondOpen when isIt:
                    if (!PayTime(holding, running!.iLeftTime))
                    {
                        reply.iResult = NotEnough;
                        return false;
                    }

                    break;

                case enUpgradeType.enUpgradeType_DiamondOpen when running == null && !asked.bRunning:
                    var begun = new CMD_UPGRADE_PLAYER_DIY_MAP_SC { iResult = 1 };
                    if (!Begin(holding, new() { iBlockID = asked.iBlockID, iGameRule = asked.iGameRule, posX = asked.posX, posY = asked.posY }, begun))
                    {
                        reply.iResult = begun.iResult;
                        return false;
                    }

                    if (!PayTime(holding, begun.iTotalTime))
                    {
                        reply.iResult = NotEnough;
                        return false;
                    }

                    break;

                default:
                    return false;
            }

            reply.upgradingItem = Running(holding.Island.Stored, services);
            return End(holding, Tables);
        }))
        {
            reply.iResult = 0;
            reply.lstGetNewBlock.AddRange(NewPlaces(asked.iBlockID, asked.iGameRule));
            connection.Send(services.NewAssets(connection));
        }

        return new() { scNotifyUngradingitemPlayerDiyMap = reply };
    }

    /// <summary>The island has a cost of its own behind that of battle maps.</summary>
    public static List<Award> CostOfNextLevel(GameTables tables, int building)
    {
        return Cost(tables.Find<Rows.BuildingLvUpItem>(building)?.mBuildingLvUpNeed ?? "");
    }

    /// <summary>What a player lacks of the material for a building.</summary>
    public static List<Award> Missing(Holding holding, IEnumerable<Award> cost)
    {
        return
        [
            .. cost
                .Select(price => price with { Count = price.Count - Held(holding, price) })
                .Where(price => price.Count > 0),
        ];
    }

    private static List<Award> Cost(string cell) => Cells.Awards(OfIsland(cell));

    private static string OfIsland(string cell) => Cells.Groups(cell) switch
    {
        [_, var island, ..] => island,
        [var both] => both,
        _ => "",
    };

    private static int Held(Holding holding, Award price) => (enPropId)price.Id switch
    {
        enPropId.enPropId_CostIron => holding.Assets.iCostIron,
        enPropId.enPropId_CostSource => holding.Assets.iCostSource,
        _ => int.MaxValue,
    };

    /// <summary>Puts the next level into the place of what was improved.</summary>
    private static bool End(Holding holding, GameTables tables)
    {
        var island = holding.Island;
        if (island.Stored.Upgrade is not { } upgrade)
        {
            return false;
        }

        (island.Stored.Upgrade, island.Stored.UpgradeCost) = (null, "");
        var next = tables.Find<Rows.BuildingLvUpItem>(upgrade.iBlockID)?.mNextBuildingId ?? 0;
        var done = next > 0 && island.Replace(upgrade.iBlockID, next, Tiles.At(upgrade.posX, upgrade.posY));
        holding.MeasureStores();
        Deeds.Count(holding.Account, DayTaskType.en_DayTaskType_JoinSenior_upgradeBuilding);
        return done;
    }

    private static bool Cancel(Holding holding, int building)
    {
        var island = holding.Island.Stored;
        if (island.Upgrade?.iBlockID != building)
        {
            return false;
        }

        holding.Give(Cells.Awards(island.UpgradeCost));
        (island.Upgrade, island.UpgradeCost) = (null, "");
        return true;
    }

    private static bool Move(Holding holding, CMD_UPGRADE_PLAYER_DIY_MAP_CS asked)
    {
        if (holding.Island.Stored.Upgrade is not { } upgrade || upgrade.iBlockID != asked.iBlockID || Tiles.At(asked.posX, asked.posY) < 0)
        {
            return false;
        }

        (upgrade.posX, upgrade.posY) = (asked.posX, asked.posY);
        return true;
    }

    private bool Begin(Holding holding, CMD_UPGRADE_PLAYER_DIY_MAP_CS asked, CMD_UPGRADE_PLAYER_DIY_MAP_SC reply)
    {
        var island = holding.Island.Stored;
        if (island.Upgrade != null || !holding.Island.Has(asked.iBlockID)
            || Tables.Find<Rows.BuildingLvUpItem>(asked.iBlockID) is not { mNextBuildingId: > 0 } row || !IsAllowed(holding.Island, row))
        {
            return false;
        }

        var cost = Cost(row.mBuildingLvUpNeed);
        if (cost.Count > 0 && !holding.Take(cost))
        {
            reply.iResult = NotEnough;
            return false;
        }

        // Clients name the corner of the map for the home, but show how long it takes where it stands.
        var tile = Tiles.At(asked.posX, asked.posY);
        if (tile < 0 || island.Blocks[tile] != asked.iBlockID)
        {
            tile = Math.Max(Array.IndexOf(island.Blocks, asked.iBlockID), 0);
        }

        (reply.posX, reply.posY) = (tile % Tiles.Width, tile / Tiles.Width);
        reply.iTotalTime = reply.iLeftTime = Cells.Int(OfIsland(row.mBuildingLvUpTime));
        island.UpgradeCost = OfIsland(row.mBuildingLvUpNeed);
        island.Upgrade = new()
        {
            iBlockID = asked.iBlockID,
            iGameRule = asked.iGameRule,
            posX = reply.posX,
            posY = reply.posY,
            iBeginTime = services.Now,
            iTotalTime = reply.iTotalTime,
        };
        return true;
    }

    /// <summary>The home needs other buildings, and they need a home of some level.</summary>
    private bool IsAllowed(Ledger island, Rows.BuildingLvUpItem row)
    {
        var needed = Cells.Ints(row.mLevelUpNeed).Where(building => building > 0).ToList();
        var blocks = island.Stored.Blocks;
        return row.mBuildingType == IslandRules.Home
            ? needed.CountBy(building => building).All(need =>
                blocks.Count(element => element == need.Key) >= need.Value && island.Has(need.Key, need.Value))
            : needed.TrueForAll(home => Array.Exists(blocks, element =>
                element >= home && Tables.Find<Rows.BuildingLvUpItem>(element)?.mBuildingType == IslandRules.Home && island.Has(element)));
    }

    private bool PayTime(Holding holding, int seconds)
    {
        var price = Prices.Diamonds(seconds, Cells.Int(Tables.Global(enGlobal.KEY_DIAMOND_BUILDINGTIME)));
        return price == 0 || holding.Take(Holding.Money(enPropId.enPropId_Diamond, price));
    }

    /// <summary>How many more of each building may stand on the island after this one has risen.</summary>
    private IEnumerable<stBlockCapacity> NewPlaces(int building, RoomGameRule rule)
    {
        return Cells.Ints(OfIsland(Tables.Find<Rows.BuildingLvUpItem>(building)?.mNextUnlockBuilding ?? "")).Chunk(2)
            .Where(pair => pair.Length == 2)
            .Select(pair => new stBlockCapacity { iBlockID = pair[0], iMaxCount = pair[1], iGameRule = rule });
    }
}
