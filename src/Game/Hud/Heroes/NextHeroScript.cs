using System.Globalization;
using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Battle;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;

namespace Pimm.Game.Hud;

/// <summary>While the player's own hero is beaten: when he comes back, and in teams who of his line-up does in his place.</summary>
public sealed class NextHeroScript : Component
{
    public SceneObject? mChoiceObj;
    public Label? mTitle;
    public Label? mSeconds;
    public List<BattleTankSelectItemScript> mHeroes = [];

    private const int WhoComes = 93768, BackIn = 98451;

    private double _back;

    /// <summary>With whom the player has come: he needn't be in the line-up.</summary>
    private int _first;

    /// <summary>Whom the room has noted. It may hear of a choice only when the player is back already: then it is for the next time.</summary>
    private int _chosen;

    /// <summary>The player comes back by and by.</summary>
    private static bool IsTold => CurrentGame.Now is { mPVEFight: false, mIsPlayback: false, mWatch: false, Kind.BringsLineUp: false };

    /// <summary>In teams as another hero, if he likes.</summary>
    private static bool IsOffered => IsTold && CurrentGame.Now.Kind is { HasSides: true };

    protected override void Created()
    {
        mChoiceObj.IfExists()?.Active = false;
        this.Listen(GlobalEventDef.EVENT_TANK_DEATH, (_, args) => OnDeath((EventArgs_TankDeathEvent)args!));
        this.Listen(GlobalEventDef.EVENT_CHANGE_TANK_IN_BATTLE, (_, args) => Mark(_chosen = ((EventArgs_ChangeTankInBattleEvent)args!).mTankID));
    }

    protected override void EachFrame()
    {
        if (mChoiceObj.Exists() && mChoiceObj.Active)
        {
            mChoiceObj.Active = TankActorManager.GetLocalPlayer() is { Object.Active: false } && BattleStage.Screen?.bIsFinish != true;
            mSeconds.IfExists()?.Text = Math.Max((int)Math.Ceiling(_back - Clock.Now), 0).ToString(CultureInfo.InvariantCulture);
        }
    }

    private void OnDeath(EventArgs_TankDeathEvent death)
    {
        if (!IsTold || death.data.iReliveTime < 1 || TankActorManager.GetLocalPlayer() is not { } own || own.mEntityHandle != death.data.entityHandle)
        {
            return;
        }

        var current = own.mLocalPlayerBase?.iTankID ?? 0;
        var heroes = IsOffered ? Own.Heroes?.GetCompany().ConvertAll(hero => hero.mTankID) ?? [] : [];
        _first = _first > 0 ? _first : current;
        if (IsOffered && !heroes.Contains(_first))
        {
            heroes.Add(_first);
        }

        foreach (var (place, choice) in mHeroes.Index())
        {
            choice.Object.Active = place < heroes.Count;
            if (place < heroes.Count)
            {
                choice.SetDisplay(heroes[place], hero => Own.Heroes?.SendChangeTankInBattleRequest(hero));
            }
        }

        Mark(_chosen > 0 ? _chosen : current);
        _back = Clock.Now + death.data.iReliveTime;
        mChoiceObj.IfExists()?.Active = !IsOffered || heroes.Count > 1;
        mTitle.IfExists()?.TextId = IsOffered ? WhoComes : BackIn;
    }

    private void Mark(int hero) => mHeroes.ForEach(choice => choice.SetHighlight(choice.TankID == hero));
}
