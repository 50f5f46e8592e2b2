using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Tasks;

/// <summary>Rows that come in one after the other when a list is shown for the first time.</summary>
internal static class RisingRows
{
    public static void FadeIn(ZqBaseCellScript row) => row.FadeIn(row.mRow, seconds: 0.2f, delay: 0.1f);
}
