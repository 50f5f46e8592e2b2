using Pimm.Shared.Protocol;
using Pimm.Shared.Wire;
using ProtoBuf;

namespace Pimm.LocalServer.Features;

/// <summary>
/// The islands of players. Their own computers run them and save what has become of them; <see cref="Ledger"/> knows how
/// much there can be. The hall opens when the island's map has arrived.
/// </summary>
internal sealed class Islands(Services services)
{
    private const RoomGameRule Home = RoomGameRule.enRoomGameRule_Commander;

    /// <summary>A template of ground that needs no healing.</summary>
    private const int HealthyGround = 101;

    private const int MostBubbles = 1000, MostCreatures = 500, MostFlags = 100;

    /// <summary>No record of an island comes near this, unpacked.</summary>
    private const int LongestRecord = 64 * 1024;

    /// <summary>All of an island goes into one frame, beside ground, clouds and some numbers.</summary>
    private const int LargestIsland = Frame.MaxBodySize - 4000;

    [Answers(GAMECMD.CMD_QUERY_PLAYER_DIY_MAP)]
    public SCMessage? Query(Connection connection, CSMessage request)
    {
        var asked = request.csQueryPlayerDIYMap ?? new();
        var owner = asked.strQueryUUID.Length == 0 ? connection.AccountId : asked.strQueryUUID;
        List<stMapGift> gifts = [];
        var island = owner == connection.AccountId ? Settle(connection, gifts) : null;
        if (services.Find(owner) is not { } account)
        {
            return null;
        }

        var isNeighbour = services.Neighbours.NumberOf(owner) > 0;
        var reply = new CMD_QUERY_PLAYER_DIY_MAP_SC
        {
            iGameRule = asked.iGameRule,
            strQueryUUID = account.Id,
            iUnlockBlockValue = isNeighbour ? account.Segment.iPlayerLevel : Math.Max(account.Segment.iUnlockblockValue, 1),
            iNowTime = (uint)services.Now,
        };
        if (asked.iGameRule == Home)
        {
            island ??= isNeighbour
                ? new GrownIsland(services.Tables, services.Neighbours.NumberOf(owner), account.Segment.iPlayerLevel).Make(services.Now)
                : account.Island ?? Ledger.Begin(services.Tables, services.Now);
            AddIsland(reply, account, island);
            reply.lstGift.AddRange(gifts);
        }
        else
        {
            var ready = Enumerable.Repeat(HealthyGround, FieldRules.TileCount).ToArray();
            var empty = new int[ready.Length];
            AddLayers(reply, FieldRules.Size, ready, DrawnField.Of(account).Tiles, empty, empty);
        }

        return new() { scQueryPlayerDIYMap = reply };
    }

    /// <summary>The player's own island, in order and with all that was given.</summary>
    private Island? Settle(Connection connection, List<stMapGift> gifts)
    {
        Island? island = null;
        var (isLonely, stores) = (false, services.AccountOf(connection).Assets.iMaxGold);
        services.Accounts.Try(connection.AccountId, holding =>
        {
            holding.Island.GiveSites();
            holding.Island.Settle();
            Buildings.EndWhenOver(holding, services);
            isLonely = holding.LeaveLostCreatures();
            island = holding.Island.Deliver(gifts);
            return true;
        });
        if (isLonely || services.AccountOf(connection).Assets.iMaxGold != stores)
        {
            // The home may have risen meanwhile.
            connection.Send(services.NewAssets(connection));
        }

        return island;
    }

    /// <summary>
    /// Saves are never refused for what they hold, only for their form: players lose nothing by a slow line, nor by a row that is missing here.
    /// </summary>
    [Answers(GAMECMD.CMD_SAVE_PLAYER_DIY_MAP)]
    public SCMessage? SaveLayer(Connection connection, CSMessage request)
    {
        var asked = request.csSavePlayerDIYMap ?? new();
        var packed = asked.stPlayerMap?.strMap ?? [];
        var rule = asked.stPlayerMap?.iGameRule ?? Home;
        if (rule != Home)
        {
            var isSaved = asked.iIndex == KnownNumbers.BlockLayer && SaveField(connection.AccountId, packed);
            return new() { scSavePlayerDIYMap = new() { iResult = isSaved ? 0 : 1, iIndex = asked.iIndex, iGameRule = rule } };
        }

        var done = Tiles.Unpack(packed) is { } tiles && services.Accounts.Try(connection.AccountId, holding =>
        {
            switch (asked.iIndex)
            {
                case KnownNumbers.BlockLayer when Array.Exists(tiles, element => IslandRules.IsCreature(element) && !holding.Island.Stored.Blocks.Contains(element)):
                    return false;

                case KnownNumbers.BlockLayer:
                    holding.Island.Save(tiles);
                    break;

                case KnownNumbers.GivenHealthLayer when Array.TrueForAll(tiles, points => points <= Island.MostHealth):
                    holding.Island.Stored.Health = tiles;
                    break;

                default:
                    return false;
            }

            holding.Island.Arrive(asked.gifts);
            return Fits(holding);
        });
        return new() { scSavePlayerDIYMap = new() { iResult = done ? 0 : 1, iIndex = asked.iIndex, iGameRule = rule } };
    }

