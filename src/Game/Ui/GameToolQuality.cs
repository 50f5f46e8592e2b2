using Pimm.Game.Config;
using Pimm.Game.Languages;

namespace Pimm.Game.Ui;

/// <summary>Colours, frames and names of qualities and peoples.</summary>
public static class GameToolQuality
{
    private const int HeroOfQuality = 1779;

    private static readonly Color Green = Color.FromBytes(139, 224, 102);
    private static readonly Color Blue = Color.FromBytes(116, 184, 255);
    private static readonly Color Purple = Color.FromBytes(201, 155, 255);
    private static readonly Color Orange = Color.FromBytes(255, 180, 84);
    private static readonly Color Red = Color.FromBytes(255, 122, 102);

    extension(GameTool)
    {
        public static string GetTitleQualityBg(int quality) => quality switch
        {
            2 => "bg_title_blue",
            3 => "bg_title_purple",
            4 => "bg_title_orange",
            _ => "bg_title_green",
        };

        public static string GetItemQualityBg(itemQuality quality) => $"bg_item_lv{(int)quality}";

        public static Color GetItemQualityColor(int quality) => quality switch
        {
            1 => Green,
            2 => Blue,
            3 => Purple,
            4 => Orange,
            _ => Red,
        };

        /// <summary>The colour of a hero's quality, which has steps between the colours.</summary>
        public static Color GetQualityColor(int quality) => quality switch
        {
            1 => Green,
            2 or 3 => Blue,
            4 or 5 => Purple,
            6 or 7 => Orange,
            _ => Red,
        };

        public static string GetHeroQualityBg(int quality) => $"bg_item_lv{QualityRow(quality)?.mQualityHead ?? 1}";

        /// <summary>The colour of a hero's card. There are steps between the colours, so the number of the quality doesn't say it.</summary>
        public static enTypeHeroCardQuality GetHeroCardQuality(int quality) =>
            (enTypeHeroCardQuality)Math.Min(QualityRow(quality)?.mQualityHead ?? 1, (int)enTypeHeroCardQuality.HeroCardQuality_Orange);

        public static int GetHeroStarNum(int quality) => QualityRow(quality)?.mStarNum ?? 0;

        public static string GetQualityBgName(int quality) => QualityRow(quality)?.mBgName ?? "";

        public static string GetQualityGemIcon(int quality) => QualityRow(quality)?.mBgGem ?? "";

        public static string GetRaceIcon(int iRaceType) => $"ic_race_{iRaceType}";

        /// <summary>The name of a hero's quality; the steps between the colours have a "+".</summary>
        public static string GetQualityName(int quality) => quality switch
        {
            1 => Text(1771),
            >= 2 and <= 7 => Text(1771 + quality / 2) + (quality % 2 == 0 ? "" : "+"),
            _ => Text(1775),
        };

        public static string GetItemQualityDesLoc(itemQuality quality) => quality switch
        {
            itemQuality.itemQuality_Green => Text(2213),
            itemQuality.itemQuality_Blue => Text(2214),
            itemQuality.itemQuality_Purple => Text(2215),
            itemQuality.itemQuality_Orange => Text(2216),
            itemQuality.itemQuality_Red => Text(2409),
            _ => "",
        };

        /// <summary>What a place for equipment is called: a hero of power wears other things than one of intelligence.</summary>
        public static string GetEquipTypeDes(Pimm_Role_Tendency tendency, EquipPartType part)
        {
            return part switch
            {
                EquipPartType.EquipPartType_Weapon => ByTendency(2415, 2414, 2413),
                EquipPartType.EquipPartType_Helmet => ByTendency(2952, 2953, 2954),
                EquipPartType.EquipPartType_Clothes => ByTendency(2412, 2411, 2410),
                EquipPartType.EquipPartType_Shoes => ByTendency(2955, 2956, 2957),
                EquipPartType.EquipPartType_Decoration => Text(1457),
                EquipPartType.EquipPartType_Treasure => Text(1458),
                _ => "",
            };

            string ByTendency(int power, int agile, int intelligence) => tendency switch
            {
                Pimm_Role_Tendency.Pimm_Role_Property_Power => Text(power),
                Pimm_Role_Tendency.Pimm_Role_Property_Agile => Text(agile),
                Pimm_Role_Tendency.Pimm_Role_Property_Intelligence => Text(intelligence),
                _ => "",
            };
        }
    }

    extension(GameTool tool)
    {
        public string GetCardQualityBG(enTypeHeroCardQuality quality) => quality switch
        {
            enTypeHeroCardQuality.HeroCardQuality_Green => "btn_hero_green2",
            enTypeHeroCardQuality.HeroCardQuality_Purple => "btn_hero_purple2",
            enTypeHeroCardQuality.HeroCardQuality_Orange => "btn_hero_orange2",
            _ => "btn_hero_blue2",
        };

        public string GetCardQualityColor(enTypeHeroCardQuality quality) => quality switch
        {
            enTypeHeroCardQuality.HeroCardQuality_Green => "hero_btn_green",
            enTypeHeroCardQuality.HeroCardQuality_Purple => "hero_btn_purple",
            enTypeHeroCardQuality.HeroCardQuality_Orange => "hero_btn_orange",
            _ => "hero_btn_blue",
        };

        public string GetCardQualityIcon(enTypeHeroCardQuality quality) => $"ic_card_lv{KnownOrGreen(quality)}";

        public string GetChipIcon(enTypeHeroCardQuality quality) => $"ic_m{KnownOrGreen(quality)}";

        public string GetCardQualityBG2(enTypeHeroCardQuality quality) => $"card_race{KnownOrGreen(quality)}";

        public string GetHeroLevelBg(int iLevel) => iLevel switch
        {
            >= 6 and <= 10 => "hero_ic_level3-2",
            >= 11 and <= 15 => "hero_ic_level2-2",
            >= 16 and <= 21 => "hero_ic_level1-2",
            _ => "hero_ic_level4-2",
        };

        public string GetRaceBgIcon(enTypeHeroCardRace enType) => enType switch
        {
            enTypeHeroCardRace.enTypeHeroCardRace_Human => "card_race2",
            enTypeHeroCardRace.enTypeHeroCardRace_Orcs => "card_race4",
            enTypeHeroCardRace.enTypeHeroCardRace_TheUndead or enTypeHeroCardRace.enTypeHeroCardRace_Devil => "card_race3",
            _ => "card_race1",
        };

        /// <summary>Says that something takes a hero of a quality.</summary>
        public static string NeedsQuality(int quality) => LocManager.GetInstance().Format(HeroOfQuality, GetQualityName(quality));

        public string GetQualityName(enTypeHeroCardQuality enType) => Text(enType switch
        {
            enTypeHeroCardQuality.HeroCardQuality_Green => 2213,
            enTypeHeroCardQuality.HeroCardQuality_Blue => 2214,
            enTypeHeroCardQuality.HeroCardQuality_Purple => 2215,
            enTypeHeroCardQuality.HeroCardQuality_Orange => 2216,
            _ => 0,
        });
    }

    private static int KnownOrGreen(enTypeHeroCardQuality quality) => Enum.IsDefined(quality) ? (int)quality : 1;

    private static Rows.QualityLvUpItem? QualityRow(int quality) => TankFactory.GetInstance().GetQualityLvUpItemByQuality(quality);

    private static string Text(int id) => LocManager.GetInstance().GetText(id) ?? "";
}
