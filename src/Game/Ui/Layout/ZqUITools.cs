using Pimm.Engine.Drawing;

namespace Pimm.Game.Ui;

/// <summary>The size of the screen in the units of the interface, and places for boxes that must not leave it.</summary>
public sealed class ZqUITools
{
    public static readonly ZqUITools Instance = new();

    // How far from a finger a box stands.
    private const int TouchGap = 40;

    private ZqUITools()
    {
    }

    public int aspectWidth => 1136;

    public int aspectHeight => 640;

    public float m_defaultAspectRatio => aspectWidth / (float)aspectHeight;

    public float m_currentAspectRatio => m_width / m_height;

    public float m_width => Screen.Width;

    public float m_height => Screen.Height;

    /// <summary>Narrow windows keep the width that screens are designed for, wide ones the height.</summary>
    public int m_realWidth => IsNarrow ? aspectWidth : (int)MathF.Round(m_currentAspectRatio * aspectHeight);

    public int m_realHeight => IsNarrow ? (int)MathF.Round(aspectWidth / m_currentAspectRatio) : aspectHeight;

    private bool IsNarrow => m_currentAspectRatio < m_defaultAspectRatio;

    /// <summary>From pixels to units, both from the lower left.</summary>
    public Vector3 GetScreenPosition(Vector3 position) => new(position.X * m_realWidth / m_width, position.Y * m_realHeight / m_height, 0);

    /// <summary>From units to pixels.</summary>
    public Vector3 SetScreenPosition(Vector3 position) => new(position.X * m_width / m_realWidth, position.Y * m_height / m_realHeight, 0);

    /// <summary>Where a box that hangs below a point has to stand so that all of it is seen. Points are those of the camera's world.</summary>
    public Vector3 GetDealScreenPositon(Vector3 worldPosition, int boxWidth, int boxHeight, Camera camera)
    {
        var point = GetScreenPosition(camera.WorldToScreen(worldPosition));
        var half = boxWidth * 0.5f;
        var x = point.X < half ? half : Math.Min(point.X, m_realWidth - half);
        var y = point.Y < boxHeight ? boxHeight : Math.Min(point.Y, m_realHeight);
        return ToWorld(x, y, camera);
    }

    /// <summary>Where a box that a finger has opened has to stand: above the finger or, where there is no room, below it.</summary>
    public Vector3 GetTouchScreenPositon(Vector3 worldPosition, int boxWidth, int boxHeight, Camera camera)
    {
        var point = GetScreenPosition(camera.WorldToScreen(worldPosition));
        var half = boxWidth / 2;
        var x = point.X < half ? half : Math.Min(point.X, m_realWidth - half);
        var top = Keep(point.Y + TouchGap + boxHeight);
        var coversFinger = point.Y > top - boxHeight && point.Y < top;
        return ToWorld(x, Keep(coversFinger ? point.Y - TouchGap : top), camera);

        float Keep(float y) => Math.Min(Math.Max(y, boxHeight), m_realHeight);
    }

    private Vector3 ToWorld(float x, float y, Camera camera) =>
        camera.ScreenToWorld(SetScreenPosition(new Vector3(x, y, 0))) with { Z = 0 };
}
