using Pimm.Core.Bundles;
using Pimm.Room.Framework;
using Pimm.Shared.Rules;
using Pimm.Shared.Tables;
using RuneItem = Pimm.Shared.Tables.RuneItem;

namespace Pimm.Room.Tests.Hunt;

/// <summary>Players as they are after months, the opponents whom the world map has for them, and the fields that they draw.</summary>
internal sealed class GrownPlayers(Random random)
{
    private const int Slots = 6, LastTalent = 100, LastSkinLevel = 10, RunesOfColour = 10;

    private readonly GameTables _tables = BundleTables.Now;

    /// <summary>Gives a player's heroes all that science, runes, equipment, talents, skins and creatures can add, or a part of it.</summary>
    public void Grow(stGamePlayer player)
    {
        var (assets, hasAll) = (player.AssetsData!, random.Next(2) == 0);
        foreach (var hero in assets.szTankList)
        {
            Grow(hero, hasAll);
        }

        if (random.Next(3) == 0)
        {
            assets.lstTankResonate.Add(new() { iTankUUID = Global.GENERATE_TANKUUID(assets.szTankList[^1].iTankID, assets.szTankList.Count - 1) });
        }

        // Some levels have line-ups of their own, and the room wants both lands of them.
        assets.lstBossTankListCommander.AddRange(assets.lstTankListCommander);
        for (var land = 0; land < 2; land++)
        {
            var lineUp = new stTankInfoCommanderCollection();
            lineUp.lstTankListCommanderEx.AddRange(assets.lstTankListCommander);
            assets.lstTankInfoCommanderCollection.Add(lineUp);
        }

        player.lstRuneList.AddRange(Enumerable.Range(0, RuneRules.Jobs).Select(job => Runes(job, hasAll)));
    }

    /// <summary>Any level of the world map that has an opponent.</summary>
    public PvELevelItem DrawLevel() => Any(_tables.Rows<PvELevelItem>().Values.Where(static level => level.mCards.Length > 0));

    public static stGamePlayer OpponentOf(PvELevelItem level)
    {
        var assets = new AccountAssets();
        foreach (var (tank, quality, strength) in Cells.Triples(level.mCards))
        {
            var isKnown = BundleTables.Now.Find<TankItem>(tank) is not null;
            assets.lstTankListCommander.Add(isKnown ? new() { iTankID = tank, iTankUUID = Global.GENERATE_TANKUUID(tank, assets.szTankList.Count) } : new());
            assets.szTankList.Add(isKnown
                ? new() { iTankID = tank, iQuality = quality, iLevel = strength, iHealthLv = strength, iCommonAttackLv = strength, iSuperSkillLv = strength }
                : new());
        }

        var leader = assets.szTankList.Find(static hero => hero.iTankID > 0)!;
        return new()
        {
            // The room looks for the equipment of its robots under this name.
            strUUID = level.mRobotID.Length > 0 ? level.mRobotID.ToUpperInvariant() : $"LEVEL_{level.mID}",
            strNickName = "ROBOT", bLocalRobot = true, iSide = RoomSide.enRoomSide_Red,
            iVersion = 100000, iCommanderListIndex = 1, AssetsData = assets, segmentData = new() { iSegment = 1, iPlayerLevel = 1, bRobotData = true },
            gameTank = new()
            {
                iTankID = leader.iTankID, iLevel = leader.iLevel, iHealthLv = leader.iLevel,
                iCommonAttackLv = leader.iLevel, iSuperSkillLv = leader.iLevel,
            },
        };
    }

    /// <summary>A field with as much on it as there can be.</summary>
    public int[] DrawField()
    {
        var (field, pieces) = (new int[FieldRules.TileCount], _tables.Rows<FieldItem>());
        var wanted = pieces.Keys.OrderBy(_ => random.Next()).Take(random.Next(1, pieces.Count + 1)).ToList();
        foreach (var tile in Enumerable.Range(0, FieldRules.TileCount / 2).OrderBy(_ => random.Next()))
        {
            field[tile] = field[FieldRules.Opposite(tile)] = Any(wanted);
            if (!FieldRules.IsAllowed(field, int.MaxValue, pieces, []))
            {
                field[tile] = field[FieldRules.Opposite(tile)] = 0;
            }
        }

        return field;
    }

    private void Grow(TankInfo hero, bool hasAll)
    {
        var row = _tables.Find<TankItem>(hero.iTankID)!;
        hero.iTalentID = hasAll ? LastTalent : random.Next(12);
        for (var slot = 0; slot < Slots; slot++)
        {
            var pieces = _tables.Rows<EquipItem>().Values.Where(piece => piece.mEquipPart == slot + 1 && EquipmentRules.Suits(piece, row.mTendency)).ToList();
            var isWorn = pieces.Count > 0 && (hasAll || random.Next(3) > 0);
            hero.lstEquipment.Add(isWorn ? Wear(hasAll ? pieces.MaxBy(static piece => piece.mEquipQuilty)! : Any(pieces), hasAll) : new());
        }

        foreach (var skin in _tables.Rows<TankSkinItem>().Values.Where(skin => skin.mTankID == hero.iTankID))
        {
            hero.lstSkinList.Add(new() { iSkinID = skin.mID, iLevel = hasAll ? LastSkinLevel : random.Next(LastSkinLevel + 1) });
            hero.iCurSkin = skin.mID;
        }

        var creatures = _tables.Rows<ElementItem>().Values.Where(element => element.mPimmType == row.mRaceType && element.mPimmType > 0).ToList();
        if (creatures.Count > 0)
        {
            hero.lstSpriteProp.Add(new() { iSpriteID = (hasAll ? creatures[^1] : Any(creatures)).mBlockID, iSpriteUUID = 1 });
        }
    }

    private stEquipInfo Wear(EquipItem piece, bool hasAll)
    {
        var lastLevel = piece.mEquipQuilty + 1;
        return new() { iEquipID = piece.mID, iLevel = hasAll ? lastLevel : random.Next(1, lastLevel + 1) };
    }

    /// <summary>What a level of science for each slot, and ten runes of each colour, add to the heroes of a job.</summary>
    private stRuneList Runes(int job, bool hasAll)
    {
        var runes = _tables.Rows<RuneItem>().Values;
        var science = runes.Where(rune => rune.mSlot > 0 && rune.mCardType == job).GroupBy(static rune => rune.mSlot)
            .Select(levels => hasAll ? levels.MaxBy(static rune => rune.mLevel)! : Any(levels));
        var worn = runes.Where(static rune => rune.mSlot == 0).GroupBy(static rune => rune.mType)
            .SelectMany(colour => Enumerable.Range(0, RunesOfColour).Select(_ => hasAll ? colour.MaxBy(static rune => rune.mQuilty)! : Any(colour)));
        var list = new stRuneList { iRuneID = job + 1 };
        list.lstRuneProp.AddRange(science.Concat(worn).SelectMany(rune => RuneRules.Bonuses(rune, _tables.Find<PropertyItem>))
            .GroupBy(static bonus => bonus.Name).OrderBy(static bonuses => bonuses.Key, StringComparer.Ordinal)
            .Select(static bonuses => new stRuneProp { iName = bonuses.Key, iValue = bonuses.Sum(static bonus => bonus.Value) }));
        return list;
    }

    private T Any<T>(IEnumerable<T> choices)
    {
        var list = choices.ToList();
        return list[random.Next(list.Count)];
    }
}
