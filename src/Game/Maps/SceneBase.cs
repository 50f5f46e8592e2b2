using Pimm.Game.Audio;
using Pimm.Game.Config;

namespace Pimm.Game.Maps;

/// <summary>What a block shows of itself: it stretches when it is put down, and has signs for what it wants.</summary>
public sealed class SceneBase : Component
{
    private static readonly Keys<float> Stretch = new((0, 0), (0.5f, 1), (1, 0));

    private SceneObject? m_UpgradeHint;
    private SceneObject? m_ResGatherHint;

    /// <summary>The sign for a building that can grow. Hidden at first.</summary>
    public SceneObject? UpgradeHint => m_UpgradeHint = m_UpgradeHint.IfExists() ?? AddHidden("upgrade_hint");

    /// <summary>The sign for a building that has something to give, if its kind has one. Hidden at first.</summary>
    public SceneObject? ResGatherHint => m_ResGatherHint = m_ResGatherHint.IfExists()
        ?? (BuildingLvUpFactory.GetInstance().BuildingLvUpItem(TileMapEdit.GetBlockId(Object)) is { mGatherIcon.Length: > 0 } row ? AddHidden(row.mGatherIcon) : null);

    /// <summary>The block has been put down.</summary>
    public void OnPut()
    {
        SetAnimator();
        if (PlayerFactory.GetInstance().GetBlockItem(TileMapEdit.GetBlockId(Object)) is { mBlockPutSoundID: > 0 } row)
        {
            ZqAudioSgl.GetInstance().PlayUISoundEffect((enSound)row.mBlockPutSoundID);
        }
    }

    /// <summary>The model stretches and comes back, one time after the other.</summary>
    public void SetAnimator()
    {
        if (Object.Get<OrientedBlock>()?.Centre_Alone.IfExists() is { } model && model.Get<TweenScale>() is not { Enabled: true })
        {
            var pop = model.Ensure<TweenScale>();
            (pop.From, pop.To) = (model.LocalScale, model.LocalScale * new Vector3(1, 1.25f, 1));
            (pop.Duration, pop.Curve) = (0.5f, Stretch);
            pop.Restart();
        }
    }

    private SceneObject? AddHidden(string template)
    {
        var hint = Templates.Create(template, Object);
        hint?.Active = false;
        return hint;
    }
}
