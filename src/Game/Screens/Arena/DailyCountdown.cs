using Pimm.Core;
using Pimm.Engine.Ui;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Arena;

/// <summary>Shows on its label how long the day still lasts. The hall asks for the next one.</summary>
[Needs(typeof(Label))]
public sealed class DailyCountdown : Component
{
    protected override void SwitchedOn() => Every(0, 1, WaitTime, realTime: true);

    protected override void SwitchedOff() => Cancel(WaitTime);

    private void WaitTime() => Object.Get<Label>()?.Text =
        GameTool.GetInstance().GetFreeChestDscTimeBySecond(TimeManager.GetInstance().GetLeftTimeByUUID(TankSystem.DayCountdown));
}
