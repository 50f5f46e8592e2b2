using System.Collections.Concurrent;
using System.Diagnostics;
using Pimm.Core.Net;
using Pimm.Room.Battle;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using Pimm.Shared.Wire;

namespace Pimm.Room.Hosting;

/// <summary>
/// One battle that the game server has played in a process of its own: what the room is to be comes over a pipe, and so does what its
/// players want; what they hear, and how it ends, goes back. The open bundles and a <see cref="Host"/> are all it needs.
/// </summary>
/// <param name="isPaced">Takes the time that a battle takes; tests only wait until somebody has loaded the field.</param>
public sealed class HostedBattle(Host host, Stream input, Stream output, bool isPaced = true)
{
    /// <summary>After a hitch the battle doesn't race to catch up.</summary>
    private static readonly TimeSpan LongestCatchUp = TimeSpan.FromSeconds(0.2);

    /// <summary>Seconds in which the last player who is out sees what has become of him.</summary>
    private const int LastLook = 3;

    private readonly ConcurrentQueue<BattleLine> _inbox = new();
    private volatile bool _isServerGone;
    private bool _isInHurry;
    private bool _hasBegun;
    private int _framesDecided;

    /// <summary>Plays the battle to its end, or until the server is gone.</summary>
    /// <exception cref="InvalidDataException">The server has ordered no battle that can be played.</exception>
    public void Play()
    {
        if (BattlePipe.Read(input).AsTask().GetAwaiter().GetResult() is not { } first)
        {
            return;
        }

        if (first.Word != BattleWord.Create)
        {
            throw new InvalidDataException($"A battle begins with its order, not with {first.Word}");
        }

        var order = MessageCodec.Read<CMD_CREATE_GAME_SC>(first.Body);
        _ = Task.Run(Listen);
        RoomCode.NameComponents();
        Scenes.Load("Physic");
        host.Frames(2);

        TankGame? room = null;
        // Nobody watches again what friends have fought.
        var isRecorded = !order.gameContext!.bCustomRoom;
        var outlet = new PipeOutlet(output, () => room?.getCurrentFrame() ?? 0, isRecorded);
        if (!Global.InitGameServer(outlet: outlet) || (room = OrderedRoom.Create(order) as TankGame) is null)
        {
            throw new InvalidDataException("There can be no such battle");
        }

        var players = order.gameContext.redSideList.Concat(order.gameContext.blueSideList).Where(player => player.conid != 0)
            .ToDictionary(player => player.conid, player => player.strUUID);
        outlet.Flush();
        var (watch, frames) = (Stopwatch.StartNew(), 0);
        while (!room.m_bFinish && !_isServerGone)
        {
            while (_inbox.TryDequeue(out var line))
            {
                Take(line, room, outlet, players);
            }

            host.Frame();
            outlet.Flush();
            if (!_isInHurry && !outlet.HasWatchers && IsDecided(room, players.Values) && ++_framesDecided > LastLook * Clock.FramesPerSecond)
            {
                _isInHurry = outlet.IsQuiet = true;
            }

            if ((isPaced || !_hasBegun) && !_isInHurry)
            {
                var ahead = TimeSpan.FromSeconds(++frames / (double)Clock.FramesPerSecond) - watch.Elapsed;
                if (ahead > TimeSpan.Zero)
                {
                    Thread.Sleep(ahead);
                }
                else if (-ahead > LongestCatchUp)
                {
                    (watch, frames) = (Stopwatch.StartNew(), 0);
                }
            }
        }

        if (room.m_bFinish && isRecorded)
        {
            var game = order.lstclientParam.Find(parameter => parameter.strKey == "strGameUUID")?.strValue ?? room.getGameUUID();
            BattlePipe.Write(output, BattleWord.Recording, 0, outlet.Recording.Pack(game));
        }
    }

    /// <summary>Where one life is all, nobody is left who could still change his place. The rest is for whoever wants to see it.</summary>
    private static bool IsDecided(TankGame room, IEnumerable<string> players) => room.Players.Onlookers.Count > 0
        && players.All(player => room.Players.getPlayerEntityByUUID(player) is not { } fighter || room.Standings.HasGivenUp(fighter.getHandle()));

