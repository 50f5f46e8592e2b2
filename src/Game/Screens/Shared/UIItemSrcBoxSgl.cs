using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>Says where something can be got.</summary>
[Screen("ItemSrcBox", enFuncName.enFuncName_ItemSrcShop)]
public sealed class UIItemSrcBoxSgl : ScreenSgl<UIItemSrcBoxSgl, UIItemSrcBoxScript>
{
    public void Open(int iShopID) => Show()?.Open(iShopID);
}
