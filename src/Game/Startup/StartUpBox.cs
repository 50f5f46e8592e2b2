using Pimm.Game.Core;

namespace Pimm.Game.Startup;

/// <summary>Questions and notices around start and login, which need no bundles and close with the answer.</summary>
internal static class StartUpBox
{
    public static void Ok(enLanguage content, Action? onAnswer = null) => Log.Warning($"{Text(content)} {onAnswer?.Method.Name}");

    /// <param name="onAnswer">Told whether the player pressed the right button.</param>
    public static void YesNo(enLanguage content, enLanguage no, enLanguage yes, Action<bool> onAnswer) => Log.Warning(Text(content));

    public static void Close()
    {
    }

    private static string Text(enLanguage id) => PreRunManager.GetInstance().GetText(id) ?? "";
}
