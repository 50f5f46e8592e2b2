namespace Pimm.Benchmarks.Habits;

/// <summary>One thing that players do whenever they are at home.</summary>
/// <param name="name">What its gains are put down to.</param>
/// <param name="door">The row of FunctionOpen that opens it; 0 for what is always open.</param>
/// <param name="isDaily">Once a day is enough.</param>
internal abstract class Habit(PlayedGame game, string name, int door = 0, bool isDaily = true)
{
    private DateTime _lastDay;

    protected PlayedGame Game => game;

    public void Follow()
    {
        if (!PlayedGame.IsOpen(door) || (isDaily && _lastDay == Clock.WallTime.Date))
        {
            return;
        }

        _lastDay = Clock.WallTime.Date;
        game.Ledger.During(name, Do);
    }

    protected abstract void Do();
}