    /// <summary>What stands on no tile.</summary>
    [Answers(GAMECMD.CMD_SAVE_PLAYER_DIY_MAP_EXTERNINFO)]
    public SCMessage? SaveRecord(Connection connection, CSMessage request)
    {
        var asked = request.csSsavePlayerdiymapExterninfo ?? new();
        var isLonely = false;
        var done = Unpack(asked.byExternBuf) is { } record && services.Accounts.Try(connection.AccountId, holding =>
        {
            var island = holding.Island.Stored;
            switch (asked.eSaveType)
            {
                case enSaveMapExternInfoType.enSaveMapExternInfoType_Bubble when AreBubbles(record.lstBubble):
                    Replace(island.Bubbles, record.lstBubble);
                    break;

                case enSaveMapExternInfoType.enSaveMapExternInfoType_Pimm when AreCreatures(record.lstPimm):
                    Replace(island.Creatures, record.lstPimm);
                    island.CreaturesSaved = services.Now;
                    holding.KeepAwake();
                    isLonely = holding.LeaveLostCreatures();
                    break;

                case enSaveMapExternInfoType.enSaveMapExternInfoType_ElementFlag when record.lstElementFlag.Count <= MostFlags:
                    holding.Island.Find(record.lstElementFlag);
                    break;

                default:
                    return false;
            }

            holding.Island.Arrive(asked.gifts);
            return Fits(holding);
        });
        if (done && isLonely)
        {
            connection.Send(services.NewAssets(connection));
        }

        return new() { scSavePlayerdiymapExterninfo = new() { iResult = done ? 0 : 1, eSaveType = asked.eSaveType } };
    }

    /// <summary>Clouds go as the player rises.</summary>
    [Answers(GAMECMD.CMD_SAVE_UNLOCKBLOCK)]
    public SCMessage? Open(Connection connection, CSMessage request)
    {
        var level = request.csSaveUnlockblock?.iValue ?? 0;
        var done = level > 0 && services.Accounts.Try(connection.AccountId, holding =>
        {
            var segment = holding.Account.Segment;
            var isOpen = level <= segment.iPlayerLevel;
            segment.iUnlockblockValue = isOpen ? Math.Max(segment.iUnlockblockValue, level) : segment.iUnlockblockValue;
            return isOpen;
        });
        return new()
        {
            scSaveUnlockblock = new() { iResult = done ? 0 : 1, iValue = services.AccountOf(connection).Segment.iUnlockblockValue },
        };
    }

    /// <summary>
    /// Gold and wood are tapped where they lie, one pile or many at once. By then they are gone on the player's island, so a full store
    /// is no reason to refuse: what doesn't fit comes back as a pile.
    /// </summary>
    [Answers(GAMECMD.CMD_USEBLOCKID)]
    public SCMessage? Tap(Connection connection, CSMessage request)
    {
        var asked = request.csUseblockid ?? new();
        var reply = new CMD_USEBLOCKID_SC { iBlockID = asked.iBlockID, iBlockX = asked.iBlockX, iBlockY = asked.iBlockY };
        var first = (asked.iBlockID, asked.iBlockX, asked.iBlockY, asked.iBlockIDValue);
        var (_, price) = ContentOf(asked.iBlockID, asked.iBlockIDValue);
        if (services.Accounts.Try(connection.AccountId, holding =>
        {
            var worth = 0;
            foreach (var (id, x, y, value) in asked.lstMore.Take(Tiles.Count)
                .Select(more => (more.iBlockID, more.iBlockX, more.iBlockY, more.iBlockIDValue)).Prepend(first))
            {
                var (element, content) = ContentOf(id, value);
                if (content.Count > 0 && (content.Type, content.Id) == (price.Type, price.Id)
                    && holding.Island.Take(element, 1, Tiles.At(x, y)))
                {
                    worth += content.Count;
                }
            }

            var currency = (enPropId)price.Id;
            var paid = Math.Min(worth, holding.RoomFor(currency));
            if (paid > 0)
            {
                holding.Give(price with { Count = paid });
                reply.strAward = FormattableString.Invariant($"{price.Type}#{price.Id}#{paid}");
            }

            reply.iBlockIDOverflowValue = Math.Min(worth - paid, KnownNumbers.FirstPile - 1);
            if (reply.iBlockIDOverflowValue > 0)
            {
                holding.Island.Give((currency == enPropId.enPropId_Gold ? KnownNumbers.GoldPile : KnownNumbers.WoodPile) + reply.iBlockIDOverflowValue, 1);
            }

            return worth > 0;
        }))
        {
            reply.updateAssets = services.AssetsOf(connection);
        }
        else
        {
            (reply.strAward, reply.iBlockIDOverflowValue) = ("", 0);
        }

        return new() { scUseblockid = reply };
    }

