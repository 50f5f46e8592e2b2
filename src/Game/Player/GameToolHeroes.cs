using Pimm.Core;
using Pimm.Game.Config;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>What heroes are worth, and what the player could do with heroes and creatures.</summary>
public static class GameToolHeroes
{
    private static List<TankItemInfo>? Heroes => Own.Heroes?.GetOwnedHeroes();

    private static IEnumerable<ICreature> Pimms => PlayerIsland.Now?.Creatures ?? [];

    extension(GameTool)
    {
        /// <summary>The day of the month for the server, which pays by it. Its midnight may be another one than that of this computer.</summary>
        public static int DayOfSeason
        {
            get
            {
                var left = TimeSpan.FromSeconds(Own.Info?.mSeasonFinishLeftTime ?? 0);
                var leftOfDay = TimeSpan.FromSeconds(TimeManager.GetInstance().GetLeftTimeByUUID(TankSystem.DayCountdown));

                // Ten days before its end, it is the same month everywhere.
                var month = (Clock.WallTime + left).AddDays(-10);
                var days = DateTime.DaysInMonth(month.Year, month.Month);
                return Math.Clamp(days - (int)Math.Round((left - leftOfDay).TotalDays), 1, days);
            }
        }

        /// <summary>What a set of properties is worth; with a hero, also what its skills add.</summary>
        public static int CalculateFightValue(IReadOnlyDictionary<Pimm_Role_Property, int> propertyDic, TankItemInfo? tankItemInfo = null) =>
            FightValue.Of(propertyDic, tankItemInfo is null ? null : TankFactory.GetInstance().GetTankItem(tankItemInfo.mTankID), tankItemInfo?.iFightLv ?? 0);

        /// <summary>What a hero would be worth with another quality.</summary>
        public static int CalculateFightValue(TankItemInfo? tankItemInfo, int iQuilty)
        {
            return tankItemInfo is null ? 0 : WithQuality(tankItemInfo, iQuilty, ValueNow);
        }

        /// <summary>The properties that a hero would have with another quality.</summary>
        public static Dictionary<Pimm_Role_Property, int> GetPropertiesAt(TankItemInfo hero, int quality) => WithQuality(hero, quality, static hero =>
        {
            hero.CalculateProperties();
            return new Dictionary<Pimm_Role_Property, int>(hero.GetRole_Property_List());
        });

        /// <summary>What one more level would add to a hero's worth and to its properties.</summary>
        public static (int Value, Dictionary<Pimm_Role_Property, int> Properties) GetGainOfNextLevel(TankItemInfo hero)
        {
            var level = hero.iPropLevel;
            var value = ValueNow(hero);
            var now = new Dictionary<Pimm_Role_Property, int>(hero.GetRole_Property_List());
            try
            {
                hero.iPropLevel = hero.iHealthLv + 1;
                return (ValueNow(hero) - value, TankItemInfo.CompareRole_Property_List(now, hero.GetRole_Property_List()));
            }
            finally
            {
                hero.iPropLevel = level;
                hero.CalculateProperties();
            }
        }

        public static int CalculateTotleFightValue(IEnumerable<TankItemInfo> tankItemInfolist) =>
            tankItemInfolist.Sum(hero => CalculateFightValue(hero, hero.iCurQuilty));

        /// <summary>What a piece of equipment would add to a hero's worth, compared with nothing in its place.</summary>
        public static int CalculateTreasureFightValue(int partType, TankItemInfo tankItemInfo, EquipInfo newEquipInfo)
        {
            if (tankItemInfo.mTankEntity?.GetSubSystem<EquipSystem>() is not { } equipment || equipment.GetEquipByPos(partType) is not { } worn)
            {
                return 0;
            }

            try
            {
                equipment.SetEquipByPos(partType, new EquipInfo());
                var bare = ValueNow(tankItemInfo);
                equipment.SetEquipByPos(partType, newEquipInfo);
                return ValueNow(tankItemInfo) - bare;
            }
            finally
            {
                equipment.SetEquipByPos(partType, worn);
                tankItemInfo.CalculateProperties();
            }
        }

