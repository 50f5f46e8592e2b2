using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

public sealed class InfoShowScript : Component
{
    private const int CellsInFirstRow = 3;
    private const int OneMoment = 366;
    private const float CellScale = 0.8f;

    public HitArea? mCloseArea;
    public SceneObject? mRootObj;
    public Widget? mBg;
    public SceneObject? mType1Obj;
    public Label? mLabelTitle;
    public Label? mLabelContext;
    public Label? mLabelContext2;

    public SceneObject? mPropertyGrid;
    public Template? mRolePropertyPrefab;
    public SceneObject? mUIGrid1;
    public SceneObject? mUIGrid2;
    public Template? mBagItemPrefab;

    private readonly List<SceneObject> _added = [];
    private bool mInit;

    /// <inheritdoc cref="InfoShowSgl.Open"/>
    public void Open(
        string strContext,
        Vector3 position,
        int iDepth,
        int iSortingOrder,
        int iPanelDepth,
        float fTime,
        InfoShowType enType,
        IReadOnlyDictionary<Pimm_Role_Property, int>? dic,
        List<ShopItemInfo>? list)
    {
        Begin(isPlain: false, iDepth, iSortingOrder, iPanelDepth);
        var (title, text) = strContext.Split('\n', 2) is [var first, var rest]
            ? (first, rest)
            : (LocManager.GetInstance().GetText(OneMoment), strContext);
        mLabelTitle.IfExists()?.Text = title;
        if (enType == InfoShowType.InfoShowType_Trophy)
        {
            AddItems(list ?? []);
        }
        else if (enType != InfoShowType.InfoShowType_Normal)
        {
            text = "";
            AddProperties(dic);
        }

        if (mLabelContext.Exists())
        {
            (mLabelContext.Text, mLabelContext.Object.Active) = (text, text.Length > 0);
        }

        End(position, fTime);
    }

    /// <inheritdoc cref="InfoShowSgl.Open2"/>
    public void Open2(string strContext, Vector3 position, int iDepth, int iSortingOrder, int iPanelDepth, float fTime)
    {
        Begin(isPlain: true, iDepth, iSortingOrder, iPanelDepth);
        mLabelContext2.IfExists()?.Text = strContext;
        End(position, fTime);
    }

    public void OnCloseClick() => InfoShowSgl.Hidden();

    private void Begin(bool isPlain, int iDepth, int iSortingOrder, int iPanelDepth)
    {
        _added.ForEach(item => item.Destroy());
        _added.Clear();
        mType1Obj.IfExists()?.Active = !isPlain;
        mLabelContext2.IfExists()?.Object.Active = isPlain;
        if (Object.Has<Panel>(out var panel))
        {
            (panel.SortingOrder, panel.Depth) = (iSortingOrder, iPanelDepth);
        }

        if (!mInit)
        {
            mInit = true;
            Widget.ShiftDepth(Object, iDepth);
        }
    }

    private void AddProperties(IReadOnlyDictionary<Pimm_Role_Property, int>? properties)
    {
        foreach (var (property, value) in properties ?? new Dictionary<Pimm_Role_Property, int>())
        {
            if (Add<Pimm_RoleProperty_Item>(mRolePropertyPrefab, mPropertyGrid) is { } row)
            {
                row.SetDisplay(PropertyTexts.NameOf(property), PropertyTexts.ValueOf(property, value), _added.Count - 1);
            }
        }
    }

    private void AddItems(List<ShopItemInfo> items)
    {
        for (var i = 0; i < items.Count; i++)
        {
            if (Add<DraskBagItemScript>(mBagItemPrefab, i < CellsInFirstRow ? mUIGrid1 : mUIGrid2) is { } cell)
            {
                cell.SetDisPlay(items[i]);
                cell.Object.LocalScale = new Vector3(CellScale);
                cell.Object.GetAllBelow<HitArea>(hidden: true).ForEach(area => area.Enabled = false);
            }
        }
    }

    private T? Add<T>(Template? template, SceneObject? parent)
        where T : Component
    {
        if (!parent.Exists() || template?.Create(parent) is not { } made)
        {
            return null;
        }

        _added.Add(made);
        return made.Get<T>();
    }

    private void End(Vector3 position, float fTime)
    {
        foreach (var rows in new[] { mPropertyGrid, mUIGrid1, mUIGrid2 })
        {
            rows.IfExists()?.Active = rows!.Children.Count > 0;
        }

        if (mRootObj.Exists() && mBg.Exists())
        {
            var scale = GrowsInTallWindows.ScaleOf(mBg);
            mRootObj.LocalScale = new Vector3(scale);
            Place(mRootObj, position, mBg.Extent * scale);
        }

        CancelAll();
        mCloseArea.IfExists()?.Enabled = fTime <= 0;
        if (fTime > 0)
        {
            After(fTime, OnCloseClick, realTime: true);
        }
    }

    /// <summary>Hangs the bubble below the point, as far as the window allows.</summary>
    internal static void Place(SceneObject bubble, Vector3 position, Vector2 size)
    {
        if (Interface.Camera.IfExists() is { } camera)
        {
            var (width, height) = ((int)MathF.Ceiling(size.X), (int)MathF.Ceiling(size.Y));
            bubble.Position = ZqUITools.Instance.GetDealScreenPositon(position, width, height, camera);
            bubble.LocalPosition -= new Vector3(0, height / 2f, 0);
        }
    }
}
