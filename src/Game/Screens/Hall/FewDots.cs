using Pimm.Engine.Ui;
using Pimm.Game.Player;

namespace Pimm.Game.Screens.Hall;

/// <summary>New players see at most three red dots at once. The next one comes when they have been to where the first one leads.</summary>
public sealed class FewDots : Component
{
    private const int MostAtOnce = 3;

    /// <summary>Whoever has come so far knows what the dots mean.</summary>
    private const int LevelWithAllDots = 10;

    private const float SecondsBetweenLooks = 0.3f;

    private HallDot[] _dots = [];

    protected override void Created() => _dots = [.. Object.GetAllBelow<HallDot>(hidden: true).OrderBy(dot => dot.Rank)];

    protected override void SwitchedOn() => Every(0, SecondsBetweenLooks, Show, realTime: true);

    protected override void SwitchedOff() => Cancel(Show);

    private void Show()
    {
        var left = Own.Info?.mPlayerLevel >= LevelWithAllDots ? _dots.Length : MostAtOnce;
        foreach (var dot in _dots.OrderBy(dot => !dot.IsUrgent))
        {
            dot.Object.Get<Widget>().IfExists()?.Alpha = left > 0 ? 1 : 0;
            if (dot.Object.Active && dot.Object.Parent.IfExists()?.Active == true)
            {
                left--;
            }
        }
    }
}
