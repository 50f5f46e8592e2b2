using Pimm.Game.Languages;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Settings;

/// <summary>Lets the player choose a language. Everything changes at once.</summary>
public sealed class UILanguageSelect : Component
{
    public ZqGridScript? mGrid;

    private readonly List<Rows.LocalizationItem> localizationList = [];

    /// <summary>May be called again while the screen is open.</summary>
    public void Open()
    {
        if (!mGrid.Exists())
        {
            return;
        }

        mGrid.onSetCell -= HandleSetCell;
        mGrid.onSetCell += HandleSetCell;
        mGrid.onCellClick -= HandleCellClick;
        mGrid.onCellClick += HandleCellClick;
        localizationList.Clear();
        localizationList.AddRange(LocManager.GetInstance().GetAllLanguageList());
        if (localizationList.Count > 0)
        {
            mGrid.SetCount(localizationList.Count, true);
        }
    }

    public void OnCloseClick() => UILanguageSelectSgl.PopHidden();

    private void HandleSetCell(ZqBaseCellScript cell)
    {
        if (cell is UILanguageSelectItem item)
        {
            var language = localizationList[cell.Index];
            item.SetDisPlay(language);
            item.SetSelect(language.mID == (int)LocManager.GetInstance().GetLanguage());
        }
    }

    private void HandleCellClick(int row, int col, SceneObject cell)
    {
        var chosen = localizationList[mGrid!.IndexOf(row, col)];
        foreach (var item in mGrid.Object.GetAllBelow<UILanguageSelectItem>())
        {
            item.SetSelect(item.Object == cell);
        }

        var texts = LocManager.GetInstance();
        var old = texts.GetLanguage();
        texts.SetLanguage((enLocalization)chosen.mID);
        texts.LanguageConfigChange((int)old, chosen.mID);
    }
}

[Screen("LanguageSelect", enFuncName.enFuncName_Language)]
public sealed class UILanguageSelectSgl : ScreenSgl<UILanguageSelectSgl, UILanguageSelect>
{
    public void Open() => Show()?.Open();
}
