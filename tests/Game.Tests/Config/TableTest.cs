using System.Text;
using Pimm.Game.Player;
using Pimm.Shared.Rules;
using Pimm.Shared.Tables;

namespace Pimm.Game.Tests.Config;

/// <summary>A test with small tables of its own. All others have no rows. Every template called "model..." exists.</summary>
public abstract class TableTest : GameTest
{
    /// <summary>Starts the game's tables with these, each given as CSV. "Texts" are the English ones, and an unknown name is a language.</summary>
    protected static void Load(params (string Name, string Csv)[] tables)
    {
        var files = tables.ToDictionary(
            table => table.Name,
            table => (TableInfo.All.GetValueOrDefault(table.Name) ?? TableInfo.All["Language"]).Pack(table.Csv, table.Name));
        files.TryAdd("Localization", TableInfo.All["Localization"].Pack("mID,mLanguage\n2,Texts", "Localization"));
        Assets.Open(new Store(files));
        TableOwners.Init();
    }

    /// <summary>Logs a player in, with these heroes.</summary>
    protected static Actor LogIn(params TankItemInfo[] heroes)
    {
        GameManager.GetInstance().CreateActorFromNet("me");
        var actor = GameManager.GetInstance().GetActor()!;
        actor.GetSubSystem<TankSystem>()!.mTankItemInfoList.AddRange(heroes);
        return actor;
    }

    /// <summary>Properties as "Power 3, Hp 120".</summary>
    protected static string Text(IEnumerable<KeyValuePair<Pimm_Role_Property, int>> properties) =>
        string.Join(", ", properties.Select(property => $"{property.Key.ToString()["Pimm_Role_Property_".Length..]} {property.Value}"));

    private sealed class Store(Dictionary<string, byte[]> files) : IAssetStore
    {
        public IReadOnlyCollection<string> Names => [.. files.Keys.Select(name => "tables/" + name)];

        public ReadOnlyMemory<byte>? Read(string folder, string name) => folder switch
        {
            "tables" => files.GetValueOrDefault(name, []),
            "templates" when name.StartsWith("model") => Encoding.UTF8.GetBytes($"<Object name='{name}'/>"),
            _ => (ReadOnlyMemory<byte>?)null,
        };
    }
}
