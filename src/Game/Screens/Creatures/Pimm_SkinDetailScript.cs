using Pimm.Core.Events;
using Pimm.Engine.Drawing;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Creatures;

/// <summary>The skins that the player has for a hero. The one that it wears makes it stronger, once it has levels.</summary>
public sealed class Pimm_SkinDetailScript : RolePage
{
    /// <summary>Fewer skins leave empty cards.</summary>
    private const int FewestCards = 3;
    private const int BetterThanEver = 778;

    public SceneObject? mGrid;
    public Template? mSkinPrefab;

    /// <summary>Plays where a skin has got better.</summary>
    public Particles? mParticleSys;

    private int _hero;
    private int _selected;

    /// <summary>Told which skin the player looks at.</summary>
    [NotAValue]
    public Action<int>? mSelectSkin { get; set; }

    public override void SetDisplay(TankItemInfo hero, bool isNew)
    {
        _hero = hero.mTankUUID;
        if (isNew || !hero.mSkinList.Exists(skin => skin.iSkinID == _selected))
        {
            _selected = hero.iCurSkin;
        }

        if (!mGrid.Exists())
        {
            return;
        }

        mGrid.DestroyChildren();
        for (var i = 0; i < Math.Max(hero.mSkinList.Count, FewestCards); i++)
        {
            mSkinPrefab?.Create(mGrid).Get<Pimm_SkinItemScript>()?.SetDisplay(hero.mSkinList.ElementAtOrDefault(i), hero, OnSelectSkinClick);
        }

        Mark();
    }

    /// <summary>Empty cards can't be chosen.</summary>
    public void OnSelectSkinClick(Pimm_SkinItemScript card)
    {
        if (card.Skin is { } skin)
        {
            _selected = skin.iSkinID;
            Mark();
            mSelectSkin?.Invoke(_selected);
        }
    }

    protected override void Created() => this.Listen(GlobalEventDef.EVENT_PIMM_SKIN_UPGRADE_REFRESH, HandleSkinUpgradeRefresh);

    private void HandleSkinUpgradeRefresh(int iEventID, object? args)
    {
        if (args is not CMD_TANK_SKIN_UPGRADE_SC reply || reply.iTankUUID != _hero)
        {
            return;
        }

        Feedback.GoodNews(BetterThanEver);
        Run(Shine(reply.iSkinID));
    }

    private IEnumerator<Wait> Shine(int skin)
    {
        // The cards are new, too, and find their places at the end of the frame.
        yield return Wait.Frame;
        if (mParticleSys.Exists() && Cards().Find(card => card.Skin?.iSkinID == skin) is { } better)
        {
            mParticleSys.Object.Position = better.Center;
            mParticleSys.Play();
        }
    }

    private void Mark() => Cards().ForEach(card => card.SetSelectState(card.Skin?.iSkinID == _selected));

    private List<Pimm_SkinItemScript> Cards() => mGrid.IfExists()?.GetAllBelow<Pimm_SkinItemScript>(hidden: true) ?? [];
}
