using System.Text;
using Pimm.Game.Config;
using Pimm.Shared.Rules;
using Pimm.Shared.Wire;
using Rows = Pimm.Shared.Tables;

namespace Pimm.Benchmarks.Habits;

/// <summary>
/// One battle a day in a room of the player's own, with neighbours on the free places: with cards and on a field that the player has drawn
/// in turn, and with a ball in weeks whose event counts goals.
/// </summary>
internal sealed class Friends(PlayedGame game, Battlefield field) : Habit(game, "friends")
{
    private const int Bricks = 12, Column = 5, FirstRow = 3, Length = 4, BlockLayer = 1;

    private int _battles;
    private bool _hasDrawn;

    protected override void Do()
    {
        var events = Game.Ask(1, new CSMessage { iCmd = GAMECMD.CMD_QUERY_RANKNUMBERICAL })?.scQueryRankNumberical?.lstRankType ?? [];
        // All kinds are open to everybody. A player comes to think of one after the other.
        var (kind, level) = events.Exists(static now => now.iRankType == RankType.enGoalCount) ? (KindOf(RoomGameRule.enRoomGameRule_Soccer), 3)
            : _battles++ % 2 == 0 ? (KindOf(RoomGameRule.enRoomGameRule_Commander, BattleKinds.CardMap), 1)
            : (KindOf(RoomGameRule.enRoomGameRule_DIYChampionship), 9);
        if (level > PlayedGame.Profile.mPlayerLevel)
        {
            return;
        }

        if (kind.IsDrawn && !_hasDrawn)
        {
            _hasDrawn = Draw();
        }

        var map = kind.Map > 0 ? kind.Map : GameRes.Tables.Rows<Rows.SceneItem>().Values.First(scene => scene.mRule == (int)kind.Rule && scene.mIsBan != 1).mID;
        var isWin = field.FightFriends(kind.Rule, map);
        PlayedGame.Tell($"{(isWin ? "wins" : "doesn't win")} a battle among friends on map {map}");
    }

    private static BattleKind KindOf(RoomGameRule rule, int map = 0) => BattleKinds.Of(rule, map)!;

    /// <summary>Two walls, one for each half.</summary>
    private bool Draw()
    {
        var tiles = new int[FieldRules.TileCount];
        for (var row = FirstRow; row < FirstRow + Length; row++)
        {
            var tile = (row * FieldRules.Size) + Column;
            tiles[tile] = tiles[FieldRules.Opposite(tile)] = Bricks;
        }

        var text = string.Join('\n', tiles.Chunk(FieldRules.Size).Select(static row => string.Join(',', row)));
        return Game.Ask(PlayedGame.SecondsForStep, new CSMessage
        {
            iCmd = GAMECMD.CMD_SAVE_PLAYER_DIY_MAP,
            csSavePlayerDIYMap = new()
            {
                iIndex = BlockLayer,
                stPlayerMap = new() { strMap = ZipHelper.Compress(Encoding.UTF8.GetBytes(text)), iGameRule = RoomGameRule.enRoomGameRule_DIYChampionship },
            },
        })?.scSavePlayerDIYMap is { iResult: 0 };
    }
}
