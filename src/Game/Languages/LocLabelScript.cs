using Pimm.Engine.Ui;

namespace Pimm.Game.Languages;

/// <summary>
/// Gives a label a text by its name in <see cref="enLanguage"/> or by its number, which goes before. Templates can also
/// write the number into the label itself.
/// </summary>
public sealed class LocLabelScript : Component
{
    public int mLanguageID;
    public enLanguage mLanguage = enLanguage.KEY_YES;
    public Label? mLabel;

    protected override void Created()
    {
        var label = mLabel.Exists() ? mLabel : Object.Get<Label>();
        if (label.Exists())
        {
            // The label itself takes it anew when the language changes.
            label.TextId = mLanguageID != 0 ? mLanguageID : (int)mLanguage;
        }
    }
}
