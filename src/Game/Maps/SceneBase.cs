using Pimm.Engine.Drawing;
using Pimm.Game.Audio;
using Pimm.Game.Config;

namespace Pimm.Game.Maps;

/// <summary>What a block shows of itself: it stretches when it is put down, breathes while it is chosen, and has signs for what it wants.</summary>
public sealed class SceneBase : Component
{
    private static readonly Keys<float> Stretch = new((0, 0), (0.5f, 1), (1, 0));

    /// <summary>How light a chosen block becomes, and how many seconds a breath takes.</summary>
    private const float Lightest = 0.3f, Breath = 1.2f;

    private SceneObject? m_UpgradeHint;
    private SceneObject? m_ResGatherHint;
    private SceneObject? _arrow;
    private double _chosenAt;

    /// <summary>The sign for a building that can grow. Hidden at first.</summary>
    public SceneObject? UpgradeHint => m_UpgradeHint = m_UpgradeHint.IfExists() ?? AddHidden("upgrade_hint");

    /// <summary>The sign for a building that has something to give, if its kind has one. Hidden at first.</summary>
    public SceneObject? ResGatherHint => m_ResGatherHint = m_ResGatherHint.IfExists()
        ?? (BuildingLvUpFactory.GetInstance().BuildingLvUpItem(TileMapEdit.GetBlockId(Object)) is { mGatherIcon.Length: > 0 } row ? AddHidden(row.mGatherIcon) : null);

    [NotAValue]
    public bool mIsSelect { get; private set; }

    /// <summary>The player has chosen the block, or no longer does.</summary>
    public void SetEditState(bool bSelected)
    {
        (mIsSelect, _chosenAt) = (bSelected, Clock.RealNow);
        if (bSelected && !_arrow.Exists() && Object.Get<OrientedBlock>() is { } block)
        {
            _arrow = Templates.Create("jiantou", Object);
            _arrow.IfExists()?.LocalPosition = new Vector3((1 - block.m_blockSizeX) / 2f, block.Height, (1 - block.m_blockSizeY) / 2f);
        }

        _arrow.IfExists()?.Active = bSelected;
        Lighten(0);
    }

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

    protected override void EachFrame()
    {
        if (mIsSelect)
        {
            Lighten(Lightest * (1 - MathF.Cos((float)((Clock.RealNow - _chosenAt) / Breath % 1) * MathF.Tau)) / 2);
        }
    }

    private void Lighten(float part)
    {
        foreach (var renderer in Object.Get<OrientedBlock>()?.Centre_Alone.IfExists()?.GetAllBelow<Renderer>() ?? [])
        {
            renderer.Material.Flash = Color.White.WithAlpha(part);
        }
    }

    private SceneObject? AddHidden(string template)
    {
        var hint = Templates.Create(template, Object);
        hint?.Active = false;
        return hint;
    }
}
