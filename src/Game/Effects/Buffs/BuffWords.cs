using Pimm.Core.Events;
using Pimm.Game.Actors;
using Pimm.Game.Config;

namespace Pimm.Game.Effects;

/// <summary>What the words in a buff's cells mean for its looks. Most of them only matter to the room.</summary>
internal static class BuffWords
{
    private const string Energy = "能量增加值", Stealth = "隐身", NoSkills = "禁止使用技能";

    /// <summary>Stealth and the ban on skills, as values that a buff changes.</summary>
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
            for (var i = 0; i < words.Length; i++)
            {
                switch (words[i])
                {
                    // Only what comes again and again is counted on the tank.
                    case Energy when row.mIntervalTime > 0 && i + 1 < words.Length && Cells.Int(words[i + 1], -1) is >= 0 and var amount:
                        CountEnergy(tankActor, amount, row.mIntervalTime / 1000, bAdd);
                        i++;
                        break;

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

    private static void CountEnergy(TankActor tankActor, int amount, int seconds, bool bAdd)
    {
        if (TankActorManager.GetLocalPlayer()?.IsFriend(tankActor, tankActor.GetRoomSide()) != true)
        {
            return;
        }

        if (bAdd)
        {
            tankActor.Object.Ensure<TankAdditionalEnergyScript>().AddEnergyNum(amount, seconds);
        }
        else
        {
            tankActor.Object.Get<TankAdditionalEnergyScript>()?.Destroy();
        }
    }

    /// <summary>Half there for those who may see it. Whom grass hides stays hidden when it ends.</summary>
    private static void Hide(TankActor tankActor, bool bAdd)
    {
        var appears = !bAdd && !tankActor.mIsHiddenState;
        foreach (var part in tankActor.mNeedHidden)
        {
            part.Get<TankSkinGet>()?.SetBuffMaterial(bAdd);
            part.Active |= appears;
        }

        if (appears && tankActor.Object.IsShown)
        {
            tankActor.mUIName?.Object.Active = true;
        }
    }
}
