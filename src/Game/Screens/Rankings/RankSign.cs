using Pimm.Engine.Ui;

namespace Pimm.Game.Screens.Rankings;

/// <summary>A place in a ranking: a medal for the first three, a number for all others.</summary>
public sealed class RankSign : Component
{
    private const int Medals = 3;

    public Sprite? mMedal;
    public Label? mNumber;

    public void SetDisplay(int place)
    {
        var hasMedal = place is > 0 and <= Medals;
        mMedal.IfExists()?.Object.Active = hasMedal;
        mMedal.IfExists()?.Image = hasMedal ? $"ic_arena_rank_r{place}" : null;
        mNumber.IfExists()?.Text = hasMedal || place < 1 ? "" : $"{place}";
    }
}
