using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;

namespace Pimm.Game.Screens.Advance;

/// <summary>Asks whether somebody shall rise: what it brings, and who is given up for it.</summary>
public sealed class Pimm_RoleAdvanceConfirm : Component
{
    private const int NothingRises = 737, InExchangeFor = 92002, TogetherWith = 92009;

    public AdvanceGainScript? mGain;

    public Label? mOthers;

    /// <summary>Those who are given up.</summary>
    public List<PrepareHeroItemScript> mRoot3 = [];

    private AdvanceRole[] _group = [];

    /// <param name="group">Who rises, then the others.</param>
    public void SetDisPlay(AdvanceRole[] group)
    {
        _group = group;
        mGain.IfExists()?.SetDisplay(group[0], group[0].After(1));
        mOthers.IfExists()?.Text = LocManager.GetInstance().GetText(group[0] is AdvancePimm ? TogetherWith : InExchangeFor);
        for (var i = 0; i < mRoot3.Count; i++)
        {
            mRoot3[i].Object.Active = i + 1 < group.Length;
            if (i + 1 < group.Length)
            {
                group[i + 1].ShowIn(mRoot3[i]);
            }
        }

        Object.Active = true;
    }

    public void OnUp()
    {
        Cancel();
        if (_group[0] is not AdvancePimm { Element: var element })
        {
            SendHeroes([_group]);
        }
        else if (TileMapEditorManager.GetInstance().CombinePimms(element))
        {
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_PIMM_HERO_QUILTY_REFRESH);
            Pimm_RoleAdvanceShowSgl.GetInstance().Open(element);
        }
        else
        {
            // One of them has just found a hero.
            Feedback.Warn(NothingRises);
        }
    }

    public void Cancel() => Object.Active = false;

    /// <summary>Asks the server. Its answer shows who has risen.</summary>
    internal static void SendHeroes(IEnumerable<AdvanceRole[]> groups) =>
        Own.Heroes?.SendHeroQualityUpgrade(
            TankSystem.GetTankItemInfoByUUID([.. groups.Select(group => group.OfType<AdvanceHero>().Select(role => role.Hero).ToList())]));
}
