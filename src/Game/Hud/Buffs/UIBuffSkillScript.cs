using Pimm.Game.Actors;
using Pimm.Game.Config;
using Pimm.Game.Ui;

namespace Pimm.Game.Hud;

/// <summary>The skills that the player's tank has picked up on the field. A press uses them.</summary>
public sealed class UIBuffSkillScript : Component
{
    public List<UITextureInfo> mTextureItemIcon = [];

    /// <summary>Says that the slot is full, or empty.</summary>
    public List<SceneObject> mLabelName = [];
    public List<SceneObject> mLabelNoItem = [];

    private TankActor? mTankActor;

    public void OnBuffItemClick1() => Use(0);

    public void OnBuffItemClick2() => Use(1);

    protected override void EachFrame()
    {
        mTankActor = mTankActor.IfExists() ?? TankActorManager.GetLocalPlayer();
        for (var k = 0; k < mTextureItemIcon.Count; k++)
        {
            var skill = SkillFactory.GetInstance().GetSkillItem(SkillAt(k)?.iId ?? 0);
            if (skill is not null)
            {
                // Skills that are no cards have only their own icon.
                mTextureItemIcon[k].SetDisplay(ItemFactory.GetInstance().GetItem(skill.mSkillItemID)?.mUIArtID ?? skill.mSkillIcon);
            }

            mTextureItemIcon[k].Object.Active = skill is not null;
            mLabelName.ElementAtOrDefault(k)?.Active = skill is not null;
            mLabelNoItem.ElementAtOrDefault(k)?.Active = skill is null;
        }
    }

    private TmpSkill? SkillAt(int slot) => mTankActor.IfExists()?.GetCollectBuffArray().ElementAtOrDefault(slot);

    private void Use(int slot)
    {
        if (SkillAt(slot) is { iId: > 0 } skill)
        {
            mTankActor!.UseCollectBuff(skill.iIndex);
        }
    }
}
