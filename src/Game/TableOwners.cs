using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Startup;
using Pimm.Game.Ui;

namespace Pimm.Game;

/// <summary>Hands the tables to those who answer from them, once the bundles are open.</summary>
public static class TableOwners
{
    /// <summary>What begins as soon as the tables are there. The game sets it at its start.</summary>
    [field: OutlivesGame]
    public static Action? Next { get; set; }

    private static readonly Action[] Owners =
    [
        () => UIRootCacheManager.GetInstance().Initlize(),
        () => LocManager.GetInstance().Initlize(),
        () => NameManager.GetInstance().Initlize(),
        () => ReservedWordsManager.GetInstance().Initlize(),
        () => SegmentManager.GetInstance().Initlize(),
        () => TeamSegmentManager.GetInstance().Initlize(),
        () => BuffFactory.GetInstance().Initlize(),
        () => SkillFactory.GetInstance().Initlize(),
        () => ShopFactory.GetInstance().Initlize(),
        () => ItemFactory.GetInstance().Initlize(),
        () => TankFactory.GetInstance().Initlize(),
        () => WelfareFactory.GetInstance().Initlize(),
        () => SceneFactory.GetInstance().Initlize(),
        () => PlayerFactory.GetInstance().Initlize(),
        () => FightTeamFactory.GetInstance().Initlize(),
        () => SoundManager.GetInstance().Initlize(),
        () => MailFactory.GetInstance().Initlize(),
        () => DailyTaskFactory.GetInstance().Initlize(),
        () => RuneFactory.GetInstance().Initlize(),
        () => BuildingLvUpFactory.GetInstance().Initlize(),
        () => GuideFactory.GetInstance().Initlize(),
        () => PVEFactory.GetInstance().Initlize(),
        () => ElementFactory.GetInstance().Initlize(),
        () => HelpInforFactory.GetInstance().Initlize(),
        () => Next?.Invoke(),
    ];

    /// <summary>
    /// Gives every owner its tables before it returns, and reads in the next frame what only battles ask for.
    /// </summary>
    public static void Init() => GameRes.GetInstance().Run(InitlizeImplement());

    private static IEnumerator<Wait> InitlizeImplement()
    {
        foreach (var fill in Owners)
        {
            try
            {
                fill();
            }
            catch (Exception exception)
            {
                // The others still get theirs.
                Log.Error("An owner of tables can't start", exception);
            }
        }

        yield return Wait.Frame;

        GameRes.ReadAll();
        AdManager.GetInstance().EnableAd(true);
    }
}
