using Pimm.Benchmarks.Habits;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Shared.Tables;

namespace Pimm.Benchmarks;

/// <summary>Fights stage after stage. Who has lost wins others again, until the heroes are worth more or the next day has come.</summary>
internal sealed class Campaign(PlayedGame game, Battlefield field)
{
    /// <summary>By how much the heroes have to grow before the player tries a lost stage again.</summary>
    private const float Growth = 1.06f;

    /// <summary>Kind of stages that can be won only once a day.</summary>
    private const int Boss = 2;

    private int _needed;
    private DateTime _lastTry;

    /// <summary>Also a stage that was won once can be lost, and then an easier one will do.</summary>
    private int _easier;

    public int Won { get; private set; }

    public int Lost { get; private set; }

    private static int Next => PlayedGame.Profile.mPVENodeID;

    public void Fight()
    {
        var isNew = PlayedGame.Worth >= _needed || _lastTry < Clock.WallTime.Date;
        var stage = isNew ? Next : Again();
        if (Fight(stage))
        {
            if (isNew && RowOf(stage)?.mPvEType == Boss)
            {
                PlayedGame.Tell($"beats the boss of stage {stage} with a value of {PlayedGame.Worth}");
            }

            _easier = isNew ? 0 : _easier;
            return;
        }

        if (!isNew)
        {
            _easier++;
            return;
        }

        (_needed, _lastTry) = ((int)(PlayedGame.Worth * Growth), Clock.WallTime.Date);
        var price = HeroCare.Growing().Select(static hero => HeroLevels.CostsOfNext(hero)[0].Need).Min();
        PlayedGame.Tell($"lost stage {stage} with a value of {PlayedGame.Worth}. The next level costs {price} gold, "
            + $"there are {PlayedGame.Profile.mGold}, and the stage before brings {RowOf(stage - 1)?.mRewerdGold2}");
    }

    /// <summary>Bosses that were beaten have pieces of rare heroes, once a day.</summary>
    public void FightBosses()
    {
        foreach (var boss in PlayedGame.Profile.mPveBossDataList
            .Where(static boss => boss.iLeftCount > 0 && boss.iGamePVENodeID < Next && RowOf(boss.iGamePVENodeID)?.mPvEType == Boss).ToList())
        {
            Fight(boss.iGamePVENodeID);
        }
    }

    private static PvELevelItem? RowOf(int stage) => PVEFactory.GetInstance().PvELevelItem(stage);

    private bool Fight(int stage)
    {
        var isWin = false;
        game.Ledger.During("fights", () => isWin = field.Fight(stage, enSaveCommanderType.enSaveCommanderType_Normal, PlayedGame.Best));
        (Won, Lost) = isWin ? (Won + 1, Lost) : (Won, Lost + 1);
        return isWin;
    }

    /// <summary>The last stage brings most gold. Who can't spend that on levels looks for pieces of those who fight.</summary>
    private int Again()
    {
        var won = Enumerable.Range(1, Math.Max(Next - 1 - _easier, 1)).Reverse().Where(static stage => RowOf(stage)?.mPvEType != Boss).ToList();
        var best = PlayedGame.Best;
        return HeroCare.Growing().Any(static hero => hero.iHealthLv < HeroLevels.TopOfQuality(hero))
            ? won[0]
            : won.Find(stage => Cells.Triples(RowOf(stage)!.mRewerd).Any(pieces => best.Exists(hero => hero.mTankID == pieces.Id))) is > 0 and var found
                ? found
                : won[0];
    }
}
