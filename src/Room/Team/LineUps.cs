using System.Globalization;
using Pimm.Room.Battle.Field;
using Pimm.Room.Battle;
using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EffectPropDef;

namespace Pimm.Room.Team;

/// <summary>
/// The heroes that both players have lined up. They take their places once the first player has loaded the field, and the
/// side that has lost its last one has lost.
/// </summary>
internal sealed class LineUps(TeamTankGame game)
{
    /// <summary>The buff with which heroes march in.</summary>
    private const int MarchIn = 20;

    private const string BluePlaces = "战斗我方英雄站位";
    private const string RedPlaces = "战斗敌方英雄站位";

    private bool _arePlaced;

    /// <summary>How many each side has left. Helpers whom they call don't count.</summary>
    private readonly Dictionary<HEntity, int> _sides = [];

    /// <summary>All heroes by their numbers in messages, in the order in which they have come.</summary>
    private readonly List<int> _heroes = [];

    private readonly List<SceneNpcBase> _fallen = [];

    /// <summary>The boss of a team's level: what it has lost is the team's merit.</summary>
    public HEntity? m_hBoss { get; private set; }

    public void Place()
    {
        if (_arePlaced || !game.IsCommander || game.HasCards)
        {
            return;
        }

        _arePlaced = true;
        foreach (var player in game.Players.m_mapPlayerListRecord.Values)
        {
            if (game.Players.m_playerMapAccountAssets.TryGetValue(player.strUUID, out var assets))
            {
                Place(player, game.SideOf(player.strUUID), DeckOf(player, assets));
            }
        }
    }

    /// <summary>A beaten hero counts against its own side, whoever beat it and whether that one still lives.</summary>
    public void OnDeath(HEntity dead)
    {
        if (!_sides.Remove(dead, out var side))
        {
            return;
        }

        var record = new SceneNpcBase();
        game.fillScNpc(dead, record);
        record.iHP = record.iAnger = 0;
        _fallen.Add(record);
        if (_sides.ContainsValue(side) || game.m_bGameFinish)
        {
            return;
        }

        game.updateTeamScore(side == 0 ? 1 : 0, game.Score.m_iWinScoreValue);
        game.m_bGameFinish = true;
    }

    /// <summary>Whoever comes back into a battle hears of the beaten, too: all in the order of their line-up, then the helpers.</summary>
    public void AddFallen(List<SceneNpcBase> npcs)
    {
        SceneNpcBase[] all = [.. npcs, .. _fallen];
        npcs.Clear();
        npcs.AddRange(all.OrderBy(npc => _heroes.IndexOf(npc.iHandle) is >= 0 and var place ? place : int.MaxValue));
    }

    private List<TankInfoCommander> DeckOf(GamePlayerRecord player, AccountAssets assets) => (enPVEType)game.m_iPVEType switch
    {
        enPVEType.emPVETeamBoss when !player.bLocalRobot => assets.lstBossTankListCommander,
        enPVEType.emPVPArena => player.bLocalRobot ? assets.lstDefenseTankListCommander : assets.lstAttackTankListCommander,
        enPVEType.emPVEExoticBoss when !player.bLocalRobot && assets.lstTankInfoCommanderCollection is { Count: > 1 } line =>
            line[game.m_ruleCtx.iGamePVENodeID is >= 3001 and <= 3999 ? 0 : 1].lstTankListCommanderEx,
        _ => assets.lstTankListCommander,
    };

    private void Place(GamePlayerRecord player, int side, List<TankInfoCommander> deck)
    {
        var places = ReadPlaces(side == 1 ? BluePlaces : RedPlaces);
        for (var n = 0; n < deck.Count; n++)
        {
            if (Global.LOW_WORD(deck[n].iTankUUID) is > 0 and var id
                && Create(id, deck[n].iTankUUID, player, side, places.ElementAtOrDefault(n) ?? FreePlace(side)) is { } hero)
            {
                _sides[hero.getHandle()] = side;
                _heroes.Add(Global.HEntityToInt(hero.getHandle()));
                if (player.bLocalRobot)
                {
                    m_hBoss = hero.getHandle();
                }

                hero.AddBuff(MarchIn);
            }
        }
    }

    private IEntity? Create(int id, int uuid, GamePlayerRecord player, int side, Vector2 place)
    {
        var ctx = new FastPropset2();
        ctx.setFloat(PROP_EFFECT_XPOS, place.X);
        ctx.setFloat(PROP_EFFECT_YPOS, 0);
        ctx.setFloat(PROP_EFFECT_ZPOS, place.Y);
        ctx.setInt(PROP_EFFECT_ENTITY_BASEUUID, uuid);
        return Global.getEntityFromHandle(game.createNPCEx(id, ctx, side, player.strUUID, game.m_csvGameRule.m_strDefaultAI ?? "", null));
    }

    /// <summary>For a hero without a place: near the start of its side.</summary>
    private Vector2 FreePlace(int side)
    {
        Log.WarnOnce($"The line-up of side {side} has more heroes than places");
        var start = game.Starts.First(side)?.pos.ToVector3() ?? game.Ground.m_MapCenterPos;
        var free = game.Queries.getValidPos(start, 24, start);
        return new Vector2(free.X, free.Z);
    }

    /// <summary>Places by number; null where the text has none that can be read.</summary>
    private static Vector2?[] ReadPlaces(string name) => [.. (TankGame.Cfg?.getString(name, "") ?? "").Split('|').Select(place =>
        place.Split('#') is [var x, var z, ..] && Number(x) is { } left && Number(z) is { } deep ? new Vector2(left, deep) : (Vector2?)null)];

    private static float? Number(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number) ? number : null;
}
