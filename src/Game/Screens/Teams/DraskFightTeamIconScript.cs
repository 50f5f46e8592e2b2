using Pimm.Core.Events;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Teams;

/// <summary>The flags to choose from. Every open form hears which one it was.</summary>
public sealed class DraskFightTeamIconScript : Component
{
    public List<DraskFightTeamIconItemScript> mDraskFightTeamIconItems = [];

    public void SetDisplay()
    {
        foreach (var (cell, flag) in mDraskFightTeamIconItems.Zip(FightTeamFactory.GetInstance().GetTeamFlagItemList()))
        {
            cell.SetDisPlay(flag.mID);
        }

        Object.Active = true;
    }

    public void OnCloseEvent() => Object.Active = false;

    protected override void Created() => this.Listen(GlobalEventDef.EVENT_FIGHTTEAMICON_ITEM_SELECT, (_, _) => OnCloseEvent());
}

public sealed class DraskFightTeamIconItemScript : Component
{
    public UITextureInfo? mTexturePlayer;

    private int mFlagID;

    public void SetDisPlay(int iFlag)
    {
        mFlagID = iFlag;
        ClanLook.ShowFlag(mTexturePlayer, iFlag);
    }

    public void OnSelectFlagClick() =>
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_FIGHTTEAMICON_ITEM_SELECT, new EventArgs_FightTeamFlagSelectEvent(mFlagID));
}
