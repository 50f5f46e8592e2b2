using Pimm.Game.Config;

namespace Pimm.Game.Effects;

/// <summary>Shows buffs on tanks.</summary>
public static class BuffShow
{
    private static readonly Static<Dictionary<(int Handle, int Buff), BuffEffectCtx>> Shown = new(() => []);

    extension(BuffFactory)
    {
        public static void Clear() => Shown.Value.Clear();

        public static bool bIsAddBuff(int iBuffID, int iHandleID) => Shown.Value.ContainsKey((iHandleID, iBuffID));

        public static void AddBuff(BuffEffectCtx ctc) => Shown.Value.TryAdd((ctc.iHandleID, ctc.iBuffID), ctc);

        public static void UpdateBuff(BuffEffectCtx ctc)
        {
            if (Shown.Value.ContainsKey((ctc.iHandleID, ctc.iBuffID)))
            {
                Shown.Value[(ctc.iHandleID, ctc.iBuffID)] = ctc;
            }
        }

        public static void RemoveBuff(int iBuffID, int iHandleID) => Shown.Value.Remove((iHandleID, iBuffID));
    }
}
