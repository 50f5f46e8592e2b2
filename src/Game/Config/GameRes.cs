using System.Collections;
using Pimm.Core;
using Pimm.Core.Bundles;
using Pimm.Game.Audio;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Startup;
using Pimm.Game.Ui;
using Pimm.Shared.Tables;

namespace Pimm.Game.Config;

/// <summary>The tables of the open bundles, and the start-up that hands them to those who answer from them.</summary>
public sealed class GameRes : ZqSingleton<GameRes>
{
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
    ];

    /// <summary>For the rules that the server reckons by too.</summary>
    public static GameTables Tables => BundleTables.Now;

    /// <summary>
    /// Gives every owner its tables before it returns, and reads in the next frame what only battles ask for.
    /// </summary>
    public static void Init() => GetInstance().Run(InitlizeImplement());

    /// <summary>
    /// Reads all tables anew on other threads, so that <see cref="Init"/> has nothing to wait for. For the time between
    /// the opening of the bundles and the login.
    /// </summary>
    public static Task ReadAhead()
    {
        var tables = BundleTables.OpenAnew();
        return Task.Run(() => ReadAll(tables));
    }

    /// <summary>The rows of a table by key, in the order of the file. A missing table has none, and the log has said so.</summary>
    /// <param name="strTableName">Only for the texts, whose tables all have the same rows.</param>
    public static IReadOnlyDictionary<int, TRow> GetData<TRow>(string? strTableName = null)
        where TRow : class, new() => Tables.Rows<TRow>(strTableName);

    /// <summary>The same for a row class that is only known while the program runs. Its values are a list too.</summary>
    public static IDictionary GetData(Type type) => Tables.Rows(type);

    private static void ReadAll(GameTables tables)
    {
        var languages = tables.Rows<LocalizationItem>().Values.Select(language => (Action)(() => tables.Rows<LanguageItem>(language.mLanguage)));
        var others = TableInfo.All.Values.Where(table => table.RowType != typeof(LanguageItem))
            .Select(table => (Action)(() => tables.Rows(table.RowType)));
        Parallel.Invoke([.. languages, .. others]);
    }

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

        ReadAll(Tables);
        AdManager.GetInstance().EnableAd(true);
    }
}
