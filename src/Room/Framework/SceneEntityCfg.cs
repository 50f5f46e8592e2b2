using Pimm.Shared.Protocol;

namespace Pimm.Room.Framework;

/// <summary>A thing that can lie or move about in a battle: a row of the table SceneEntity.</summary>
public sealed class SceneEntityCfg
{
    private SceneEntityCfg(ITable table, int row)
    {
        iID = table.getInt(row, "ID", 0);
        iShape = (enShape)table.getInt(row, "形状", 0);
        iLootExp = table.getInt(row, "拾取经验", 0);
        iIsOverlapWithShouwei = table.getInt(row, "是否小守卫有碰撞", 0);
        iPickTime = table.getInt(row, "拾取时间", 0);
        buffList = [.. Enumerable.Range(1, 3).Select(i => table.getInt(row, "状态" + i, 0)).Where(buff => buff > 0)];
        vecAIDistanceParam = [.. Cells.List(table.getString(row, "AI寻找系数", "")).Where(part => part.Length > 0).Select(part => Cells.Int(part))];

        var sizes = Array.ConvertAll(Cells.List(table.getString(row, "形状参数", "")), size => Cells.Float(size));
        switch (iShape, sizes)
        {
            case (enShape.enShape_Box, [var x, var y, var z, ..]):
                boxShape = new BoxShape { x = x, y = y, z = z };
                break;
            case (enShape.enShape_Sphere, [var radius, ..]):
                sphereShape = new SphereShape { radius = radius };
                break;
            case (enShape.enShape_Capsule, [var radius, var height, ..]):
                capusleShape = new CapsuleShape { radius = radius, height = height };
                break;
        }
    }

    public int iID { get; }

    public enShape iShape { get; }

    /// <summary>Experience for whoever picks it up.</summary>
    public int iLootExp { get; }

    // Only the one of its shape is there.
    public BoxShape? boxShape { get; }

    public SphereShape? sphereShape { get; }

    public CapsuleShape? capusleShape { get; }

    /// <summary>The buffs that it has from the start.</summary>
    public IReadOnlyList<int> buffList { get; }

    /// <summary>How much each AI level wants it.</summary>
    public IReadOnlyList<int> vecAIDistanceParam { get; }

    /// <summary>1: small guards run into it.</summary>
    public int iIsOverlapWithShouwei { get; }

    /// <summary>Milliseconds that it takes to pick it up.</summary>
    public int iPickTime { get; }

    /// <summary>Null for a row without a usable shape.</summary>
    internal static SceneEntityCfg? Read(ITable table, int row) =>
        new SceneEntityCfg(table, row) is var read && (read.boxShape ?? read.sphereShape ?? (object?)read.capusleShape) is not null ? read : null;
}
