using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Creatures;

/// <summary>The place for the creature that a hero carries.</summary>
public sealed class PimmFriendshipItemScript : RolePage
{
    private const int NoFriendForHero = 2678;

    /// <summary>Whether there is a creature that the hero could take along.</summary>
    public Sprite? mSpriteWear;
    public SceneObject? mSpriteLock;
    public PrepareHeroItemScript? mPrepareHeroItem;

    /// <summary>A stronger one is free.</summary>
    public SceneObject? mRedObj;

    private TankItemInfo? mTankItemInfo;

    private static OrderedDictionary<int, ActorAI> Pimms => TileMapEditorManager.GetInstanceWithoutCreate()?.GetAllPimms() ?? [];

    private static int NeededQuality => PlayerFactory.GetInstance().GetGlobalInt(enGlobal.KEY_PIMM_HEROLEVEL);

    public override void SetDisplay(TankItemInfo hero, bool isNew)
    {
        mTankItemInfo = hero;
        var carried = CarriedBy(hero);
        var hasLevel = hero.iHealthLv >= 1;
        mRedObj.IfExists()?.Active = hero.mIsGet && TankSystem.isStrongerPimm(hero.mTankUUID);
        mPrepareHeroItem.IfExists()?.Object.Active = carried.Id > 0;
        mSpriteLock.IfExists()?.Active = carried.Id == 0 && !hasLevel;
        if (mSpriteWear.Exists())
        {
            mSpriteWear.Object.Active = carried.Id == 0 && hasLevel;
            mSpriteWear.Image = hero.iCurQuilty >= NeededQuality && Fitting(hero).Any(creature => !creature.IsEquipped())
                ? "ic_equip_add"
                : "ic_equip_add2";
        }

        if (carried.Id > 0)
        {
            mPrepareHeroItem.IfExists()?.SetDisPlay(carried.Id);
        }
    }

    public void OnFriendshipItemClick()
    {
        if (mTankItemInfo is not { mIsGet: true } hero)
        {
            return;
        }

        if (hero.iCurQuilty < NeededQuality)
        {
            Feedback.Warn(GameTool.NeedsQuality(NeededQuality));
        }
        else if (!Fitting(hero).Any())
        {
            Feedback.Warn(NoFriendForHero);
        }
        else
        {
            var (id, uuid) = CarriedBy(hero);
            PimmDetailSgl.GetInstance().Open(uuid, id, hero.mTankUUID);
        }
    }

    /// <summary>A creature has come or gone: the open window shows what is there now.</summary>
    public void HandlePimmRefreshEvent(int iEventID, object? args)
    {
        if (mTankItemInfo is { } shown && TankSystem.GetTankItemInfoByUUID(shown.mTankUUID) is { } hero)
        {
            SetDisplay(hero, isNew: false);
            if (PimmDetailSgl.HasInstance())
            {
                OnFriendshipItemClick();
            }
        }
    }

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_PIMM_PIMMFRIENDSHIP_REFRESH, HandlePimmRefreshEvent);

        // The creature lies over the place, and takes its touches.
        mPrepareHeroItem.IfExists()?.onCellSelect = (_, _, _) => OnFriendshipItemClick();
    }

    /// <summary>One that these tables lack can't be shown: another one can take its place.</summary>
    private static (int Id, int Uuid) CarriedBy(TankItemInfo hero) =>
        hero.mPimmList is [var creature, ..] && ElementFactory.GetInstance().ElementItem(creature.iSpriteID) is not null
            ? (creature.iSpriteID, creature.iSpriteUUID)
            : default;

    /// <summary>The creatures of the hero's people.</summary>
    private static IEnumerable<ActorAI> Fitting(TankItemInfo hero)
    {
        var race = TankFactory.GetInstance().GetTankItem(hero.mTankID)?.mRaceType ?? 0;
        return Pimms.Values.Where(creature => ElementFactory.GetInstance().ElementItem(creature.m_BlockId)?.mPimmType == race);
    }
}
