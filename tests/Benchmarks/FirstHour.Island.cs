using System.Globalization;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Game.Screens.Heroes;
using Pimm.Game.Screens.Island;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Rules;
using Pimm.Shared.Tables;

namespace Pimm.Benchmarks;

/// <content>
/// The island: the player merges, taps, builds and sends heroes out whenever there is something to do,
/// and the creatures live their own lives.
/// </content>
internal sealed partial class FirstHour
{
    private const float SecondsForTap = 1, SecondsForMerge = 3, SecondsForBuilding = 6;

    /// <summary>Piles are left to merge until wood is needed, or the island gets full.</summary>
    private const int FewTiles = 20, ManyTiles = 200;

    /// <summary>What grows is on a page of its own among the things to build.</summary>
    private const int Plants = 3, Egg = 561, Temple = 1701, Gems = 5;

    private const int ExpeditionLevel = 15, TokenExpedition = 1006, DiamondExpedition = 1007;

    /// <summary>How long a player watches the creatures bring what is missing for the next building, before the next fight.</summary>
    private const float Patience = 45;

    /// <summary>Then it is time for a fight, whatever else there is to do.</summary>
    private const float LongestVisit = 120;

    private readonly Dictionary<string, int> _doing = [];
    private readonly HashSet<string> _known = [];
    private readonly List<double> _news = [];
    private readonly List<string> _today = [];
    private readonly List<string> _faults = [];
    private readonly Queue<int> _found = [];

    /// <summary>The bubbles that were tapped in this visit. One that finds no room beside it stays.</summary>
    private readonly HashSet<int> _tapped = [];

    private List<Shared.Protocol.AchievementItem> _expeditions = [];
    private (double Length, string What) _longestWait;
    private double _lastBuilt, _patienceEnd;

    /// <summary>Nobody looks at the expeditions twice in a visit when there is nothing to do.</summary>
    private bool _hasTravelled;

    private static TileMapEditorManager Island => TileMapEditorManager.GetInstance();

    private static TileMapEdit Map => Island.m_tileMapEdit;

    private static bool IsHome => TileMapEditorManager.GetInstanceWithoutCreate() is { IsOpen: true, IsGuest: false, BaseHandler: not null };

    private static IEnumerable<OrientedBlock> Blocks => Island.AllBlocks.Values.Where(static block => !block.IsMerging && Map.IsBlockMoveable(block.Object));

    private static int FreeTiles =>
        Enumerable.Range(0, Map.m_mapWith * Map.m_mapHeight).Count(static tile => Map.IsUsable(tile % Map.m_mapWith, tile / Map.m_mapWith))
            - Blocks.Sum(static block => block.m_blockSizeX * block.m_blockSizeY);

    private static bool HasIllGround => Island.FindTreatTarget(Map.m_mapWith / 2, Map.m_mapHeight / 2, []);

    /// <summary>How many creatures can work at once.</summary>
    private static int Work => Island.m_CollectableBlocks.Keys.Sum(TileMapEdit.GetMaxActionPimmLimit);

    /// <summary>Eggs count as what will hatch from them.</summary>
    private static int Creatures => Island.m_freeLayer.m_Pimms.Count + (Blocks.Count(static block => block.m_blockID == Egg) / 3);

    private static string NameOf(int element) => ElementFactory.NameOf(ElementFactory.GetInstance().ElementItem(element));

    private void Arrive()
    {
        ComeHome();
        _game.FrameEnd += WatchCreatures;
        PBNetworkWrapper.mRecvEvent += message =>
        {
            if (message.scPlayerInfoAchievement is { iAchievementItemType: enAchievementItemType.enAchievementItemType_Conquer } reply)
            {
                _expeditions = [.. reply.szAchievementList];
            }
        };
        GlobalEventManager.GetInstance().SubscribeEvent(GlobalEventDef.EVENT_MAP_FOUND_NEW_BLOCK, (_, args) =>
        {
            if (args is int element)
            {
                News($"found {NameOf(element)} {element}");
                _found.Enqueue(element);
            }
        });
    }

    /// <summary>The island comes from the server, in real time.</summary>
    private void ComeHome()
    {
        for (var end = Clock.RealNow + 600; !IsHome; Ask(0.1f, static () => { }))
        {
            if (Clock.RealNow > end)
            {
                throw new TimeoutException("The island doesn't come");
            }
        }
    }

