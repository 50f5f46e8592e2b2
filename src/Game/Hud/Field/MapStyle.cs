using Pimm.Core;
using Pimm.Engine.Drawing;
using Pimm.Game.Config;

namespace Pimm.Game.Hud;

/// <summary>Puts the picture of a level's region onto the flat ground of a battle.</summary>
public sealed class MapStyle : ZqSingleton<MapStyle>
{
    public Renderer? mMap2D;
    public SceneObject? m2DMapObj;

    public void InitMap()
    {
        var level = CurrentGame.Now.mPVELevelID;
        var style = level < 1 ? 1 : PVEFactory.GetInstance().PvELevelItem(level)?.mMapStyle ?? 1;
        if (mMap2D.Exists() && Assets.Get<Texture>($"Map{style}") is { } texture)
        {
            mMap2D.Material.Texture = texture;
        }

        m2DMapObj.IfExists()?.Active = true;
    }
}
