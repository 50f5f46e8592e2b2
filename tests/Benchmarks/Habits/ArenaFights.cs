namespace Pimm.Benchmarks.Habits;

/// <summary>Attacks others as often as it costs nothing, and dares more after each win.</summary>
internal sealed class ArenaFights(PlayedGame game, Battlefield field) : Habit(game, "arena", Door)
{
    private const int Door = 14, Level = 2001;

    /// <summary>Opponents come in the order of their points.</summary>
    private int _courage = 2;

    public int Won { get; private set; }

    public int Lost { get; private set; }

    protected override void Do()
    {
        for (var fights = PlayedGame.Profile.mArenaCount; fights > 0; fights--)
        {
            var list = Game.Ask(2, new CSMessage { iCmd = GAMECMD.CMD_QUERY_ARENA_LIST, csArena = new() })?.scQueryArenaList;
            if (list?.lstArenaPlayer is not { Count: > 0 } opponents)
            {
                return;
            }

            _courage = Math.Clamp(_courage, 0, opponents.Count - 1);
            var isWin = field.Fight(Level, enSaveCommanderType.enSaveCommanderType_Arena_Attack, PlayedGame.Best, opponents[_courage].strActorUUID);
            (Won, Lost, _courage) = isWin ? (Won + 1, Lost, _courage + 1) : (Won, Lost + 1, _courage - 1);
        }
    }
}
