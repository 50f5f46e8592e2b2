using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Maps;

namespace Pimm.Game.Base;

/// <summary>The sign over a temple: what it costs to let it grow.</summary>
public sealed class UpgradeBuild : Component
{
    public Label? mCost;

    /// <summary>The temple.</summary>
    [NotAValue]
    public SceneObject? mBlock { get; private set; }

    public void SetDisplay(SceneObject block)
    {
        mBlock = block;
        Object.Ensure<Pinned>().Target = block;
        mCost.IfExists()?.Text = ElementFactory.GetInstance().GetBoxCost(TileMapEdit.GetBlockId(block)).ToString(CultureInfo.InvariantCulture);
    }

    public void OnUpgrade()
    {
        foreach (var open in TileMapEditorManager.GetInstance().UpgradeSignTapped)
        {
            open(this);
        }
    }

    /// <summary>The temple may have gone with the sign open.</summary>
    protected override void EachFrame()
    {
        if (!mBlock.Exists())
        {
            Object.Destroy();
        }
    }
}
