using Pimm.Core.Events;
using Pimm.Game.Actors;
using Pimm.Game.Config;

namespace Pimm.Game.Effects;

/// <summary>What the words in a buff's cells mean for its looks. Most of them only matter to the room.</summary>
internal static class BuffWords
{
    private const string Stealth = "隐身", NoSkills = "禁止使用技能";

    /// <summary>The same as values that a buff changes.</summary>
    private const string HiddenValue = "Hidden", SilentValue = "Silent";

    public static void Apply(int iBuffID, TankActor tankActor, bool bAdd)
    {
        if (BuffFactory.GetInstance().GetBuffItem(iBuffID) is not { } row)
        {
            return;
        }

        string[] cells =
        [
            row.mNormalEffect1, row.mNormalEffect2, row.mNormalEffect3, row.mNormalEffect4,
            row.mSpecialEffect1, row.mSpecialEffect2, row.mSpecialEffect3, row.mSpecialEffect4,
        ];
        foreach (var words in cells.Where(static cell => cell.Length > 0).Select(static cell => cell.Split('#')))
        {
            foreach (var word in words)
            {
                switch (word)
                {
                    case Stealth or HiddenValue:
                        Hide(tankActor, bAdd);
                        break;

                    case NoSkills or SilentValue:
                        GlobalEventManager.GetInstance().SetEvent(
                            bAdd ? GlobalEventDef.EVENT_GLOBAL_CMD_ADDBUFF : GlobalEventDef.EVENT_GLOBAL_CMD_REMOVEBUFF,
                            $"{NoSkills}#{tankActor.mEntityHandle}");
                        break;
                }
            }
        }
    }

    /// <summary>Half there for those who may see it.</summary>
    private static void Hide(TankActor tankActor, bool bAdd)
    {
        foreach (var part in tankActor.mNeedHidden)
        {
            part.Get<TankSkinGet>()?.SetBuffMaterial(bAdd);
            part.Active |= !bAdd;
        }

        if (!bAdd && tankActor.Object.IsShown)
        {
            tankActor.mUIName?.Object.Active = true;
        }
    }
}
