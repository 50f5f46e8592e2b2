using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;

namespace Pimm.Game.Screens.WorldMap;

/// <summary>The name plate of an area: passed, where the player is, or still closed.</summary>
public sealed class AreaNameScript : Component
{
    private static readonly Color Closed = Color.FromBytes(94, 94, 94);
    private static readonly Color ClosedName = Color.FromBytes(224, 224, 224);

    public SceneObject? mUnLockObj;
    public Sprite? mLockObj;
    public Sprite? mSpriteBG;
    public Sprite? mSpriteBG2;
    public Label? mLabelName;
    public Label? mLabelNum;

    private Rows.PvELevelItem? areaItem;

    public int id { get; private set; }

    public bool isLock { get; private set; }

    public void OnClick() => Object.GetAbove<WorldMapScript>()?.OnAreaClick(this);

    /// <summary>Where many plates stand side by side, one says its name.</summary>
    public void ShowName(bool isShown) => mUnLockObj.IfExists()?.Active = isShown;

    public string GetAreaName() => LocManager.GetInstance().GetText(areaItem?.mAreaName ?? 0) ?? "";

    /// <param name="node">The stage that the player has to win next. Beyond the last one all areas are passed.</param>
    public void SetDisplay(int area, int node)
    {
        var levels = PVEFactory.GetInstance();
        (id, isLock) = (area, false);
        areaItem = levels.GetAreaInfo(area);
        if (areaItem is null || (levels.PvELevelItem(node) ?? levels.LastOfMap()) is not { } now)
        {
            return;
        }

        isLock = now.mAreaId < area;
        mUnLockObj.IfExists()?.Active = true;
        mLockObj.IfExists()?.Object.Active = isLock;
        mLabelNum.IfExists()?.Object.Active = !isLock;
        mLabelNum.IfExists()?.Text = area.ToString(CultureInfo.InvariantCulture);
        if (mLabelName.Exists())
        {
            (mLabelName.Text, mLabelName.Color) = (GetAreaName(), isLock ? ClosedName : Color.White);
        }

        mSpriteBG.IfExists()?.Image = isLock ? "ic_map_circle_3" : now.mAreaId == area ? "ic_map_circle_2" : "ic_map_circle_1";
        mSpriteBG2.IfExists()?.Color = isLock ? Closed : Color.White;
    }
}
