using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Maps;

namespace Pimm.Game.Base;

/// <summary>The sign over the temple that the player has chosen: what it costs to let it grow.</summary>
public sealed class UpgradeBuild : Component, IFollowsWorld
{
    /// <summary>Up to here, the panel of what is chosen lies over the picture.</summary>
    private const float Panel = 270;

    private static readonly Vector3 Above = new(0, 2.2f, 0);

    public Label? mCost;

    /// <summary>The temple.</summary>
    [NotAValue]
    public SceneObject? mBlock { get; private set; }

    private static TileMapEditorManager Island => TileMapEditorManager.GetInstance();

    public void SetDisplay(SceneObject block)
    {
        mBlock = block;
        mCost.IfExists()?.Text = ElementFactory.GetInstance().GetBoxCost(TileMapEdit.GetBlockId(block)).ToString(CultureInfo.InvariantCulture);
    }

    public void OnUpgrade()
    {
        foreach (var open in Island.UpgradeSignTapped)
        {
            open(this);
        }
    }

    /// <summary>The player has turned to something else, or has the temple in his hand.</summary>
    protected override void EachFrame()
    {
        if (!mBlock.Exists() || Island.CurBlock != mBlock || Island.m_bDragBlock)
        {
            Object.Destroy();
        }
    }

    /// <summary>It goes out of the picture together with the temple, but never under a button.</summary>
    protected override void FrameEnd()
    {
        if (!mBlock.Exists() || Island.EditCamera.IfExists() is not { } camera)
        {
            return;
        }

        var (seen, size) = (camera.WorldToScreen(mBlock.Position + Above).AsVector2(), new Vector2(Screen.Width, Screen.Height));
        Object.LocalScale = Island.IsInSight && Vector2.Clamp(seen, Vector2.Zero, size) == seen ? Vector3.One : Vector3.Zero;
        Object.Position = Interface.ToWorld(HomeView.BesideButtons(seen, Panel)) with { Z = Object.Position.Z };
    }
}