    /// <summary>Does on the island all that there is to do.</summary>
    private void Tend()
    {
        ComeHome();
        (_patienceEnd, _hasTravelled) = (Clock.RealNow + Patience, false);
        _tapped.Clear();
        LookAround();
        var end = Clock.RealNow + LongestVisit;
        while (Clock.RealNow < end && (TakeReward() || Build() || TapPile() || Travel() || Restore() || TakeBubble() || TapProduct() || Merge() || Gather()))
        {
            LookAround();
        }

        CheckWays();
    }

    private void LookAround()
    {
        // New land waits until the player has closed what lies over the island.
        if (UIRootCacheManager.GetInstance().Peek() is not null)
        {
            UIRootCacheManager.GetInstance().Initlize();
        }

        DraskRoleUnLockSgl.Hidden();
        var profile = Me.GetPlayInfoData()!;
        Seen($"land of level {Island.GetBlockUnlockLV()}");
        Seen($"area {PVEFactory.GetInstance().PvELevelItem(profile.mPVENodeID)?.mAreaId}");
        foreach (var row in GameRes.Tables.Rows<FunctionOpenItem>().Values.Where(static row => Cells.Ints(row.mOpenCondition) is [3, _]))
        {
            if (Cells.Ints(row.mOpenCondition)[1] <= profile.mPlayerLevel)
            {
                Seen($"opened {Game.Languages.LocManager.GetInstance().GetText(row.mFunctionNameLoc)}");
            }
        }

        foreach (var building in BuildingLvUpFactory.GetInstance().BuildingBuildItemAll()
            .Where(static row => row.mBuildingType != Plants && DraskEditMapItemNewScript.IsUnlocked(row)))
        {
            Seen($"can build {NameOf(building.mBuildingId)}");
        }

        foreach (var hero in Heroes.GetOwnedHeroes())
        {
            Seen($"hero {hero.mName}");
        }

        foreach (var creature in Island.m_freeLayer.m_Pimms.Values)
        {
            Seen($"creature {NameOf(creature.m_BlockId)} {creature.m_BlockId % 10 + 1}");
        }
    }

    private void Seen(string what)
    {
        if (_known.Add(what))
        {
            News(what);
        }
    }

    private void News(string what)
    {
        _news.Add(Minutes);
        _today.Add(what);
        PlayedGame.Tell(what);
    }

    /// <summary>Whatever is found for the first time brings something.</summary>
    private bool TakeReward()
    {
        if (!_found.TryDequeue(out var element))
        {
            return false;
        }

        if (ElementFactory.GetInstance().ElementItem(element) is { mClickShopId: > 0 } row)
        {
            Ask(SecondsForStep, () => Me.GetSubSystem<ShopSystem>()!.SendBuyShopItemRequest(row.mClickShopId, 0, 0, "", null, element));
        }

        return true;
    }

    private bool TakeBubble()
    {
        var drop = HasIllGround ? Island.m_BubbleRoot.GetAllBelow<ActorAI>().Find(static actor => actor.Type == ActorType.eWaterDrop && !actor.Clicked) : null;
        if ((drop ?? Island.m_freeLayer.m_Bubbles.Values.FirstOrDefault(bubble => !_tapped.Contains(bubble.UID))) is not { } bubble
            || !bubble.CheckMapSpace())
        {
            return false;
        }

        _tapped.Add(bubble.UID);
        Ask(SecondsForTap, () => bubble.Clicked = true);
        if (bubble.Exists() && bubble.Type == ActorType.eBubble)
        {
            PlayedGame.Tell($"{NameOf(bubble.m_BlockId)} {bubble.m_BlockId} stays in its bubble at {bubble.Object.LocalPosition}");
        }

        return true;
    }

    private bool TapProduct()
    {
        var hasIllGround = HasIllGround;
        var ready = Blocks.FirstOrDefault(block => block.Object.Get<TimerOutputClickable>() is { Stored: > 0 }
            ? hasIllGround || !ElementFactory.GetInstance().ElementItem(block.m_blockID)!.mMountId.StartsWith("1#", StringComparison.Ordinal)
            : hasIllGround && block.Object.Get<TreatBlockAfterClick>() is not null);
        return ready is not null && Map.HasEmptyBlockPredistribution() && Tap(ready);
    }

