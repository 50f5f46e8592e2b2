using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Rooms;

/// <summary>The heroes that a player brings into a room. Closing it leaves the room.</summary>
public sealed class DraskSelectHeroScript : Component
{
    private const int TeamBattle = 1667, OwnRules = 1668;

    public ZqGridScript? mGrid;
    public Label? mFightModelName;

    private readonly List<TankItemInfo> mUseHeroItemInfoList = [];

    public void Open(CMD_CREATE_ROOM_SC resp) => Fill(resp.iGameSecondType switch
    {
        GameSecondType.GameSecondType_Normal => TeamBattle,
        (GameSecondType)2 or (GameSecondType)3 => OwnRules,
        _ => 0,
    });

    public void Open(CMD_JOIN_ROOM_SC resp) => Fill((int?)resp.roomInfo?.iRule switch { 1 => TeamBattle, 0 => OwnRules, _ => 0 });

    public void OnCloseEvent()
    {
        PBNetworkWrapper.SendData(new() { iCmd = GAMECMD.CMD_QUIT_ROOM, quitRoom = new() }, false);
        DraskSelectHeroSgl.PopHidden();
    }

    protected override void Created()
    {
        if (mGrid.Exists())
        {
            mGrid.onSetCell += HandleSetCell;
        }
    }

    /// <param name="mode">0 leaves what the template says.</param>
    private void Fill(int mode)
    {
        if (mode > 0)
        {
            mFightModelName.IfExists()?.Text = LocManager.GetInstance().GetText(mode);
        }

        mUseHeroItemInfoList.Clear();
        mUseHeroItemInfoList.AddRange(Own.Heroes?.GetOwnedHeroes() ?? []);
        mGrid.IfExists()?.SetCount(mUseHeroItemInfoList.Count, bResetMode: true);
    }

    private void HandleSetCell(ZqBaseCellScript cell) =>
        (cell as PrepareHeroItemScript)?.SetDisPlay(mUseHeroItemInfoList[cell.Index], -1, isResonate: true);
}

[Screen("SelectHero", enFuncName.enFuncName_DraskSelectRole, hidesBottom: true)]
public sealed class DraskSelectHeroSgl : ScreenSgl<DraskSelectHeroSgl, DraskSelectHeroScript>
{
    public void Open(CMD_CREATE_ROOM_SC data) => Show()?.Open(data);

    public void Open(CMD_JOIN_ROOM_SC data) => Show()?.Open(data);
}
