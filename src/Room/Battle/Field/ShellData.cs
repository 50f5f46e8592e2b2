using Pimm.Room.Framework;

namespace Pimm.Room.Battle.Field;

/// <summary>What the tables say of the shells of each tank, read once.</summary>
internal sealed class ShellData
{
    private readonly Dictionary<int, OfATank> _tanks = [];
    private readonly Dictionary<int, AShell> _shells = [];

    public OfATank OfTank(int id)
    {
        if (!_tanks.TryGetValue(id, out var tank))
        {
            _tanks.Add(id, tank = ReadTank(id));
        }

        return tank;
    }

    public AShell Shell(int id)
    {
        if (!_shells.TryGetValue(id, out var shell))
        {
            var row = TableRow.Find("TankShell", id);
            _shells.Add(id, shell = new AShell(row?.Int("是否摧毁建筑") ?? 0, row?.Int("反弹次数") ?? 0));
        }

        return shell;
    }

    private static OfATank ReadTank(int id)
    {
        if (TableRow.Find("Tank", id) is not { } row || Numbers(row, "子弹碰撞") is not [var radius, var height, ..])
        {
            Log.Error($"Tank {id} has no size for its bullets: it can't fire");
            return default;
        }

        var (from, by) = Numbers(row, "子弹速度衰减") is [var first, var second, ..] ? (first, second) : (0, 0);
        return new OfATank(radius, height, row.Float("子弹击退格数"), row.Int("怒气增加值"), row.Int("坦克默认炮弹ID"), from, by);
    }

    private static List<float> Numbers(TableRow row, string column) => Global.SplitToFloatArray(row.Text(column), '#');

    /// <param name="SlowsFrom">How many units from the muzzle the shell begins to slow down.</param>
    public readonly record struct OfATank(float Radius, float Height, float BeatBack, int Anger, int DefaultShell, float SlowsFrom, float SlowsBy);

    public readonly record struct AShell(int BreaksTiles, int Bounces);
}