        /// <summary>What a hero is worth with further properties, each as name#value.</summary>
        public static int RobotFightValue(TankItemInfo tankItemInfo, params IEnumerable<string> strAdditionalValue)
        {
            tankItemInfo.CalculateProperties();
            foreach (var cell in strAdditionalValue)
            {
                if (Cells.List(cell) is [var word, var value, ..])
                {
                    tankItemInfo.AddPimmRoleProperty(PropertyCells.Find(word, Pimm_Role_Property.Pimm_Role_Property_Power), Cells.Int(value));
                }
            }

            return CalculateFightValue(tankItemInfo.GetRole_Property_List(), tankItemInfo);
        }

        /// <summary>What a hero is worth as the game gives it, at some level and with further properties.</summary>
        public static int RobotFightValue(int iRoleID, int iLevel, params IEnumerable<string> strAdditionalValue) =>
            TankFactory.GetInstance().GetTankItem(iRoleID) is { } row
                ? RobotFightValue(new TankItemInfo { mTankID = iRoleID, iCurQuilty = row.mQuilty, iHealthLv = iLevel }, strAdditionalValue)
                : 0;

        /// <summary>The hero that carries a creature.</summary>
        public static TankItemInfo? GetTankItemInfoByPimmUUID(int iPimmUUID) =>
            Heroes?.Find(hero => hero.mPimmList is [var creature, ..] && creature.iSpriteUUID == iPimmUUID);

        /// <summary>Whether there is room for one more hero.</summary>
        public static bool IsCanAddHero() => Heroes is null || AddHeroNum() > 0;

        /// <summary>Free places for heroes.</summary>
        public static int AddHeroNum() => Heroes is { } heroes ? (Own.Info?.mHeroBagNum ?? 0) - heroes.Count : 0;

        /// <summary>Whether there is room for one more creature.</summary>
        public static bool IsCanAddPimm() => Heroes is null || AddPimmNum() > 0;

        /// <summary>Free places for creatures.</summary>
        public static int AddPimmNum() => Heroes is null ? 0 : (Own.Info?.mPimmBagNum ?? 0) - Pimms.Count();

        /// <summary>Goods to be shown.</summary>
        public static ShopItemInfo GetShopItemInfo(enShopItemType shopItemType, int id, int value, int level) =>
            new() { mEnShopType = shopItemType, mID = id, mOwnCount = value, iLevel = level };
    }

    extension(GameTool tool)
    {
        /// <summary>Whether the player has all that it takes to advance one of the heroes.</summary>
        public bool IsRoleAdvanceHeroTip()
        {
            var heroes = Heroes ?? [];
            var spare = HeroQuality.FindSpare(heroes);
            return heroes.Exists(hero =>
                !HeroQuality.IsTop(hero.iCurQuilty)
                && HeroQuality.Needed(hero.iCurQuilty) > 0
                && spare.Count(other => HeroQuality.Takes(hero, other)) >= HeroQuality.Needed(hero.iCurQuilty));
        }

        /// <summary>Whether three free creatures of a kind can be merged.</summary>
        public bool IsRoleAdvancePimmTip()
        {
            var top = PlayerFactory.GetInstance().GetGlobalInt(enGlobal.KEY_PIMM_QULITY);
            return Pimms.Where(creature => !creature.IsEquipped())
                .CountBy(creature => creature.Element)
                .Any(kind => kind.Value >= 3 && ElementFactory.GetInstance().ElementItem(kind.Key)?.mQulity != top);
        }

        /// <summary>The rank that goes with a score: the ranking has no place for everybody. 0 for scores without one.</summary>
        public int GetArenaRankByScore(int score) => SeasonRules.PlaceAt(GameRes.Tables, score, GameTool.DayOfSeason);
    }

    private static T WithQuality<T>(TankItemInfo hero, int quality, Func<TankItemInfo, T> ask)
    {
        var now = hero.iCurQuilty;
        try
        {
            hero.iCurQuilty = quality;
            return ask(hero);
        }
        finally
        {
            hero.iCurQuilty = now;
            hero.CalculateProperties();
        }
    }

    private static int ValueNow(TankItemInfo hero)
    {
        hero.CalculateProperties();
        return CalculateFightValue(hero.GetRole_Property_List(), hero);
    }
}