    /// <summary>Gold is always welcome. Wood is left to merge until there is enough for the next building.</summary>
    private bool TapPile()
    {
        var piles = Blocks.Where(static block => block.Object.Get<AddPropertyOnClick>() is not null).ToLookup(static block => WorthOf(block).Currency);
        var (gold, wood) = (piles[enPropId.enPropId_Gold], piles[enPropId.enPropId_CostIron]);
        var missing = (Next()?.Wood ?? 0) - TileMapEditorManager.GetWood();
        if (TileMapEditorManager.GetGold() < TileMapEditorManager.GetGoldMax() && gold.MaxBy(static block => WorthOf(block).Amount) is { } coins)
        {
            return CollectAll(coins);
        }

        return TileMapEditorManager.GetWood() < TileMapEditorManager.GetWoodMax()
            && (FreeTiles < FewTiles || (missing > 0 && wood.Sum(static block => WorthOf(block).Amount) >= missing))
            && wood.MaxBy(static block => WorthOf(block).Amount) is { } pile && CollectAll(pile);
    }

    /// <summary>Chooses a pile and has all like it collected.</summary>
    private bool CollectAll(OrientedBlock pile)
    {
        Ask(2 * SecondsForTap, () =>
        {
            Island.CurBlock = pile.Object;
            Island.CollectAll();
        });
        return true;
    }

    private static (enPropId Currency, int Amount) WorthOf(OrientedBlock pile) =>
        Cells.Ints(ElementFactory.GetInstance().ElementItem(pile.m_blockID)!.mClickEffect) is [_, var currency, var amount]
            ? ((enPropId)currency, amount > 0 ? amount : pile.m_freeNum)
            : default;

