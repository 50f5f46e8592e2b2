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

    /// <summary>The sign of a building that could grow.</summary>
    private SceneObject? m_UpgradeHint;
    private SceneObject? _arrow;
    private double _chosenAt;

    [NotAValue]
    public bool mIsSelect { get; private set; }

    /// <summary>The player has chosen the block, or no longer does.</summary>
    public void SetEditState(bool bSelected)
    {
        (mIsSelect, _chosenAt) = (bSelected, Clock.RealNow);
        Show(ref _arrow, "jiantou", bSelected);
        m_UpgradeHint.IfExists()?.Active = false;
        Lighten(0);
    }

    /// <summary>Says that a building could grow, or no longer does. Not while it is chosen: then its buttons say so.</summary>
    public void ShowUpgradeHint(bool canUpgrade) => Show(ref m_UpgradeHint, "upgrade_hint", canUpgrade && !mIsSelect);

    /// <summary>The block has been put down.</summary>
    public void OnPut()
    {
        SetAnimator();
        if (PlayerFactory.GetInstance().GetBlockItem(TileMap.KindOf(TileMapEdit.GetBlockId(Object))) is { mBlockPutSoundID: > 0 } row)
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

    /// <summary>Shows a sign over the middle of the block.</summary>
    private void Show(ref SceneObject? sign, string template, bool isShown)
    {
        if (isShown && !sign.Exists() && Object.Get<OrientedBlock>() is { } block)
        {
            sign = Templates.Create(template, Object);
            sign.IfExists()?.LocalPosition = new Vector3((1 - block.m_blockSizeX) / 2f, block.Height, (1 - block.m_blockSizeY) / 2f);
        }

        sign.IfExists()?.Active = isShown;
    }
}
