using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>Where the player has one hero: the upgrades of which he can take one now. The room says which, and takes one for him if he doesn't.</summary>
public sealed class UpgradeChoiceScript : Component
{
    private const float PerCent = 100;

    public SceneObject? mChoiceObj;
    public List<Button> mButtons = [];
    public List<Sprite> mIcons = [];
    public List<Label> mNames = [];

    /// <summary>How often he has taken it already.</summary>
    public List<Label> mTimes = [];

    private readonly List<int> _offer = [];

    public void OnChoose(int place)
    {
        if (place < _offer.Count)
        {
            ZqAudioSgl.GetInstance().PlayUISoundEffect("card");
            PBNetworkWrapper.SendData(new() { iCmd = GAMECMD.CMD_PROP_UPGRADE_CHOOSE, csChoosePropUpgrade = new() { iChooseId = _offer[place] } });
            _offer.Clear();
        }
    }

    protected override void Created()
    {
        mChoiceObj.IfExists()?.Active = false;
        this.Listen(OnRecvPackage);
    }

    protected override void FirstFrame()
    {
        if (CurrentGame.Now is { mPVEFight: false, mIsPlayback: false, mWatch: false, Kind: { BringsLineUp: false } })
        {
            // It may have come while the field was loading, or before the line broke.
            PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_PROP_UPGRADE_NOTICE_CHOOSE });
        }
    }

    protected override void EachFrame() => mChoiceObj.IfExists()?.Active =
        _offer.Count > 0 && BattleStage.Screen?.bIsFinish != true && TankActorManager.GetLocalPlayer() is { Object.Active: true };

    private void OnRecvPackage(SCMessage message)
    {
        if (message.scNoticeChoose is { } offer)
        {
            Show(offer.szUpGradeList);
        }
        else if (message.scChoosePropUpgrade is { } taken && _offer.Contains(taken.iChooseId))
        {
            _offer.Clear();
        }
    }

    private void Show(List<UpGradeUnit> offer)
    {
        _offer.Clear();
        _offer.AddRange(offer.Select(upgrade => upgrade.iUpgradeId));
        for (var place = 0; place < mButtons.Count; place++)
        {
            mButtons[place].Object.Active = place < offer.Count;
            if (place < offer.Count && TankFactory.GetInstance().GetPropUpgradeItemByID(offer[place].iUpgradeId) is { } row)
            {
                mIcons[place].Image = row.mShowIcon;
                mNames[place].Text = LocManager.GetInstance().Format(row.mTipID, Cells.List(row.mValue) is [_, var value, ..] ? Cells.Int(value) / PerCent : 0);
                mTimes[place].Text = offer[place].iLv > 0 ? $"{offer[place].iLv}/{row.mTipClickID}" : "";
            }
        }
    }
}
