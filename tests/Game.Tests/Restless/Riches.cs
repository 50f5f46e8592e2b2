using Pimm.Core;
using Pimm.LocalServer;
using Pimm.Shared.Tables;
using Rows = Pimm.Shared.Tables;

namespace Pimm.Game.Tests.Restless;

/// <summary>The account of a player who has been everywhere and owns everything.</summary>
internal static class Riches
{
    private const int Much = 900_000, Some = 20;
    private const int LastStage = 60;

    /// <summary>Some goals of the arena's ladder are reached.</summary>
    private const int PointsInArena = 1200;

    /// <summary>Makes the account, and lets this machine log in with it.</summary>
    /// <param name="options">Of a server that isn't running.</param>
    public static void Create(ServerOptions options)
    {
        using var accounts = new Accounts(options);
        var account = accounts.Create(out var token);
        accounts.Try(account.Id, holding =>
        {
            holding.Account.Profile = new() { strName = "Rosie", iHeadId = 1 };
            Give(holding, options.Tables);
            return true;
        });
        Preferences.Set(LocalConstKey.UserUUID, account.Id);
        Preferences.Set(LocalConstKey.GuestUUID, account.Id);
        Secrets.Set($"LoginToken {account.Id}", token);
    }

    private static void Give(Holding holding, GameTables tables)
    {
        holding.Account.Segment.iGamePVENodeID = LastStage;
        holding.Account.Segment.iValiantPoint = holding.Account.Counts[(int)ArchiveType.en_ArchiveType_Valiant] = PointsInArena;
        foreach (var currency in Enum.GetValues<enPropId>())
        {
            Try(Holding.Money(currency, Much));
        }

        foreach (var item in tables.Rows<Rows.ItemItem>().Keys)
        {
            Try(Holding.Item(item, Some));
        }

        TryAll(enAwardType.enAwardType_Tank, tables.Rows<Rows.TankItem>().Values.Where(hero => hero.mIsDisplay == 1).Select(hero => hero.mID));
        TryAll(enAwardType.enAwardType_Skin, tables.Rows<Rows.TankSkinItem>().Keys);
        // Levels of science stand beside the runes, but are learnt.
        TryAll(enAwardType.enAwardType_Rune, tables.Rows<Rows.RuneItem>().Values.Where(rune => rune.mSlot == 0).Select(rune => rune.mID));
        TryAll(enAwardType.enAwardType_Item, tables.Rows<Rows.EquipItem>().Keys);
        foreach (var material in tables.Rows<Rows.EquipItem>().Values.Where(row => row.mEquipPart == 0))
        {
            Try(Holding.Item(material.mID, Some));
        }

        void TryAll(enAwardType type, IEnumerable<int> ids)
        {
            foreach (var id in ids)
            {
                Try(new Award((int)type, id, 1));
            }
        }

        void Try(Award gift)
        {
            try
            {
                holding.Give(gift);
            }
            catch (Exception error) when (error is InvalidDataException or NotSupportedException)
            {
                // Some rows are there for others than players.
            }
        }
    }
}
