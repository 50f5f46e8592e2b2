using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Base;

/// <summary>What blocks turn into when creatures have worked at them, and what is in them when the player taps them.</summary>
public sealed partial class TileMapEditorManager
{
    /// <summary>Taps that the server hasn't answered: the blocks are gone from the map, but not from the player.</summary>
    private readonly List<CMD_USEBLOCKID_CS> _taps = [];

    public static int GetGold() => Own.Info?.mGold ?? 0;

    public static int GetGoldMax() => Own.Info?.mGoldMax ?? 0;

    public static int GetWood() => Own.Info?.mIron ?? 0;

    public static int GetWoodMax() => Own.Info?.mIronMax ?? 0;

    /// <summary>Creatures have built something.</summary>
    public void onBuildFinish(SceneObject? block)
    {
        if (!block.Exists() || ElementFactory.GetInstance().GetAfterBuildId(TileMapEdit.GetBlockId(block)) is not (> 0 and var next))
        {
            return;
        }

        if (ElementFactory.GetInstance().ElementItem(next) is { mBuildDayTaskType: > 0 } row)
        {
            playerArchiveAdd(row.mBuildDayTaskType, 1);
        }

        if (ReplaceBlock(block, next) is { } built)
        {
            ShowRisen(built, next);
            CheckFindNewElement(next);
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_BLOCK_BUILD_FINISH, next);
        }
    }

    /// <summary>Creatures have taken something out of a block.</summary>
    public void onCollectFinish(SceneObject? block)
    {
        if (!block.Exists())
        {
            return;
        }

        var id = TileMapEdit.GetBlockId(block);
        var next = ElementFactory.GetInstance().GetElementAfterCollect(id);
        if (next == id)
        {
            return;
        }

        if (next > 0)
        {
            ReplaceBlock(block, next);
        }
        else if (TileMap.TryGetTile(block, out var x, out var y))
        {
            m_tileMapEdit.RemoveBlockAt(x, y);
            m_tileMapEdit.SaveMap();
        }
    }

    /// <summary>A new building stretches, and everybody sees and hears it.</summary>
    private static void ShowRisen(SceneObject building, int id)
    {
        building.Ensure<SceneBase>().SetAnimator();
        PlayLevelUpEffect(id, getBlockCenterPos(building));
    }

    public static void PlayLevelUpEffect(int id, Vector3 position)
    {
        if (BuildingLvUpFactory.GetInstance().BuildingLvUpItem(id) is { mLevelUpEffect: { Length: > 0 } effect })
        {
            SceneFactory.GetInstance().PlayEffect(effect, position);
        }
    }

    /// <summary>Asks for the gold or wood in a block, which the caller takes off the map.</summary>
    public void UseBlock_Send2Server(SceneObject block) => SendTap(TapOf(block), []);

    /// <summary>
    /// Takes what is in the selected block. Gold or wood goes into the store with all of its kind that lies about, as long as there is
    /// room: the small piles first, which leave the most tiles free.
    /// </summary>
    public void CollectAll()
    {
        if (CurBlock.IfExists() is not { } block || block.Get<AddPropertyOnClick>() is not { Room: > 0 } chosen)
        {
            UseCurentBlock();
            return;
        }

        var room = chosen.Room - chosen.Amount;
        List<SceneObject> taken = [block];
        foreach (var pile in PilesLike(block).OrderBy(static pile => pile.Amount).TakeWhile(_ => room > 0))
        {
            room -= pile.Amount;
            taken.Add(pile.m_Block);
        }

        if (room < 0)
        {
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_USE_BLOCK_HINT, block);
        }

        SendTap(TapOf(block), taken.Skip(1).Select(TapOf));
        ExitSelectBlockState();
        taken.ForEach(static pile => pile.Get<AfterClickOpetation>()?.OnTriggerAfterClick());
    }

    /// <summary>All other piles of what is in a block.</summary>
    private IEnumerable<AddPropertyOnClick> PilesLike(SceneObject block) =>
        block.Get<AddPropertyOnClick>()?.Currency is { } currency
            ? AllBlocks.Where(other => other.Key != block && !other.Value.IsMerging && m_tileMapEdit.IsBlockMoveable(other.Key))
                .Select(static other => other.Key.Get<AddPropertyOnClick>()).OfType<AddPropertyOnClick>().Where(pile => pile.Currency == currency)
            : [];

    private static stUseBlock TapOf(SceneObject block)
    {
        var id = TileMapEdit.GetBlockId(block);
        TileMap.TryGetTile(block, out var x, out var y);
        return new() { iBlockID = TileMap.KindOf(id), iBlockX = x, iBlockY = y, iBlockIDValue = TileMap.AmountOf(id) };
    }

    private void SendTap(stUseBlock block, IEnumerable<stUseBlock> more)
    {
        var request = new CMD_USEBLOCKID_CS
        {
            iBlockID = block.iBlockID, iBlockX = block.iBlockX, iBlockY = block.iBlockY, iBlockIDValue = block.iBlockIDValue,
        };
        request.lstMore.AddRange(more);
        _taps.Add(request);
        PBNetworkWrapper.SendData2Server(new CSMessage { iCmd = GAMECMD.CMD_USEBLOCKID, csUseblockid = request });
    }

    /// <summary>Puts another block into the place of one. The old one stays when the new one can't be made.</summary>
    private SceneObject? ReplaceBlock(SceneObject block, int next)
    {
        if (TileMap.m_BlockSet[TileMap.KindOf(next)] is null || !TileMap.TryGetTile(block, out var x, out var y))
        {
            return null;
        }

        var old = TileMapEdit.GetBlockId(block);
        var sleepers = m_freeLayer.TakeSleepers(block);
        m_tileMapEdit.RemoveBlockAt(x, y);
        var made = m_tileMapEdit.CreateBlockAt(x, y, next);
        m_freeLayer.LayDown(sleepers, made ?? m_tileMapEdit.CreateBlockAt(x, y, old));
        m_tileMapEdit.SaveMap();
        return made;
    }

    private void OnBlockUsed(CMD_USEBLOCKID_SC reply)
    {
        if (_taps.FindIndex(tap => (tap.iBlockID, tap.iBlockX, tap.iBlockY) == (reply.iBlockID, reply.iBlockX, reply.iBlockY)) is >= 0 and var index)
        {
            _taps.RemoveAt(index);
        }

        if (reply.iResult != 0)
        {
            return;
        }

        var tile = m_tileMapEdit.getTilePos(reply.iBlockX, reply.iBlockY);
        foreach (var award in ItemFactory.GetInstance().CSVStringToAwardUnitList(reply.strAward))
        {
            var point = PointOf(tile + Object.Position);
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_RESOURCE_COLLECT, new EventArgs_ResourceCollectInfo(award, point));
            JumpNumManager.GetInstance().PlayJumpNum(
                new JumpNumData(JumpNumType.JumpNumType_Up, $"+{GameTool.Grouped(award.iVal)}", Interface.ToWorld(new Vector2(point.X, point.Y)), Duration: 1));
        }

        if (reply.updateAssets is { } assets)
        {
            Own.Heroes?.RefreshTankSystem(assets);
        }

        if (reply.iBlockIDOverflowValue > 0 && TakesGifts())
        {
            ReturnRest(reply);
        }
    }

    /// <summary>What the stores didn't take comes back as a pile.</summary>
    private void ReturnRest(CMD_USEBLOCKID_SC reply)
    {
        var isGold = Cells.Ints(ElementFactory.GetInstance().ElementItem(reply.iBlockID)?.mClickEffect ?? "") is [_, (int)enPropId.enPropId_Gold, ..];
        var pile = (isGold ? KnownNumbers.GoldPile : KnownNumbers.WoodPile) + Math.Min(reply.iBlockIDOverflowValue, 999_999);
        var (x, y) = (reply.iBlockX, reply.iBlockY);
        var item = m_tileMapEdit.FindEmptyBlockPredistribution(ref x, ref y, 1, 1) ? m_tileMapEdit.CreateBlockAt(x, y, pile) : null;
        item ??= CreateElementBubble(pile).Object;
        NoteGift(pile);

        // It comes down from the number that is full.
        if (World.Find(isGold ? "Currencies/Gold" : "Currencies/Wood") is { } counter && GroundAt(Interface.ToScreen(counter.Position)) is { } start)
        {
            item.LocalPosition = start;
            m_tileMapEdit.MoveToTarget(item, x, y, TileMapEdit.s_BlockMoveDt);
        }
    }
}
