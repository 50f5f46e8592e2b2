using Pimm.Engine.Ui;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Settings;

/// <summary>A language to choose.</summary>
public sealed class UILanguageSelectItem : ZqBaseCellScript
{
    public Label? mLanguageName;
    public SceneObject? mSelectObj;

    public void SetDisPlay(Rows.LocalizationItem item) => mLanguageName.IfExists()?.Text = item.mLanguageDes;

    public void SetSelect(bool isSelect) => mSelectObj.IfExists()?.Active = isSelect;
}
