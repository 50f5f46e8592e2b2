using Pimm.Engine.Drawing;

namespace Pimm.Game.Trials;

/// <summary>The bricks of which a map is to be made.</summary>
public sealed class GenerateMap : Component
{
    public List<Template> mBrickList = [];
}

/// <summary>A grid of cells.</summary>
public sealed class MapGen : Component
{
    public int iRow;
    public int iCol;
    public float fCellW;
    public float fCellH;
}

/// <summary>Where somebody wants to go, and the line that shows the way.</summary>
public sealed class PathFind : Component
{
    public SceneObject? mTarget;
    public string mNavFileName = "";
    public Vector3 mLastPosition;

    [NotAValue]
    public Trail? mLineRender { get; private set; }

    protected override void FirstFrame() => mLineRender = Object.Get<Trail>();
}

/// <summary>One player's result of one game, for a server that keeps records.</summary>
public sealed class RecordBaseData
{
    public int iTankId { get; set; }

    public int iKillCount { get; set; }

    public int iRank { get; set; }

    public int iRule { get; set; }

    public bool bCustomGame { get; set; }

    public bool bWin { get; set; }
}
