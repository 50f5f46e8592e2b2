using System.Diagnostics.CodeAnalysis;
using Pimm.Core.Events;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Maps;

/// <summary>
/// Three or more blocks that lie together fly to one tile and become something better. On the way they belong to no cell, so
/// saves wait for <see cref="IsSettled"/>.
/// </summary>
public partial class TileMapEdit
{
    /// <summary>Given when something merges on the tile where the last merge was.</summary>
    private const int c_ComboAwardID = KnownNumbers.MergeBonus;

    /// <summary>The daily task of merging. What merges on by itself doesn't count.</summary>
    private const int MergeTask = (int)DayTaskType.en_DayTaskType_Compose_Element;

    /// <summary>What is as good as this comes down in a beam of light.</summary>
    private const int LevelWithBeam = 5;

    private static readonly (int, int) Nowhere = (-1, -1);

    private readonly List<Merge> _merges = [];

    /// <summary>Where the last merge by hand was.</summary>
    private (int X, int Y) _lastMerge = Nowhere;

    /// <summary>Do all blocks stand in their cells? Not so while some are merging.</summary>
    public bool IsSettled => _merges.Count == 0;

    /// <summary>Brings all merges to their end at once, for whoever can't wait.</summary>
    public void Settle()
    {
        // What they make may merge again.
        while (_merges.Count > 0)
        {
            End(_merges[0]);
        }
    }

    /// <summary>Merges a block that is put down on a tile with those around it. False when it only stands there.</summary>
    public bool TryMainCombine(SceneObject go, int tx, int ty)
    {
        if (m_TileMapEditorMgr.MustOverlapCombine && !CheckOverlapSameBlock())
        {
            _lastMerge = Nowhere;
            return false;
        }

        var group = Group(go);
        if (group.Count < SmallestMerge)
        {
            return false;
        }

        if (!m_TileMapEditorMgr.HasRoomFor(group[0].m_blockID, tell: true))
        {
            _lastMerge = Nowhere;
            StopNeighboursCombineAnimation(go);
            return false;
        }

        Begin(group, tx, ty);
        _lastMerge = (tx, ty);
        m_TileMapEditorMgr.CountForTask(MergeTask);
        return true;
    }

    /// <summary>Merges a block that has landed with those around it.</summary>
    public bool TryCombine(SceneObject go)
    {
        var group = Group(go);
        if (group.Count < SmallestMerge || !m_TileMapEditorMgr.HasRoomFor(group[0].m_blockID, tell: false))
        {
            return false;
        }

        getTileByPos(go.LocalPosition, out var tx, out var ty);
        Begin(group, tx, ty);
        return true;
    }

