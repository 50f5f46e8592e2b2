namespace Pimm.Shared.Rules;

/// <summary>Begins what the game itself says in a chat, in the name of a player. Players can't type it.</summary>
public static class GameMark
{
    public const string Text = "System_";

    /// <summary>What is left after a removal may hold the mark again.</summary>
    public static string TakeOut(string typed)
    {
        while (typed.Contains(Text, StringComparison.Ordinal))
        {
            typed = typed.Replace(Text, "", StringComparison.Ordinal);
        }

        return typed;
    }
}
