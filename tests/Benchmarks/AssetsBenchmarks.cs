using Pimm.Game;
using System.IO.Compression;
using BenchmarkDotNet.Attributes;
using Pimm.Core.Net;
using Pimm.Game.Player;
using Pimm.Shared.Tables;

namespace Pimm.Benchmarks;

/// <summary>
/// All that a player with 200 heroes and 500 items owns, from the bytes of the reply to the last event. It comes with every
/// purchase and should take less than 6 ms.
/// </summary>
[MemoryDiagnoser]
public class AssetsBenchmarks
{
    private const int Heroes = 200;
    private const int Items = 500;
    private const int Kinds = 40;
    private const int FirstEquip = 3001;

    private static readonly string[] Properties = ["MAXHP增加值", "物理攻击增加值", "魔法攻击增加值", "物理防御增加值", "力量", "敏捷"];

    private Host _host = null!;
    private byte[] _reply = [];

    /// <summary>How many heroes wear equipment in all six places.</summary>
    [Params(40, Heroes)]
    public int Equipped { get; set; }

    [GlobalSetup]
    public void LogIn()
    {
        _host = new Host();
        var file = Path.GetTempFileName();
        Pack(file);
        Assets.Open(Bundle.Open(file)!);
        TableOwners.Init();
        _host.Frame();
        GameManager.GetInstance().CreateActorFromNet("me");

        _reply = MessageCodec.ToBytes(new SCMessage { iCmd = GAMECMD.CMD_QUERY_ASSETS, scQueryAssets = new() { assets = MakeAssets() } });
    }

    [GlobalCleanup]
    public void LogOut() => _host.Dispose();

    [Benchmark]
    public void Decode_and_apply() => PBNetworkWrapper.OnRecvLocalPackage(MessageCodec.Read<SCMessage>(_reply));

    private static void Pack(string file)
    {
        using var archive = new ZipArchive(File.Create(file), ZipArchiveMode.Create);
        Add("Tank", "mID,mNameLocID,mTendency,mQuilty,mHp,mAttack,mPower,mPowerUp,mAgileUp,mIntelligenceUp,mAdvancedUp,mSuperSkill,mSkill1", Kinds, id =>
            $"{id},{id},{1 + id % 3},1,1000,90,18,2#2#2#3#3#4#4#5#6#7#8#10#12,1#1#1#1#2#2#2#3#3#4#4#5#6,1#1#1#1#1#1#1#2#2#2#3#3#4,3#1#1,7#1#9|7#10#99,8#5#99");
        Add("Equip", "mID,mEquipNameLoc,mEquipType,mEquipPart,mEquipQuilty,mEquipProperty1,mEquipProperty2", Kinds, id =>
            $"{FirstEquip - 1 + id},{id},4,{1 + id % 6},{1 + id % 5},{Properties[id % 6]}#{id},{Properties[(id + 1) % 6]}#{id}");
        Add("Item", "mID,mNameLocID,mItemDesLocID,mQuility,mGoldPrice", Items, id => $"{id},{id},{id},1,{id}");
        Add("Localization", "mID,mLanguage", 1, _ => "2,Texts");
        Add("Texts", "mID,mValue", Items, id => $"{id},Name {id}");

        void Add(string name, string header, int count, Func<int, string> row)
        {
            using var entry = archive.CreateEntry("tables/" + name, CompressionLevel.Fastest).Open();
            var table = TableInfo.All[name == "Texts" ? "Language" : name];
            entry.Write(table.Pack(string.Join('\n', Enumerable.Range(1, count).Select(row).Prepend(header)), name));
        }
    }

    private AccountAssets MakeAssets()
    {
        var assets = new AccountAssets();
        for (var i = 0; i < Heroes; i++)
        {
            var hero = new TankInfo { iTankID = 1 + i % Kinds, iHealthLv = 1 + i % 60, iQuality = 1 + i % 5 };
            hero.lstEquipment.AddRange(Enumerable.Range(0, 6).Select(place =>
                i < Equipped ? new stEquipInfo { iEquipID = FirstEquip + (i + place) % Kinds, iLevel = 1 + i % 10 } : new()));
            assets.szTankList.Add(hero);
        }

        assets.szItemList.AddRange(Enumerable.Range(0, Items).Select(i => new ItemInfo { iItemID = i < 100 ? FirstEquip + i % Kinds : i, iCount = 1 }));
        return assets;
    }
}
