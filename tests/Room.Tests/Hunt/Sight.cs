using Pimm.Core.Bundles;
using Pimm.Shared.Tables;

namespace Pimm.Room.Tests.Hunt;

/// <summary>What a client knows of a battle by what it has been told.</summary>
internal sealed class Sight
{
    private const int EmptyMagazine = 999;

    private readonly Dictionary<int, Tank> _tanks = [];
    private readonly Dictionary<int, int> _things = [];
    private readonly Dictionary<int, RoomSide> _posts = [];
    private readonly HashSet<(int X, int Y)> _ruins = [];

    public void Hear(SCMessage message)
    {
        switch (message.iCmd)
        {
            case GAMECMD.CMD_FAST_JOINGAME:
                Begin(message.scFastJoinGame!);
                break;
            case GAMECMD.CMD_PLAYER_APPEAR:
                message.scAppear!.szPlayerList.ForEach(Add);
                break;
            case GAMECMD.CMD_NPC_APPEAR:
                message.scNpcAppear!.szNpcList.ForEach(Add);
                break;
            case GAMECMD.CMD_NPC_DISAPPEAR:
                message.scNpcDisAppear!.szNpcDelList.ForEach(npc => _tanks.Remove(npc));
                break;
            case GAMECMD.CMD_RELIVE:
                Replace(message.scRelive!);
                break;
            case GAMECMD.CMD_ATT_CHANGE:
                Change(message.scAttChange!);
                break;
            case GAMECMD.CMD_ADD_BUFF:
                SetBuff(message.scAddBuff!.iEntityHandle, message.scAddBuff.buffInfo!);
                break;
            case GAMECMD.CMD_UPDATE_BUFF:
                SetBuff(message.scUpdateBuff!.iEntityHandle, message.scUpdateBuff.buffInfo!);
                break;
            case GAMECMD.CMD_DEL_BUFF:
                _tanks.GetValueOrDefault(message.scDelBuff!.iEntityHandle)?.Buffs.Remove(message.scDelBuff.iBuffID);
                break;
            case GAMECMD.CMD_SCENEENTITY_APPEAR:
                message.scSceneEntityApp!.szSceneEntityList.ForEach(Add);
                break;
            case GAMECMD.CMD_SCENEENTITY_DISAPPEAR:
                message.scSceneEntityDisApp!.delEntityList.ForEach(thing => _things.Remove(thing));
                break;
            case GAMECMD.CMD_NOTIFY_BRICK_STATE:
                var tiles = message.scNotifyBrickState!.tilePosList.Select(tile => (tile.x, tile.y));
                if (message.scNotifyBrickState.iDestroyOrCreate)
                {
                    _ruins.UnionWith(tiles);
                }
                else
                {
                    _ruins.ExceptWith(tiles);
                }

                break;
            case GAMECMD.CMD_FINISH_HOLD:
                _posts[message.scFinishHold!.iFortressID] = message.scFinishHold.iSide;
                break;
        }
    }

    /// <summary>A line for each thing that there is to see.</summary>
    public IEnumerable<string> Describe() =>
    [
        .. _tanks.Where(tank => tank.Value.Hp > 0).Select(tank => $"tank {tank.Key}: {tank.Value}"),
        .. _things.Select(thing => $"thing {thing.Value}, {thing.Key}"),
        .. _posts.Select(post => $"post {post.Key} of {post.Value}"),
        .. _ruins.Select(tile => $"ruin {tile}"),
    ];

    private void Begin(CMD_FAST_JOINGAME_SC join)
    {
        _tanks.Clear();
        _things.Clear();
        _posts.Clear();
        _ruins.Clear();
        Add(join.playerInfo!);
        join.otherPlayerList.ForEach(Add);
        join.szNpcList.ForEach(Add);
        join.szSceneEntityList.ForEach(Add);
        join.szFortressList.ForEach(post => _posts[post.iFortressID] = post.iHoldSide);
        _ruins.UnionWith(join.tilePosList.Select(tile => (tile.x, tile.y)));
    }

    private void Add(PlayerBase player) =>
        _tanks[player.entityHandle] = new(player.iTankID, player.iHP, player.iMaxHP, player.iSide, player.bInVisible, player.szBuffList);

    private void Add(PlayerAppear player) =>
        _tanks[player.objectHandle] = new(player.iTankID, player.iHP, player.iMaxHP, player.iSide, player.bInVisible, player.szBuffList);

    private void Add(SceneNpcBase npc) => _tanks[npc.iHandle] = new(npc.iBaseID, npc.iHP, npc.iMaxHP, npc.iSide, false, []);

    private void Add(SceneEntityBase thing) => _things[thing.iHandle] = thing.iBaseID;

    private void Replace(CMD_RELIVE_SC back)
    {
        if (back.entityNewHandle != back.entityOldHandle)
        {
            _tanks.Remove(back.entityOldHandle);
            Add(back.playerInfo!);
        }
        else if (_tanks.TryGetValue(back.entityOldHandle, out var tank))
        {
            (tank.Hp, tank.MaxHp) = (back.playerInfo!.iHP, back.playerInfo.iMaxHP);
        }
    }

    private void Change(CMD_ATT_CHANGE_SC news)
    {
        foreach (var change in news.szChangeList)
        {
            if (_tanks.TryGetValue(news.iHandle, out var tank))
            {
                switch (change.iPropID)
                {
                    case enClientAtt.enClientAtt_HP or (>= enClientAtt.enClientAtt_HP_Damage_Crit and <= enClientAtt.enClientAtt_HP_Damage_KNOCK):
                        tank.Hp = change.iIntValue;
                        break;
                    case enClientAtt.enClientAtt_MaxHP:
                        tank.MaxHp = change.iIntValue;
                        break;
                    case enClientAtt.enClientAtt_InVisible:
                        tank.IsHidden = change.iIntValue != 0;
                        break;
                }
            }
        }
    }

    private void SetBuff(int handle, BuffInfo buff)
    {
        if (_tanks.TryGetValue(handle, out var tank))
        {
            tank.Buffs[buff.iBuffID] = buff.iOverlap;
        }
    }

    private sealed class Tank(int hero, int hp, int maxHp, RoomSide side, bool isHidden, List<BuffInfo> buffs)
    {
        public int Hp { get; set; } = hp;

        public int MaxHp { get; set; } = maxHp;

        public bool IsHidden { get; set; } = isHidden;

        public SortedDictionary<int, int> Buffs { get; } = new(buffs.ToDictionary(buff => buff.iBuffID, buff => buff.iOverlap));

        public override string ToString() =>
            $"{hero} of {side}, {Hp}/{MaxHp}{(IsHidden ? ", hidden" : "")}, {string.Join(' ', Buffs.Where(buff => IsShown(buff.Key)))}";

        /// <summary>All others are for its own client, or for nobody. Whoever has just appeared also loads for a moment, which nobody sees.</summary>
        private static bool IsShown(int buff) => buff != EmptyMagazine && BundleTables.Now.Find<BuffItem>(buff) is { mCanClientVisible: 1 };
    }
}
