using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Stages;

/// <summary>Chooses the kind of a battle of one's own, and one of the maps that there are for it.</summary>
public sealed class UITypeSwitch : Component
{
    private const int Duel = 2;

    /// <summary>One of each for a kind: everybody for himself, teams, one against one.</summary>
    public List<Sprite> mSprites = [];
    public List<Label> mLabels = [];

    public SceneObject? mGrid;
    public ScrollView? mScrllView;
    public Template? mMapSelectItemPfb;
    public SceneObject? mFightJoinBtn;

    private readonly List<MapSelectItemScript> mapItemObjList = [];
    private List<Rows.SceneItem> mapList = [];
    private int mSelectIndex = -1;
    private int mMapIndex;

    public void SetDisplay(int iDefaultIndex) => Set(iDefaultIndex);

    public void OnTypeClickEvent(int type) => Set(type);

    public int GetSelectIndex() => mSelectIndex;

    /// <summary>The chosen map; 0 while there is none, and then no battle can be made.</summary>
    public int GetMapId() => mapList.ElementAtOrDefault(mMapIndex)?.mID ?? 0;

    public void OnLeftBtnClick() => MapClick(Math.Max(mMapIndex - 1, 0));

    public void OnRightBtnClick() => MapClick(Math.Min(mMapIndex + 1, mapItemObjList.Count - 1));

    public void MapClick(int mapIndex)
    {
        mMapIndex = Math.Max(mapIndex, 0);
        for (var i = 0; i < mapItemObjList.Count; i++)
        {
            mapItemObjList[i].SetHighLight(i == mMapIndex);
        }
    }

    /// <summary>Each kind begins with its first map. Choosing the same one again changes nothing.</summary>
    private void Set(int iSelectIndex)
    {
        if (iSelectIndex == mSelectIndex)
        {
            return;
        }

        mSelectIndex = iSelectIndex;
        mapItemObjList.Clear();
        mapList = SceneFactory.GetInstance().GetSceneItemListByType(iSelectIndex);
        if (mGrid.Exists())
        {
            mGrid.DestroyChildren();
            foreach (var map in mapList)
            {
                if (mMapSelectItemPfb?.Create(mGrid)?.Get<MapSelectItemScript>() is { } tile)
                {
                    tile.SetDisplay(map.mID, mapItemObjList.Count, MapClick);
                    mapItemObjList.Add(tile);
                }
            }
        }

        mScrllView.IfExists()?.BackToStart();
        MapClick(0);
        for (var type = 0; type < mSprites.Count && type < mLabels.Count; type++)
        {
            mSprites[type].Image = type == iSelectIndex ? "tab_on" : "tab";
            mLabels[type].Text = UIGameListItem.NameOf((RoomGameRule)type) is { } name ? LocManager.GetInstance().GetText(name) : "";
        }

        mFightJoinBtn.IfExists()?.Active = iSelectIndex != Duel;
    }
}
