using System.Globalization;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>A skill that lies in the player's bag: how often he can still use it in this battle, and when again. The room says both.</summary>
public sealed class MineButtonScript : Component
{
    private const int NoneOwned = 97100, AllUsed = 97101;
    private const double Milliseconds = 1000;

    public SceneObject? mButtonObj;
    public Picture? mIcon;
    public Label? mLeft;
    public Sprite? mWait;

    private int _skill, _left;
    private double _ready, _wait = 1;

    public void OnMine()
    {
        if (_left < 1)
        {
            var text = Own.Bag?.GetSameItemCount(KnownNumbers.Mine) > 0 ? AllUsed : NoneOwned;
            Feedback.Warn(LocManager.GetInstance().Format(text, KnownNumbers.MinesInBattle));
        }
        else if (Clock.Now >= _ready && TankActorManager.GetLocalPlayer() is { IsOnField: true } own)
        {
            PBNetworkWrapper.SendData(new() { iCmd = GAMECMD.CMD_USE_SKILL, useSkill = new() { iSkillID = _skill, iHandle = own.mEntityHandle } });
        }
    }

    protected override void Created()
    {
        mButtonObj.IfExists()?.Active = false;
        this.Listen(message =>
        {
            if (message.scSkillChg?.szSkillList is [var skill, ..] && SkillFactory.GetInstance().GetSkillItem(skill.iSkillID) is { } row)
            {
                (_skill, _left, _wait) = (skill.iSkillID, skill.iCount, Math.Max(row.mCDTime / Milliseconds, 1));
                _ready = Clock.Now + skill.iCDTime / Milliseconds;
                mIcon.IfExists()?.Image = row.mSkillIcon;
                mLeft.IfExists()?.Text = _left.ToString(CultureInfo.InvariantCulture);
                mButtonObj.IfExists()?.Active = true;
            }

            // Some hits make a tank's skills wait for longer.
            if (message.scSkillCDChg?.szChgSkillCDList.Find(skill => skill.iSkillID == _skill) is { } change)
            {
                _ready = Clock.Now + change.iCDTime / Milliseconds;
            }
        });
    }

    protected override void EachFrame() => mWait.IfExists()?.Fill = _left < 1 ? 1 : (float)Math.Clamp((_ready - Clock.Now) / _wait, 0, 1);
}
