using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>Shows the result of a fight between players: both teams, and what it has brought.</summary>
[Screen("DraskBattleResult", enFuncName.enFuncName_DraskBattleResult)]
public sealed class DraskBattleResultSgl : ScreenSgl<DraskBattleResultSgl, DraskBattleResultScript>
{
    public void Open(CMD_GAME_FINISH_SC finish) => Show()?.Open(finish);
}
