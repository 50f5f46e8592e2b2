using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Creatures;

/// <summary>A creature that a hero could take along, with the hero that carries it so far.</summary>
public sealed class PimmItemScript : ZqBaseCellScript
{
    private const int TakeOver = 374, TakeAlong = 1780;

    public PrepareHeroItemScript? mPrepareHeroItem;
    public Label? mLabelItemName;
    public Label? mLabelFightValue;
    public SceneObject? mWearObj;
    public DraskHeroItemScript? mHeroItem;
    public Sprite? mSpriteBtn;
    public Label? mLabelOperationBtn;

    private int mPimmUUID;

    public int GetPimmUUID() => mPimmUUID;

    public void SetDisPlay(int pimmUUID, int iRoleUUID)
    {
        mPimmUUID = pimmUUID;
        if (GameTool.GetActorAIByUUID(pimmUUID) is not { } creature)
        {
            return;
        }

        mPrepareHeroItem.IfExists()?.SetDisPlay(creature.m_BlockId);
        mLabelItemName.IfExists()?.Text = ElementFactory.NameOf(ElementFactory.GetInstance().ElementItem(creature.m_BlockId));
        mLabelFightValue.IfExists()?.Text =
            GameTool.Grouped(PimmDetailScript.ValueFor(creature.m_BlockId, TankSystem.GetTankItemInfoByUUID(iRoleUUID)));

        var carrier = GameTool.GetTankItemInfoByPimmUUID(pimmUUID);
        if (carrier is not null)
        {
            mHeroItem.IfExists()?.SetDisPlay(carrier, -1);
        }

        mWearObj.IfExists()?.Active = carrier is not null;
        mSpriteBtn.IfExists()?.Image = carrier is null ? "btn_green" : "btn_blue";
        mLabelOperationBtn.IfExists()?.Text = LocManager.GetInstance().GetText(carrier is null ? TakeAlong : TakeOver);
    }

    /// <summary>The button says the same as a click on the cell.</summary>
    public void OnWearClick() => OnCellOnClick();

    /// <summary>A touch on the picture says the same as a click on the cell.</summary>
    protected override void Created()
    {
        base.Created();
        mPrepareHeroItem.IfExists()?.Object.Get<HitArea>()?.Enabled = false;
    }
}
