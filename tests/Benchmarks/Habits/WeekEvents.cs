namespace Pimm.Benchmarks.Habits;

/// <summary>Takes the presents of the week's events. The prizes for the best come by letter.</summary>
internal sealed class WeekEvents(PlayedGame game) : Habit(game, "events")
{
    protected override void Do()
    {
        foreach (var now in Game.Ask(1, new CSMessage { iCmd = GAMECMD.CMD_QUERY_RANKNUMBERICAL })?.scQueryRankNumberical?.lstRankType.ToList() ?? [])
        {
            var ranking = now.iHeroID > 0 ? (RankType)now.iHeroID : now.iRankType;
            var request = new CSMessage { iCmd = GAMECMD.CMD_RECEIVE_RANKNUMBERICAL_REWARD, csReceiveRanknumbericalReward = new() { iRankType = ranking } };
            if (Game.Ask(1, request)?.scReceiveRanknumbericalReward is { iResult: 0 })
            {
                PlayedGame.Tell($"gets the present of the week's event {(int)ranking}");
                Game.Ask(1, PlayedGame.Heroes.SendQueryAssetsRequest);
            }
        }
    }
}
