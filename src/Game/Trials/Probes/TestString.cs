using System.Text;
using Pimm.Engine.Ui;

namespace Pimm.Game.Trials;

/// <summary>What a number on a label costs, and what a look into a dictionary does.</summary>
public sealed class TestString : Component
{
    public Label? mLabel;

    private readonly StringBuilder stringBuilder = new();
    private readonly Dictionary<int, int> mDic = [];
    private readonly SpeedString speedStr = new(10);

    public void SpeedStringToString()
    {
        speedStr.Clear();
        speedStr.Append(Chance.Range(0, 100_000));
    }

    protected override void FirstFrame() => (mDic[1], mDic[2]) = (1, 2);

    protected override void EachFrame() => _ = mDic.ContainsKey(1);
}
