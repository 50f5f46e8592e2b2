using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

public sealed class PopListItemScript : Component
{
    public Label? mDes;

    private Action<PopListItemData>? onClick;
    private PopListItemData? mData;

    public void SetDisplay(PopListItemData data, Action<PopListItemData> c)
    {
        (mData, onClick) = (data, c);
        mDes.IfExists()?.Text = data.Str;
    }

    public void OnBtnClick()
    {
        if (mData is not null)
        {
            onClick?.Invoke(mData);
        }
    }
}