    private bool Tap(OrientedBlock block)
    {
        Ask(SecondsForTap, () => GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_CLICK_BLOCK, block.Object));
        return true;
    }

    /// <summary>
    /// Drags all of a kind together, first what becomes a hero: five make two, three make one.
    /// Trees stay apart while creatures lack work, until their wood lies everywhere.
    /// </summary>
    private bool Merge()
    {
        var elements = ElementFactory.GetInstance();
        var isWorkShort = Creatures >= Work && FreeTiles > ManyTiles;
        var kind = Blocks.Where(block => elements.IsCanCombine(block.m_blockID) && !(isWorkShort && elements.IsCollectable(block.m_blockID))
                && Island.HasRoomFor(block.m_blockID, tell: false))
            .GroupBy(static block => block.m_blockID).Where(static kind => kind.Count() >= 3)
            .MinBy(kind => elements.GetShopItemId(kind.Key) > 0 ? 0 : kind.Key);
        if (kind is null)
        {
            return false;
        }

        foreach (var first in kind)
        {
            var others = kind.Where(block => block != first).Take(kind.Count() >= 5 ? 4 : 2).ToList();
            foreach (var block in others.TakeWhile(block => block.IsMerging || DragBeside(block, first)))
            {
                _game.Pass(SecondsForMerge / others.Count);
            }

            if (!first.Exists() || first.IsMerging)
            {
                return true;
            }
        }

        _faults.Add($"{Minutes:0} min: {kind.Key} can't be brought to others of its kind");
        return false;
    }

    private static bool DragBeside(OrientedBlock block, OrientedBlock first)
    {
        TileMap.TryGetTile(first.Object, out var x, out var y);
        var (width, height) = (first.m_blockSizeX, first.m_blockSizeY);
        foreach (var (tx, ty) in new[] { (x - width, y), (x + width, y), (x, y - height), (x, y + height) })
        {
            if (Map.GetBlock(tx, ty) is { } there && there.Get<OrientedBlock>()?.BlockId == first.BlockId)
            {
                if (there == block.Object)
                {
                    return true;
                }

                continue;
            }

            Map.PickUp(block.Object);
            block.Object.LocalPosition = Map.getTilePos(tx, ty);
            if (Map.CheckPassiveMovedBlock(tx, ty, width, height, block.Object) && Map.DragEndCheck(block.Object, tx, ty, mustMerge: false))
            {
                return true;
            }

            Map.SetBlockPosByName(block.Object);
        }

        return false;
    }

    /// <summary>Of what grows, the player buys eggs only, and those for creatures who will find work and a bed. Soul gems are bought for themselves.</summary>
    private static bool IsWanted(BuildingBuildItem row) =>
        row.mBuildingId == Egg ? Creatures < Work && Creatures < 2 * Island.m_SleepBlocks.Count : row.mBuildingType != Plants;

    /// <param name="areLast">Those of which one was bought today, which cost more, and those for energy: they are for what nothing else takes.</param>
    private IEnumerable<Step> SoulGems(bool areLast) =>
        from gem in _shopping.Gems
        let price = PlayedGame.PriceOf(gem.Key, gem.Value)
        let isForEnergy = price.Item == Currencies.Energy
        where areLast == (gem.Value > 0 || isForEnergy)
        select new Step(
            ShopFactory.GetInstance().GetShopItem(gem.Key)!.mItemID, IsNew: true,
            isForEnergy ? 0 : price.Need, isForEnergy ? price.Need : 0, () => _shopping.BuyGem(gem.Key));

    /// <summary>What can be bought or improved now, if it can be paid.</summary>
    /// <param name="isForLater">Also what has to wait until the building that is improved now is done.</param>
    private IEnumerable<Step> Steps(bool isForLater = false)
    {
        foreach (var gem in SoulGems(areLast: false))
        {
            yield return gem;
        }

        var rows = BuildingLvUpFactory.GetInstance();
        foreach (var building in rows.BuildingBuildItemAll().Where(static row =>
            IsWanted(row) && DraskEditMapItemNewScript.IsUnlocked(row) && !DraskEditMapItemNewScript.IsSoldOut(row)))
        {
            yield return Of(building.mBuildNeed, building.mBuildingId, isNew: true, () => Me.GetSubSystem<ShopSystem>()!.SendBuyShopItemRequest(
                building.mShopId, 0, 0, "", purchase => GlobalEventManager.GetInstance().SetEvent(
                    GlobalEventDef.EVENT_BUILD_BLOCK, purchase is null ? null : building.mBuildingId)));
        }

        if (Island.RunningUpgrade is not null && !isForLater)
        {
            yield break;
        }

        foreach (var id in Blocks.Select(static block => block.m_blockID).Distinct())
        {
            if (rows.BuildingLvUpItem(id) is { mNextBuildingId: > 0 } row && rows.LevelNeedList(id).Count == 0)
            {
                yield return Of(BuildingLvUpFactory.OfMapMode(row.mBuildingLvUpNeed), row.mNextBuildingId, isNew: false, () =>
                    GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_SEND_UPGRADE_BEGIN, id));
            }
        }

        Step Of(string price, int building, bool isNew, Action start)
        {
            var (_, _, wood, energy) = rows.GetAddSource(price);
            return new(building, isNew, wood, energy, start);
        }
    }

    /// <summary>The home and what it asks for come first, then heroes and what earns most. Nobody wants more beds than creatures.</summary>
    private Step? Next()
    {
        var needs = BuildingLvUpFactory.GetInstance().LevelNeedList(Island.BaseHandler!.BaseParam.base_id)
            .Where(static need => !need.isEnough).Select(static need => need.blockId).ToHashSet();
        var isDone = !Steps(isForLater: true).Any();
        return Steps().Concat(isDone ? SoulGems(areLast: true) : [])
            .Where(static step => step.Energy <= Me.GetSource()).MinBy(step => step.Wood * (step.Building / 100) switch
            {
                10 => 0.3,
                Gems => 0.7,
                _ when needs.Contains(step.Building) => 0.3,
                13 when step.IsNew && Island.m_SleepBlocks.Count > 1 + (Creatures / 2) => 20,
                13 => 2,
                15 or 16 => 0.6,
                _ => 1.0,
            });
    }

    private bool Build()
    {
        var next = Next();
        if (next is null || next.Wood > TileMapEditorManager.GetWood() || (next.IsNew && !Island.HasSpaceToCreateBlock(next.Building)))
        {
            return false;
        }

        var before = Left();
        Ask(SecondsForBuilding, next.Start);
        _game.WaitFor(() => Left() != before);
        if (Left() == before)
        {
            _faults.Add($"{next.Building} was refused for {next.Wood} wood and {next.Energy} energy");
            return false;
        }

        PlayedGame.Tell($"{(next.IsNew ? "builds" : "improves to")} {NameOf(next.Building)} {next.Building} for {next.Wood} wood, {next.Energy} energy");
        EndWait();
        return true;

        static (int, int) Left() => (TileMapEditorManager.GetWood(), Me.GetSource());
    }

    private void EndWait()
    {
        if (Minutes - _lastBuilt > _longestWait.Length)
        {
            _longestWait = (Minutes - _lastBuilt, $"until {Minutes:0} min");
        }

        _lastBuilt = Minutes;
    }

    /// <summary>While wood is missing, the player sends to work whoever has nothing to do.</summary>
    private bool Gather()
    {
        if (Clock.RealNow > _patienceEnd || Next() is not { } next || next.Wood <= TileMapEditorManager.GetWood())
        {
            return false;
        }

        var work = Island.m_freeLayer.FindIdlePimm() is { m_ActionTarget: null }
            ? Island.m_CollectableBlocks.Keys.FirstOrDefault(static block => Map.IsBlockMoveable(block)
                && !Island.m_freeLayer.m_Pimms.Values.Any(creature => creature.m_ActionTarget == block || creature.m_ManualActionTarget == block))
            : null;
        Ask(2 * SecondsForTap, () =>
        {
            if (work.Exists() && TileMap.TryGetTile(work, out var x, out var y))
            {
                GlobalEventManager.GetInstance().SetEvent(
                    GlobalEventDef.EVENT_MAP_DOUBLE_CLICK_BLOCK, new EventArgs_DoubleClickBlock(work, TileMapEdit.GetBlockId(work), x, y));
            }
        });
        return true;
    }

    /// <summary>Spends the first diamonds on the overgrown temple, which gives eggs from then on.</summary>
    private bool Restore()
    {
        if (Map.FindBlockInMap(Temple) is not { } temple || Me.GetPlayInfoData()!.mDiamond < 2 * ElementFactory.GetInstance().GetBoxCost(Temple))
        {
            return false;
        }

        Island.CurBlock = temple;
        Island.SetUpgradeBuild(temple);
        Ask(SecondsForTap, World.First<UpgradeBuild>()!.OnUpgrade);
        _game.WaitFor(static () => World.First<PimmUpgradeBuildScript>().Exists());
        Ask(SecondsForStep, World.First<PimmUpgradeBuildScript>()!.OnUpgrade);
        _game.WaitFor(static () => !Map.FindBlockInMap(Temple).Exists());
        News("restores the temple");
        return true;
    }

    /// <summary>Takes what heroes have brought from an expedition, and sends the next five.</summary>
    private bool Travel()
    {
        if (_hasTravelled || Me.GetPlayInfoData()!.mPlayerLevel < ExpeditionLevel)
        {
            return false;
        }

        var players = Me.GetSubSystem<PlayerSystem>()!;
        Ask(SecondsForStep, () => players.SendQueryAchievementRequest(Me.GetPlayInfoData()!.mUUID, enAchievementItemType.enAchievementItemType_Conquer));
        foreach (var place in _expeditions.Where(static place => place is { bNoActive: false, bGetReward: false } && place.iCurProgress >= place.iMaxProgress))
        {
            Ask(SecondsForStep, () => players.SendAchievementRewardRequest(place.iAchievementID, isToken: false));
            foreach (var goods in Cells.Ints(place.strReward).Select(static row => ShopFactory.GetInstance().GetShopItem(row)!))
            {
                Enumerable.Range(0, goods.mCount).ToList().ForEach(_ => ElementFactory.SendElementToMap(goods.mItemID));
            }

            PlayedGame.Tell($"the heroes are back from expedition {place.iAchievementID}");
            return true;
        }

        var away = _expeditions.Where(static place => place.iCurProgress < place.iMaxProgress).SelectMany(static place => place.lstTankUUID).ToHashSet();
        var team = Heroes.GetOwnedHeroes().Where(hero => !away.Contains(hero.mTankUUID)).OrderByDescending(PlayedGame.ValueOf)
            .DistinctBy(static hero => hero.mTankID).Take(ExpeditionRules.Team).ToList();
        var (worth, needs) = (team.Sum(PlayedGame.ValueOf), ExpeditionScript.GetFgihtValues());
        _expeditions.Sort(new CompareRandomAchievement());
        if (_expeditions.Where((place, index) => place.bNoActive
                && place.iAchievementType < (PlayedGame.Profile.mTokenChestEnable ? DiamondExpedition : TokenExpedition)
                && ExpeditionRules.RefusalFor(team.Count, worth, ExpeditionRules.Need(needs, index)) == 0)
            .MinBy(static place => place.iMaxProgress) is not { } next)
        {
            _hasTravelled = true;
            return false;
        }

        var request = new CMD_ACTIVE_ARCHIVE_CS { iArchiveID = next.iAchievementID, iArchiveType = (int)enAchievementItemType.enAchievementItemType_Conquer };
        request.lstTankUUID.AddRange(team.Select(static hero => hero.mTankUUID));
        Ask(SecondsForBuilding, () => players.SendActiveArchiveRequest(request));
        PlayedGame.Tell($"sends heroes on expedition {next.iAchievementID}, which takes {next.iMaxProgress / 3600} hours");
        return true;
    }

    /// <summary>Whatever has happened, there has to be a way on.</summary>
    private void CheckWays()
    {
        if (!Map.HasEmptyBlockPredistribution())
        {
            _faults.Add($"{Minutes:0} min: the island is full");
        }

        if (Island.m_CollectableBlocks.Count == 0 && !Blocks.Any(static block => block.Object.Get<AddPropertyOnClick>() is not null))
        {
            _faults.Add($"{Minutes:0} min: there is no wood to earn");
        }
    }

    private void WatchCreatures()
    {
        if (IsHome && Clock.Frame % Clock.FramesPerSecond == 0)
        {
            foreach (var creature in Island.m_freeLayer.m_Pimms.Values)
            {
                var what = DoingOf(creature);
                _doing[what] = _doing.GetValueOrDefault(what) + 1;
            }
        }
    }

    private static string DoingOf(ActorAI creature) =>
        creature.IsSleeping() ? "asleep"
        : Island.m_freeLayer.IsPimmInBuilding(creature) ? "building"
        : creature.IsCollecting() ? "collecting"
        : creature.HasCollectedItem() ? "carrying"
        : creature.m_ActionTarget.Exists() ? "on its way to work"
        : creature.GetCurEnergy() < 1 ? "tired"
        : !Island.m_CollectableBlocks.Keys.Any(HasWork) ? "without work"
        : "idle";

    private static bool HasWork(SceneObject block) => Map.IsBlockMoveable(block)
        && Island.m_freeLayer.m_Pimms.Values.Count(creature => creature.m_ActionTarget == block) < TileMapEdit.GetMaxActionPimmLimit(block);

    private void ReportIsland()
    {
        var all = Math.Max(_doing.Values.Sum(), 1);
        var (wood, mostWood, mostGold) = (TileMapEditorManager.GetWood(), TileMapEditorManager.GetWoodMax(), TileMapEditorManager.GetGoldMax());
        var (creatures, kinds) = (Island.m_freeLayer.m_Pimms.Count, Blocks.CountBy(static block => block.m_blockID).OrderBy(static kind => kind.Key));
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"""
              {wood} of {mostWood} wood, {Me.GetSource()} energy, gold for up to {mostGold}, {FreeTiles} free tiles, {creatures} creatures
              island: {string.Join(", ", kinds.Select(static kind => $"{kind.Value} x {kind.Key}"))}
              next: {string.Join(", ", Steps().OrderBy(static step => step.Wood).Select(static step => $"{step.Building} for {step.Wood}/{step.Energy}"))}
              creatures: {string.Join(", ", _doing.OrderByDescending(static entry => entry.Value).Select(entry => $"{entry.Key} {100 * entry.Value / all} %"))}
            """));
        _doing.Clear();
    }

    private void TellPauses()
    {
        EndWait();
        var (last, next) = _news.Zip(_news.Skip(1)).MaxBy(static pair => pair.Second - pair.First);
        Console.WriteLine(string.Create(
            CultureInfo.InvariantCulture,
            $"Nothing new for at most {next - last:0.0} minutes, until {next:0} min. "
            + $"Nothing built for at most {_longestWait.Length:0.0} minutes, {_longestWait.What}."));
    }

    private void Judge()
    {
        Console.WriteLine(_faults.Count == 0 ? "The player was never stuck." : string.Join('\n', _faults));
        Environment.ExitCode = _faults.Count == 0 ? 0 : 1;
    }

    private sealed record Step(int Building, bool IsNew, int Wood, int Energy, Action Start);
}
