using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

/// <summary>Shows what is chosen, and all choices below it when it is touched.</summary>
public sealed class PopListScript : Component
{
    /// <summary>Holds the choices while the list is open, and arranges them.</summary>
    public SceneObject? mGrid;

    /// <summary>Everything else on the screen: touched while the list is open, it closes it.</summary>
    public SceneObject? mOutside;
    public Label? mDes;
    public Template? mItemPfb;

    private List<PopListItemData>? mDatas;
    private Action<PopListItemData>? onChange;

    public bool isOpen { get; private set; }

    /// <param name="datas">The choices; null keeps those that are there, and the text as well.</param>
    /// <param name="des">The text of the present choice.</param>
    /// <param name="c">Told when the player has chosen.</param>
    public void Init(List<PopListItemData>? datas, string? des, Action<PopListItemData>? c)
    {
        if (datas is not null)
        {
            mDatas = datas;
            mDes.IfExists()?.Text = des;
        }

        onChange = c;
        Open(false);
    }

    public void Toggle()
    {
        if (mDatas is not { Count: > 0 })
        {
            return;
        }

        Open(!isOpen);
        if (!isOpen || !mGrid.Exists())
        {
            return;
        }

        foreach (var item in mGrid.Children.ToArray())
        {
            item.Destroy();
        }

        foreach (var data in mDatas)
        {
            mItemPfb?.Create(mGrid).Get<PopListItemScript>()?.SetDisplay(data, OnItemClick);
        }
    }

    public void OnItemClick(PopListItemData data)
    {
        mDes.IfExists()?.Text = data.Str;
        Open(false);
        onChange?.Invoke(data);
    }

    public void Show(PopListItemData data) => Log.Info(data.Str);

    private void Open(bool open)
    {
        isOpen = open;
        mGrid.IfExists()?.Active = open;
        mOutside.IfExists()?.Active = open;
    }
}
