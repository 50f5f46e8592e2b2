using Pimm.Core.Events;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Base;

/// <summary>What drifts about the base besides blocks and creatures: bubbles from the bag, drops of water, hearts.</summary>
public sealed partial class TileMapEditorManager
{
    /// <summary>Seconds between two waves of water.</summary>
    private const float ShortestDrought = 30, LongestDrought = 180;

    /// <summary>Players above this level know how to make room.</summary>
    private const int LastLevelOfTips = 10;

    private float _untilWater = Chance.Range(ShortestDrought, LongestDrought);
    private int _waves;
    private bool _toldOfRoom;

    /// <summary>Called when a new player has no free tile left, until one answers that the player has been told.</summary>
    public Listeners<Func<bool>> RoomGone { get; } = new();

    public SceneObject? m_WaterDropBornPoint { get; set; }

    public SceneObject? m_WaterDropEndPoint { get; set; }

    /// <summary>Lets health out over a tile, in up to four bubbles, and loses none of it.</summary>
    public void CreateTreatBubbles(int x, int y, int healthPoint)
    {
        var place = m_tileMapEdit.getTilePos(x, y);
        for (var left = healthPoint < 4 ? 1 : 4; left > 0; left--)
        {
            CreateTreatBubble(place, healthPoint / left);
            healthPoint -= healthPoint / left;
        }
    }

    public bool FindTreatTarget(int tx, int ty, List<(int X, int Y)> tiles) => m_tileHealth.FindNeedTreatBlock(tx, ty, tiles);

    /// <returns>The points that weren't needed.</returns>
    public int TreatBlock(int x, int y, int healthPoint) => m_tileHealth.TreatBlock(x, y, healthPoint);

    void ITileMapEditor.ShowHealthBar(SceneObject mark, float seconds) => BlockProgress.Over(mark, "blockProsess")?.ShowFor(seconds);

    public bool IsPointInMapArea(Vector3 position)
    {
        m_tileMapEdit.getTileByPos(position, out var x, out var y);
        return m_tileMapEdit.Contains(x, y);
    }

    public ActorAI CreateLoveHeartBubble(Vector3 position, int reduceSleepTime)
    {
        var heart = AddActor("love_heart", m_TreatBubbleRoot, ActorType.eLoveHeart, 0, 0, position);
        heart.m_ReduceSleepTime = reduceSleepTime;
        return heart;
    }

    /// <summary>What the island has taken out of the bag by itself.</summary>
    private static readonly Static<HashSet<int>> Unpacked = new(() => []);

    /// <summary>Things of the bag that are elements become bubbles, one kind at a time, as long as there aren't too many.</summary>
    private void CheckBubbleInBag()
    {
        if (UIRootCacheManager.GetInstance().Peek() is not null)
        {
            // The map has come below a screen. Orders at the smith or the forge name things by their places in the bag, which would change.
            After(1, CheckBubbleInBag);
            return;
        }

        if (RoomForBubbles > 0 && Own.Bag is { } bag && bag.GetItemInfoList().Find(static item => ElementIn(item.mID) > 0) is { } found)
        {
            // Over a full island hundreds may have gathered.
            Unpacked.Value.Add(found.mID);
            bag.SendBagItemInfo(found.mID, Math.Min(found.mOwnCount, RoomForBubbles), enITEMBAGType.enITEMBAGType_Use);
        }
    }

    private void OnBagSystemRecvPackage(CMD_ITEMBAG_SC reply)
    {
        if (reply is not { iResult: 0, iAction: enITEMBAGType.enITEMBAGType_Use } || !TakesGifts())
        {
            return;
        }

        foreach (var item in reply.lstUsedItems.Where(static item => ElementIn(item.iItemID) > 0))
        {
            for (var i = 0; i < item.iCount; i++)
            {
                CreateElementBubble(ElementIn(item.iItemID));
            }

            NoteGift(ElementIn(item.iItemID), item.iCount);

            if (Unpacked.Value.Remove(item.iItemID))
            {
                // Nobody has opened it: it was in the bag when the island came.
                continue;
            }

            // Whoever opens it in the bag doesn't see the island.
            Feedback.GoodNews(LocManager.GetInstance().Format(
                enLanguage.KEY_STR_2379, ElementFactory.NameOf(ElementFactory.GetInstance().ElementItem(ElementIn(item.iItemID)))));
        }
    }

    private static int ElementIn(int item) =>
        ItemFactory.GetInstance().GetItem(item) is { mItemType: (int)enItemType.enItemType_Element } row && Cells.Ints(row.mUseEffect) is [2, var element]
            ? element
            : 0;

    /// <summary>Waves of water come now and then, and less and less often.</summary>
    private void UpdateGenerateWaterDrop()
    {
        _untilWater -= Clock.FrameTime;
        if (_untilWater > 0)
        {
            return;
        }

        GenerateWaterDrop();
        _waves++;
        _untilWater = Enumerable.Range(0, _waves + 1).Sum(static _ => Chance.Range(ShortestDrought, LongestDrought));
    }

    private void GenerateWaterDrop()
    {
        var after = Chance.Range(1f, 10f);
        for (var drops = Chance.Range(5, 7); drops > 0; drops--)
        {
            After(after, CreateWaterDrop);
            after += Chance.Range(1f, 10f);
        }
    }

    /// <summary>Where all ground is well, drops would only lie about.</summary>
    private void CreateWaterDrop()
    {
        if (IsGuest || !FindTreatTarget(0, 0, []) || !m_WaterDropBornPoint.Exists() || !m_WaterDropEndPoint.Exists())
        {
            return;
        }

        var offset = SomeWay(2);
        var drop = AddActor("shuidi", m_BubbleRoot, ActorType.eWaterDrop, KnownNumbers.WaterDrop, 0, m_WaterDropBornPoint.Position - Object.Position + offset);
        drop.m_moveTargetPos = m_WaterDropEndPoint.Position - Object.Position + offset;
    }

    /// <summary>Whoever is new and has no tile left hears once how to make room.</summary>
    private void CheckShowNoEmeptyBlockTips()
    {
        if (_toldOfRoom || GetPlayerLV() > LastLevelOfTips)
        {
            Cancel(CheckShowNoEmeptyBlockTips);
        }
        else if (UIRootCacheManager.GetInstance().isHome() && IsOpen && !m_tileMapEdit.HasEmptyBlockPredistribution())
        {
            foreach (var tell in RoomGone)
            {
                _toldOfRoom |= tell();
            }
        }
    }
}
