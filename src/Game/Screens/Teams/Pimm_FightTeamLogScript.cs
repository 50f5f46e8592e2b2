using System.Globalization;
using Pimm.Core;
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

    private static List<ChatItemData> Lines => Own.Profile?.mFightChatItemData ?? [];

    public void Open()
    {
        if (mChat.Exists())
        {
            mChat.Open("");
            mChat.SetEnChatType((int)enChatTab.enChatTab_FightTeam);
        }

        Remember();
    }

    public void OnCloseClick() => Pimm_FightTeamLogSgl.PopHidden();

    protected override void Created() => this.Listen(GlobalEventDef.EVENT_UI_CHAT_ADD, (_, _) => Remember());

    /// <summary>Only what comes after the newest line is news at the next login.</summary>
    private void Remember()
    {
        mNoLogObj.IfExists()?.Active = Lines.Count == 0;
        if (Lines is [.., { iTime.Ticks: > 0 and var ticks }])
        {
            Preferences.Set(MyClan.Profile?.mUUID + LocalConstKey.LastViewChatTime, ticks.ToString(CultureInfo.InvariantCulture));
        }
    }
}

[Screen("FightTeamLog", enFuncName.enFuncName_Pimm_FightTeamLog)]
public sealed class Pimm_FightTeamLogSgl : ScreenSgl<Pimm_FightTeamLogSgl, Pimm_FightTeamLogScript>
{
    public void Open() => Show()?.Open();
}