    /// <summary>The element that a client means, and what a tap brings; nothing for most.</summary>
    private (int Element, Award Content) ContentOf(int id, int value)
    {
        var amount = Math.Clamp(value, 0, KnownNumbers.FirstPile - 1);
        var element = IslandRules.KindOf(id) + (id >= KnownNumbers.FirstPile ? amount : 0);
        var content = Cells.Triples(services.Tables.Find<Rows.ElementItem>(IslandRules.KindOf(element))?.mClickEffect ?? "").FirstOrDefault();
        return (element, content.Count > 0 ? content : content with { Count = content.Id > 0 ? amount : 0 });
    }

    /// <summary>Keeps the battle field that a player has drawn. What can't be fought on is refused, and the last one stays.</summary>
    private bool SaveField(string player, byte[] packed) =>
        Tiles.Unpack(packed, FieldRules.Size, FieldRules.Size) is { } tiles && services.Accounts.Try(player, holding =>
        {
            var isAllowed = DrawnField.IsAllowed(tiles, holding, services.Tables);
            holding.Account.BattleMap = tiles;
            return isAllowed;
        });

    private static void Replace<T>(List<T> list, List<T> by)
    {
        list.Clear();
        list.AddRange(by);
    }

    private static bool IsPlace(float x, float z) => float.IsFinite(x) && float.IsFinite(z) && MathF.Abs(x) < 100 && MathF.Abs(z) < 100;

    private static bool AreUids(IEnumerable<int> uids, int count) => !uids.Contains(0) && uids.Distinct().Count() == count;

    private static stExternInfo? Unpack(byte[] packed)
    {
        try
        {
            return Serializer.Deserialize<stExternInfo>(ZipHelper.Decompress(packed, LongestRecord).AsSpan());
        }
        catch (Exception)
        {
            // The serializer throws whatever the bytes lead it to.
            return null;
        }
    }

    private static byte[] Pack(stExternInfo record) => ZipHelper.Compress(Accounts.Serialize(record));

    private static stExternInfo Record(Account account, Island island)
    {
        var record = new stExternInfo();
        record.lstBubble.AddRange(island.Bubbles);
        record.lstElementFlag.AddRange(island.Found);
        foreach (var creature in Serializer.DeepClone(island.Creatures))
        {
            // Whom it accompanies, only the hero knows.
            var hero = account.Assets.szTankList.FindIndex(hero => hero.lstSpriteProp.Exists(friend => friend.iSpriteUUID == creature.iUID));
            creature.iEquippedHeroID = hero < 0 ? 0 : EntryId.Of(hero, account.Assets.szTankList[hero].iTankID);
            record.lstPimm.Add(creature);
        }

        return record;
    }

    private static void AddLayers(CMD_QUERY_PLAYER_DIY_MAP_SC reply, int width, params int[][] layers)
    {
        reply.lstPlayerMap.AddRange(layers.Select(tiles => new stPlayerDIYMap
        {
            strMap = Tiles.Pack(tiles, width),
            iGameRule = reply.iGameRule,
        }));
    }

    private static bool Fits(Holding holding)
    {
        var island = holding.Island.Stored;
        return Tiles.Pack(island.Blocks).Length + Tiles.Pack(island.Health).Length + Pack(Record(holding.Account, island)).Length <= LargestIsland;
    }

    private void AddIsland(CMD_QUERY_PLAYER_DIY_MAP_SC reply, Account owner, Island island)
    {
        reply.ilastExterninfotypePIMMSavetime = (uint)island.CreaturesSaved;
        reply.upgradingItem = Buildings.Running(island, services);
        reply.byCompressedExternInfo = Pack(Record(owner, island));
        AddLayers(
            reply,
            Tiles.Width,
            Tiles.OfTable(services.Tables, row => row.mGround),
            island.Blocks,
            Tiles.OfTable(services.Tables, row => row.mClouds),
            island.Health);
    }

    private static bool AreBubbles(List<stBubble> bubbles)
    {
        return bubbles.Count <= MostBubbles && AreUids(bubbles.Select(bubble => bubble.iUID), bubbles.Count)
            && bubbles.TrueForAll(bubble => bubble.iBlockID > 0 && IsPlace(bubble.fPosX, bubble.fPosZ));
    }

    private static bool AreCreatures(List<stPimm> creatures)
    {
        return creatures.Count <= MostCreatures && AreUids(creatures.Select(creature => creature.iUID), creatures.Count)
            && creatures.TrueForAll(creature => IslandRules.IsCreature(creature.iBlockID)
                && IsPlace(creature.fPosX, creature.fPosZ) && float.IsFinite(creature.fSleepingLeftTime));
    }
}