    /// <summary>Merges eggs or gems wherever they stand, for screens. False when there aren't as many.</summary>
    public bool UICombine(int blockId, int num)
    {
        var group = FindBlocksByBlockID(blockId, num);
        if (!IsMergedFromScreens(blockId) || group.Count < Math.Max(num, SmallestMerge) || !m_TileMapEditorMgr.HasRoomFor(blockId, tell: true))
        {
            return false;
        }

        getTileByPos(group[0].Object.LocalPosition, out var tx, out var ty);
        Fly(group, tx, ty);
        m_TileMapEditorMgr.CountForTask(MergeTask);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_EDIT_MAP_CAMERA_FOCUS_ON, group[0].Object);
        return true;
    }

    /// <summary>Merges a block when it has landed.</summary>
    public void DelayTryCombine(float dt, SceneObject go) => After(dt, () =>
    {
        if (IsAtHome(go))
        {
            TryCombine(go);
        }
    });

    /// <summary>Lets a new block swell and shrink back.</summary>
    public void PlayScaleEffect(SceneObject? block)
    {
        if (block.Exists())
        {
            StopScaleEffect(block);
            var swell = block.Ensure<TweenScale>();
            (swell.From, swell.To) = (block.LocalScale, 1.25f * block.LocalScale);
            (swell.Duration, swell.Curve) = (0.5f, new Keys<float>((0, 0), (0.5f, 1), (1, 0)));
            swell.Restart();
        }
    }

    public void StopScaleEffect(SceneObject? block)
    {
        if (block.IfExists()?.Get<TweenScale>() is { } swell)
        {
            block!.LocalScale = swell.From;
            swell.DestroyNow();
        }
    }

    public void PlayCombineEffect(SceneObject obj) => GameTool.PlayParticle("effect_hecheng", Object, obj.Position, 1);

    /// <summary>One of several ids, each as often as its weight says: "7#1|8#3". -1 for none.</summary>
    public static int RandomParam(string param)
    {
        var choices = Pairs(param);
        var left = Chance.Range(0, choices.Sum(static choice => choice.Value));
        foreach (var (id, weight) in choices)
        {
            left -= weight;
            if (left < 0)
            {
                return id;
            }
        }

        return -1;
    }

    /// <summary>Reads "id#number|id#number". What can't be read is left out, and what comes twice is added up.</summary>
    internal static List<(int Id, int Value)> Pairs(string param) =>
    [
        .. param.Split('|').Select(static pair => pair.Split('#'))
            .Where(static pair => pair.Length == 2 && int.TryParse(pair[0], out _) && int.TryParse(pair[1], out var value) && value > 0)
            .GroupBy(static pair => int.Parse(pair[0]), static pair => int.Parse(pair[1]))
            .Select(static pair => (pair.Key, pair.Sum())),
    ];

    private static bool IsMergedFromScreens(int blockId) =>
        ElementFactory.GetInstance().GetShopItemId(blockId) > 0 || ElementFactory.GetInstance().GetPimmEggNextId(blockId).Length > 0;

    private List<OrientedBlock> Group(SceneObject go)
    {
        var group = new OrderedDictionary<SceneObject, OrientedBlock>();
        GetNeighbours(go, group);
        return [.. group.Values];
    }

    /// <summary>Does a block stand on its tile? It may have gone, be on its way or in the player's hand.</summary>
    private bool IsAtHome(SceneObject block)
    {
        if (!block.Exists() || m_TileMapEditorMgr.m_Uneditables.Has(block) || !TileMap.TryGetTile(block, out var x, out var y))
        {
            return false;
        }

        getTileByPos(block.LocalPosition, out var tx, out var ty);
        return (x, y) == (tx, ty) && m_mapInfo[y][x] != 0;
    }

    private void TryMainCombineThere(SceneObject block, int tx, int ty)
    {
        if (IsAtHome(block))
        {
            TryMainCombine(block, tx, ty);
        }
    }

    private void Begin(List<OrientedBlock> group, int tx, int ty)
    {
        if ((tx, ty) == _lastMerge)
        {
            m_TileMapEditorMgr.CreateElementBubble(c_ComboAwardID, getTilePos(tx, ty));
        }

        Fly(group, tx, ty);
    }

    private void Fly(List<OrientedBlock> group, int tx, int ty)
    {
        foreach (var block in group)
        {
            m_PassiveMovedBlock.Remove(block.Object);
            ClearCell(block.Object);
            (block.IsMerging, block.Object.Name) = (true, "merging");
            block.SetEditPlaneActive(true);
            block.StopTweeanAnimation();
            MoveToTarget(block.Object, tx, ty, s_BlockMoveDt);
        }

        var merge = new Merge(group, tx, ty);
        _merges.Add(merge);
        After(s_BlockMoveDt, () => End(merge));
    }

    private void End(Merge merge)
    {
        if (_merges.Remove(merge))
        {
            merge.Blocks.RemoveAll(static block => !block.Exists());
            CombineImplement(merge.Blocks, merge.X, merge.Y);
        }
    }

    /// <summary>Makes of the blocks that have met on a tile what they are worth together: one for three, two for five, three for eight.</summary>
    private void CombineImplement(List<OrientedBlock> group, int tx, int ty)
    {
        if (group.Count < SmallestMerge)
        {
            group.ForEach(block => SetApart(block, tx, ty));
            return;
        }

        // Everything is looked up while the blocks still stand.
        var (blockId, sizeX, sizeY) = (group[0].m_blockID, group[0].m_blockSizeX, group[0].m_blockSizeY);
        var elements = ElementFactory.GetInstance();
        var row = elements.ElementItem(blockId) ?? new();
        var products = (group.Count + 1) / 3;
        var creatures = row is { mShopItemId: <= 0, mNextId: <= 0 }
            ? Enumerable.Range(0, products).Select(_ => RandomParam(row.mPimmEggNextId)).ToArray()
            : [];
        if (Array.Exists(creatures, id => elements.ElementItem(id) is null))
        {
            Log.Error($"Element {blockId} merges into nothing: {row.mPimmEggNextId}");
            group.ForEach(block => SetApart(block, tx, ty));
            return;
        }

        m_TileMapEditorMgr.TellMerged(group.Count);
        Count(row.mCombineDayTaskType);
        if (products > 1)
        {
            Count(row.mCombine2DayTaskType);
        }

        ZqAudioSgl.GetInstance().PlayUISoundEffect(row.mSFX_Combine);
        PlayCombineEffect(group[0].Object);
        group.ForEach(static block => block.Object.DestroyNow());

        var promised = new List<UneditableZone>();
        if (row.mShopItemId > 0)
        {
            m_TileMapEditorMgr.SendGetAward(blockId, group.Count, products);
        }
        else if (row.mNextId > 0)
        {
            MakeBlocks(row, products, tx, ty, promised);
        }

        foreach (var creature in creatures)
        {
            if (m_TileMapEditorMgr.CreateElementPimm(creature, getTilePos(tx, ty)) is { } hatched)
            {
                PlayCombineEffect(hatched);
                m_TileMapEditorMgr.AddBornEffect(hatched);
            }
        }

        // One of four or of seven is left over.
        if (group.Count % 3 == 1 && !FlyOut(blockId, sizeX, sizeY, tx, ty, promised, out _))
        {
            m_TileMapEditorMgr.CreateElementBubble(blockId, getTilePos(tx, ty));
        }

        AddExtras(row.mNextAdd, products, tx, ty, promised);
        SaveMap();

        void Count(int task)
        {
            if (task > 0)
            {
                m_TileMapEditorMgr.CountForTask(task);
            }
        }
    }

    private void MakeBlocks(Rows.ElementItem row, int count, int tx, int ty, List<UneditableZone> promised)
    {
        var next = row.mNextId;
        var better = ElementFactory.GetInstance().ElementItem(next);
        if (better is { mCombineArchiveType: > 0 })
        {
            m_TileMapEditorMgr.TellReached(better.mCombineArchiveType, better.mBlockLv);
        }

        TileMap.getBlockSize(next, out var sizeX, out var sizeY);
        for (var i = 0; i < count; i++)
        {
            SceneObject made;
            if (FlyOut(next, sizeX, sizeY, tx, ty, promised, out var block))
            {
                made = block;
                PlayScaleEffect(block);
                PlayCombineEffect(block);
                if (m_TileMapEditorMgr.EnableComoboCombine && block.Name == TileMap.NameOf(tx, ty))
                {
                    DelayTryCombine(s_BlockMoveDt, block);
                }
            }
            else
            {
                made = m_TileMapEditorMgr.CreateElementBubble(next, getTilePos(tx, ty));
            }

            m_TileMapEditorMgr.CheckFindNewElement(next);
            if (better is { mBlockLv: >= LevelWithBeam })
            {
                m_TileMapEditorMgr.AddBornEffect(made);
            }

            if (row.mWaterCount > 0)
            {
                m_TileMapEditorMgr.CreateTreatBubble(getTilePos(tx, ty), row.mWaterCount);
            }
        }
    }

    /// <summary>Some merges have a chance of something on top, as long as there is room.</summary>
    private void AddExtras(string extras, int count, int tx, int ty, List<UneditableZone> promised)
    {
        var chances = Pairs(extras);
        for (var i = 0; i < count; i++)
        {
            foreach (var (id, chance) in chances)
            {
                if (Chance.Range(0, 10_000) < chance)
                {
                    TileMap.getBlockSize(id, out var sizeX, out var sizeY);
                    FlyOut(id, sizeX, sizeY, tx, ty, promised, out _);
                }
            }
        }
    }

    /// <summary>Makes a block that flies from a tile to the nearest free place. False when there is none.</summary>
    private bool FlyOut(int id, int sizeX, int sizeY, int tx, int ty, List<UneditableZone> promised, [NotNullWhen(true)] out SceneObject? block)
    {
        var (x, y) = (tx, ty);
        block = FindEmptyBlockPredistribution(ref x, ref y, sizeX, sizeY, null, promised) ? CreateBlockAt(x, y, id) : null;
        if (block is null)
        {
            return false;
        }

        promised.Add(UneditableZone.Of(x, y, sizeX, sizeY));
        block.LocalPosition = getTilePos(tx, ty);
        MoveToTarget(block, x, y, s_BlockMoveDt);
        return true;
    }

    /// <summary>Gives a block that didn't merge after all a tile of its own again.</summary>
    private void SetApart(OrientedBlock block, int tx, int ty)
    {
        block.IsMerging = false;
        if (FindEmptyBlockPredistribution(ref tx, ref ty, block.m_blockSizeX, block.m_blockSizeY, block.Object))
        {
            MoveTo(block.Object, tx, ty);
        }
        else
        {
            m_TileMapEditorMgr.CreateElementBubble(block.BlockId, block.Object.LocalPosition);
            block.Object.DestroyNow();
        }

        SaveMap();
    }

    private sealed record Merge(List<OrientedBlock> Blocks, int X, int Y);
}
