using Pimm.Core.Events;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Teams;

/// <summary>What the clan says, and what has happened in it.</summary>
public sealed class Pimm_FightTeamLogScript : Component
{
    public UIChat? mChat;
    public SceneObject? mNoLogObj;

    public void Open()
    {
        if (mChat.Exists())
        {
            mChat.Open("");
            mChat.SetEnChatType((int)enChatTab.enChatTab_FightTeam);
        }

        ShowSilence();
    }

    public void OnCloseClick() => Pimm_FightTeamLogSgl.PopHidden();

    protected override void Created() => this.Listen(GlobalEventDef.EVENT_UI_CHAT_ADD, (_, _) => ShowSilence());

    private void ShowSilence() => mNoLogObj.IfExists()?.Active = Own.Profile?.mFightChatItemData.Count == 0;
}

[Screen("FightTeamLog", enFuncName.enFuncName_Pimm_FightTeamLog)]
public sealed class Pimm_FightTeamLogSgl : ScreenSgl<Pimm_FightTeamLogSgl, Pimm_FightTeamLogScript>
{
    public void Open() => Show()?.Open();
}
