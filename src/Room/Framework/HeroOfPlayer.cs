using Pimm.Room.Battle;
using Pimm.Shared.Protocol;
using Pimm.Shared.Rules;

namespace Pimm.Room.Framework;

/// <summary>What a tank gets from the hero that its player owns: quality, attributes, equipment, talents, skins and creatures.</summary>
internal sealed class HeroOfPlayer(TableRow tank)
{
    private readonly int m_baseQuality = tank.Int("品质");
    private int m_quality = 1;
    private int m_strength = tank.Int("力量");
    private int m_agility = tank.Int("敏捷");
    private int m_intelligence = tank.Int("智力");

    public List<stEquipInfo> Equipment { get; } = [];

    /// <summary>Looks for the hero among those of the player who leads the side.</summary>
    /// <param name="baseUuid">Its place in their list in the high 16 bits; 0 for whoever is nobody's hero.</param>
    public void TakeFrom(IEntity entity, ITankGame? room, int side, int baseUuid, GameTankData data)
    {
        if (baseUuid == 0 || room?.getTankAssets(side) is not { } assets || assets.szTankList.ElementAtOrDefault(Global.HIG_WORD(baseUuid)) is not { } hero)
        {
            return;
        }

        var level = assets.lstTankResonate.Exists(entry => entry.iTankUUID == baseUuid) ? room.getTankResonateLevel(side, m_baseQuality, hero.iQuality) : 0;
        Take(entity, hero, level, data);
    }

    /// <summary>Looks for the hero among those of a player who brings no other: the one of his line-up, or any that he owns.</summary>
    public void TakeFrom(IEntity entity, AccountAssets assets, GameTankData data)
    {
        if (PlaceOf(assets, data.iTankID) is var place && assets.szTankList.ElementAtOrDefault(place) is { bisLock: false } hero)
        {
            var isLifted = assets.lstTankResonate.Exists(entry => entry.iTankUUID == Global.GENERATE_TANKUUID(data.iTankID, place));
            Take(entity, hero, isLifted ? RoomCards.LevelInHarmony(assets.szTankList, m_baseQuality, hero.iQuality) : 0, data);
        }
    }

    /// <inheritdoc cref="HeroRules.PlaceOf"/>
    public static int PlaceOf(AccountAssets assets, int tank) => HeroRules.PlaceOf(tank, assets.lstTankListCommander, assets.szTankList);

    /// <param name="level">That to which harmony lifts the hero.</param>
    private void Take(IEntity entity, TankInfo hero, int level, GameTankData data)
    {
        if (data.iCommonAttackLv < level)
        {
            data.iCommonAttackLv = data.iSuperSkillLv = data.iHealthLv = data.iLevel = level;
        }

        if (hero.iTankID == data.iTankID)
        {
            m_quality = hero.iQuality;
            Equipment.AddRange(hero.lstEquipment.Where(piece => piece.iEquipID > 0));
        }

        AddTalents(entity, data.iTankID, hero.iTalentID);
        AddSkins(entity, hero);
        foreach (var creature in hero.lstSpriteProp)
        {
            if (TableRow.Find("Element", creature.iSpriteID) is { } row)
            {
                m_strength += row.Int("力量");
                m_agility += row.Int("敏捷");
                m_intelligence += row.Int("智力");
            }
        }
    }

    /// <summary>Strength, agility and intelligence at a level.</summary>
    public (int Strength, int Agility, int Intelligence) Attributes(int level)
    {
        var advance = Cells.Ints(tank.Text("进阶属性增长"));
        return (At(m_strength, "力量升级成长", 0), At(m_agility, "敏捷升级成长", 1), At(m_intelligence, "智力升级成长", 2));

        int At(int own, string growth, int place) =>
            own + Growth(growth) * (level - 1) + advance.ElementAtOrDefault(place) * (m_quality - m_baseQuality);
    }

    private static void AddTalents(IEntity entity, int tankId, int talent)
    {
        if (talent < 1)
        {
            return;
        }

        foreach (var row in TableRow.All("TalentLvup"))
        {
            if (row.Int("英雄ID") == tankId && row.Int("天赋编号") <= talent)
            {
                PropertyPairs.Add(entity, row.Text("装备属性1"));
            }
        }
    }

    private static void AddSkins(IEntity entity, TankInfo hero)
    {
        foreach (var skin in hero.lstSkinList.Where(skin => skin.iLevel > 0))
        {
            var row = TableRow.Find("SkinEquip", skin.iSkinID);
            for (var i = 1; i <= 10 && row is not null; i++)
            {
                PropertyPairs.Add(entity, row.Text("装备属性" + i), value => value * skin.iLevel);
            }
        }
    }

    /// <summary>What each level adds at the hero's quality. The quality comes from the account, so the table may not reach to it.</summary>
    private int Growth(string column)
    {
        var growth = Cells.Ints(tank.Text(column));
        if (m_quality >= 1 && m_quality <= growth.Length)
        {
            return growth[m_quality - 1];
        }

        Log.WarnOnce($"Tank {tank.Int("ID")} has no {column} for quality {m_quality}");
        return 0;
    }
}
