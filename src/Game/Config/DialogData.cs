namespace Pimm.Game.Config;

/// <summary>A sentence that somebody says.</summary>
/// <param name="strContext">Said in place of the row's own text, if it isn't empty.</param>
public readonly record struct DialogData(Rows.GuideDialogSentenceItem dialogSentenceItem, string strContext = "");
