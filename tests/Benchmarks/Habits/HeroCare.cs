using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Advance;
using Pimm.Shared.Rules;

namespace Pimm.Benchmarks.Habits;

/// <summary>Does for the heroes all that can be paid: new ones, their quality, what they wear, talents, skins and levels.</summary>
internal sealed class HeroCare(PlayedGame game) : Habit(game, "chests and heroes", isDaily: false)
{
    private const float Seconds = PlayedGame.SecondsForStep;

    private static TankSystem Heroes => PlayedGame.Heroes;

    protected override void Do()
    {
        while (PlayedGame.Profile is { mChestList: [{ iChestId: >= 0 } chest, ..], mMedalCount: var medals }
            && medals >= chest.iMedalToOpen && Game.Buy(chest.iChestId))
        {
        }

        foreach (var row in TankFactory.GetInstance().GetTankItemList().Where(static row => row is { mIsDisplay: 1, mBuyChips: > 0 }))
        {
            while (Holdings.Of(row.mItemID) >= row.mBuyChips && Game.Buy(row.mBuyHeroShopID))
            {
            }
        }

        foreach (var collection in CollectionRules.All(GameRes.Tables)
            .Where(static collection => collection.Heroes.All(static id => Heroes.GetOwnedHeroes().Exists(hero => hero.mTankID == id))))
        {
            PlayedGame.Me.GetSubSystem<PlayerSystem>()!.SendAchievementRewardRequest(collection.Reward.mAchievementID, isToken: false);
        }

        Advance();
        foreach (var hero in PlayedGame.Best)
        {
            if (HeroNeeds.GetWearStrongerEquips(hero.mTankUUID) is { Count: > 0 } better)
            {
                Game.Ask(Seconds, () => EquipSystem.SendWearEquipListRequest(better));
            }
        }

        foreach (var hero in PlayedGame.Best)
        {
            if (HeroNeeds.isLightUpTalent(hero.mTankUUID))
            {
                Game.Ask(Seconds, () => Heroes.SendTalentUpgrade(hero.mTankUUID, hero.iTalentID + 1));
            }

            if (HeroNeeds.isUpSkinLevel(hero.mTankUUID))
            {
                Game.Ask(Seconds, () => Heroes.SendSkinLevelUpgrade(hero.mTankUUID, hero.iCurSkin));
            }
        }

        while (Growing().Where(HeroLevels.CanRaise).MinBy(static hero => hero.iHealthLv) is { } weakest)
        {
            var raise = new CMD_TANK_PROP_UPGRADE_CS { iTankID = weakest.mTankID, iTankUUID = weakest.mTankUUID, iUpgradeType = enTankProp.enTankProp_All };
            if (Game.Ask(Seconds, new CSMessage { iCmd = GAMECMD.CMD_TANK_PROP_UPGRADE, csTankPropUpgrade = raise })?.scTankPropUpgrade is not { iResult: 0 })
            {
                PlayedGame.Tell($"may not raise {weakest.mName} {weakest.iHealthLv} with {PlayedGame.Profile.mGold} gold");
                break;
            }
        }
    }

    /// <summary>Who fights in harmony has the level of others, so these have to rise.</summary>
    public static IEnumerable<TankItemInfo> Growing()
    {
        var best = PlayedGame.Best;
        return best.Exists(static hero => hero.mIsResonate)
            ? Heroes.GetOwnedHeroes().Where(static hero => !hero.mIsResonate).OrderByDescending(static hero => hero.iHealthLv).Take(best.Count)
            : best;
    }

    /// <summary>Gives up copies of heroes whom nobody would miss, first for those who fight, then as the game proposes.</summary>
    private void Advance()
    {
        while (FindGroup() is { } group)
        {
            var heroes = group.OfType<AdvanceHero>().Select(static role => role.Hero).ToList();
            Game.Ask(Seconds, () => Heroes.SendHeroQualityUpgrade(TankSystem.GetTankItemInfoByUUID([heroes])));
            PlayedGame.Tell($"{heroes[0].mName} rises to quality {heroes[0].iCurQuilty + 1}");
        }
    }

    private static AdvanceRole[]? FindGroup()
    {
        var heroes = Heroes.GetOwnedHeroes();
        var spare = HeroQuality.FindSpare(heroes);
        spare.IntersectWith(heroes.OrderByDescending(PlayedGame.ValueOf).GroupBy(static hero => hero.mTankID).SelectMany(static copies => copies.Skip(1)));
        var roles = heroes.OrderByDescending(PlayedGame.ValueOf).Select(hero => new AdvanceHero(hero, IsMissed: !spare.Contains(hero))).ToList();
        var best = PlayedGame.Best;
        foreach (var main in roles.Where(role => best.Contains(role.Hero) && role is { IsTop: false, Needed: > 0 }))
        {
            var others = roles.Where(other => other.IsSpare && main.Takes(other)).Reverse().Take(main.Needed).ToArray();
            if (others.Length == main.Needed)
            {
                return [main, .. others];
            }
        }

        return AdvanceRole.FindGroups(roles).FirstOrDefault();
    }
}
