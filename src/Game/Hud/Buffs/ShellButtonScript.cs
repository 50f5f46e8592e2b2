using System.Globalization;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Config;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>A skill that the player has packed: how often he can still use it, and when again.</summary>
public sealed class ShellButtonScript : Component
{
    private const int Mine = 75;

    public Label? mLeft;
    public Sprite? mWait;

    private double _ready, _wait = 1;

    public void OnShell()
    {
        if (Clock.Now >= _ready && TankActorManager.GetLocalPlayer() is { IsOnField: true } own)
        {
            PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_USE_SKILL, useSkill = new() { iSkillID = Mine, iHandle = own.mEntityHandle } }, false);
        }
    }

    protected override void Created() => this.Listen(message =>
    {
        if (message.scSkillChg?.szSkillList.Find(skill => skill.iSkillID == Mine) is { } news)
        {
            mLeft.IfExists()?.Text = news.iCount.ToString(CultureInfo.InvariantCulture);
            (Object.Get<Button>().IfExists())?.Usable = news.iCount > 0;
        }

        if (message.scUseSkill is { iResult: 0, iSkillID: Mine } use && use.iHandle == TankActorManager.GetLocalPlayer()?.mEntityHandle)
        {
            _wait = (SkillFactory.GetInstance().GetSkillItem(Mine)?.mCDTime ?? 0) / 1000.0;
            _ready = Clock.Now + _wait;
        }
    });

    protected override void EachFrame() => mWait.IfExists()?.Fill = (float)Math.Clamp((_ready - Clock.Now) / _wait, 0, 1);
}