    private void Take(BattleLine line, TankGame room, PipeOutlet outlet, Dictionary<int, string> players)
    {
        switch (line.Word)
        {
            case BattleWord.Request when players.TryGetValue(line.Connection, out var player):
                Ask(room, outlet, player, MessageCodec.Read<CSMessage>(line.Body));
                break;

            case BattleWord.Request when outlet.Sees(line.Connection) is { } watched && players.TryGetValue((int)watched, out var player):
                // The client of somebody who watches has loaded the field.
                if (room.Players.Find(player) is { } seen)
                {
                    outlet.TellOnly(line.Connection, () => room.TellNews(seen));
                }

                break;

            case BattleWord.Watch:
                Watch(line, room, outlet, players);
                break;

            case BattleWord.StopWatching when outlet.Sees(line.Connection) is { } left:
                outlet.StopWatching(line.Connection);
                Count(room, outlet, players, (int)left);
                break;

            case BattleWord.Notice:
                PBNetworkWrapper.OnRecvLocalPackage(MessageCodec.Read<SCMessage>(line.Body));
                break;

            case BattleWord.Join:
                var back = MessageCodec.Read<stGamePlayer>(line.Body);
                var before = players.Where(known => known.Value == back.strUUID).Max(known => known.Key);
                players[back.conid] = back.strUUID;
                room.joinGame(OrderedRoom.ToRecord(back), new Dictionary<string, string>());

                // Not earlier: whoever watches him knows how it stands.
                outlet.Replace(before, back.conid);
                break;

            case BattleWord.Hurry:
                _isInHurry = outlet.IsQuiet = true;
                foreach (var late in players.Values)
                {
                    // Without a word of their clients, nobody would fight.
                    Ask(room, outlet, late, new CSMessage { iCmd = GAMECMD.CMD_SCENE_LOADFINISH });
                }

                break;
        }
    }

    private static void Watch(BattleLine line, TankGame room, PipeOutlet outlet, Dictionary<int, string> players)
    {
        var uuid = MessageCodec.Read<stGamePlayer>(line.Body).strUUID;
        if (room.Players.Find(uuid) is { } player && players.Where(known => known.Value == uuid).MaxBy(known => known.Key) is { Key: not 0 } connection)
        {
            outlet.Watch(line.Connection, connection.Key);
            Count(room, outlet, players, connection.Key);
            outlet.TellOnly(line.Connection, () => room.Players.TellAll(player));
        }
    }

    /// <summary>Those who fight see how many watch.</summary>
    private static void Count(TankGame room, PipeOutlet outlet, Dictionary<int, string> players, int watched)
    {
        if (room.Players.Find(players[watched]) is { } player)
        {
            room.Players.SetWatchers(player, outlet.CountWatchersOf(watched));
        }
    }

    private void Ask(TankGame room, PipeOutlet outlet, string player, CSMessage request)
    {
        if (request.iCmd == GAMECMD.CMD_SCENE_LOADFINISH && !_hasBegun)
        {
            _hasBegun = true;
            outlet.Recording.ForgetLoading(room.getCurrentFrame());
        }

        try
        {
            room.onMessage(new OrvMessage { strAccount = player, dwMsgID = (int)request.iCmd, pMsgDataBuff = request });
        }
        catch (Exception exception)
        {
            // Whatever a player asks, the battle goes on: its end would be a way out of a defeat.
            Log.Error($"{request.iCmd} of a player failed", exception);
        }
    }

    private async Task Listen()
    {
        try
        {
            while (await BattlePipe.Read(input) is { } line)
            {
                _inbox.Enqueue(line);
            }
        }
        catch (Exception exception) when (exception is IOException or ObjectDisposedException)
        {
            // As good as its end.
        }
        catch (InvalidDataException exception)
        {
            Log.Error(exception.Message);
        }

        _isServerGone = true;
    }
}
