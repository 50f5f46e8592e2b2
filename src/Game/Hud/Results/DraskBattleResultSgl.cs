using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>Shows the result of a fight between players: both teams, and what it has brought. The page of a new level comes over it.</summary>
[Screen("DraskBattleResult", enFuncName.enFuncName_ResultOfTeams)]
public sealed class DraskBattleResultSgl : ScreenSgl<DraskBattleResultSgl, DraskBattleResultScript>
{
    public void Open(CMD_GAME_FINISH_SC finish) => Show()?.Open(finish);
}
