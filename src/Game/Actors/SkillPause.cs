namespace Pimm.Game.Actors;

/// <summary>
/// A big skill stops everybody but those who take part in it. The room says in one message who that is, and the field is
/// dark as long as there is anybody.
/// </summary>
internal static class SkillPause
{
    private static readonly Static<(bool IsTold, bool IsOn)> Told = new(() => default);

    public static void Begin() => Told.Value = default;

    /// <param name="movesOn">Somebody goes on in the pause, or no longer.</param>
    public static void Note(bool movesOn) => Told.Value = (true, Told.Value.IsOn || movesOn);

    public static void End()
    {
        if (Told.Value.IsTold)
        {
            BattleStage.Screen?.SetSuperSkillMaskState(Told.Value.IsOn);
        }
    }
}
