using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>What a level brings. It is booked and written into the result in one go, so that players see what they got.</summary>
internal static class Spoils
{
    /// <summary>For a level that was won before.</summary>
    private const int ExperienceAgain = 40;

    /// <summary>The boss of a clan pays in chests, one for each portion of damage.</summary>
    public static void BookBoss(Holding holding, Rows.PvELevelItem boss, bool isWin, int damage, PlayerGameResult result)
    {
        var had = holding.Account.BossChests.GetValueOrDefault(boss.mID);
        var chests = Math.Min(damage / Math.Max(boss.mFightTeamHp, 1), ClanRules.ChestsOfBoss - had);
        if (chests > 0)
        {
            holding.Account.BossChests[boss.mID] = had + chests;
            var gifts = Cells.Awards(boss.mFightTeamBossReward).ConvertAll(gift => gift with { Count = gift.Count * chests });
            holding.Give(gifts);
            result.strAwardItem = string.Join('#', gifts.Select(gift => $"{gift.Type}#{gift.Id}#{gift.Count}"));
        }
        result.iAddExp = isWin ? boss.mWinExp : boss.mLossExp;
        if (result.iAddExp > 0)
        {
            holding.Give(Holding.Money(enPropId.enPropId_Exp, result.iAddExp));
        }
        Deeds.Count(holding.Account, DayTaskType.en_DayTaskType_Play_TeamBoss);
    }

    public static void Book(Holding holding, Rows.PvELevelItem level, bool isWin, bool isFirst, int now, PlayerGameResult result)
    {
        var progress = holding.Account.Segment;
        if (!isWin)
        {
            Experience(level.mLossExp);
        }
        else if (isFirst)
        {
            Money(enPropId.enPropId_Gold, Double(holding.Assets, level.mRewerdGold), got => result.iGetGold = got);
            Money(enPropId.enPropId_Diamond, level.mRewerdDiamond, got => result.iGetDiamond = got);
            Money(enPropId.enPropId_CostIron, level.mRewerdiIron, got => result.iIron = got);
            Money(enPropId.enPropId_CostSource, level.mRewerdSource, got => result.iSource = got);
            Medals(level.mRewerdMedal);
            Experience(level.mWinExp);
            if (level.mFistCardId > 0)
            {
                holding.Give(new Award((int)enAwardType.enAwardType_Tank, level.mFistCardId, 1));
                result.strAward = $"{level.mFistCardId}";
            }
            result.strAwardItem = Things(level.mFistRewerd, level.mPassLevelItemReward);
            result.strAwardEquipment = Things(level.mPassLevelEquipReward);
        }
        else
        {
            Money(enPropId.enPropId_Gold, Double(holding.Assets, level.mRewerdGold2), got => result.iGetGold = got);
            Experience(ExperienceAgain);
            result.strAwardItem = Things(PiecesOf(level.mRewerd));
            // Levels that can be won twice for medals show them until they were.
            if (!progress.lstGamePVEDataNormal.Exists(known => known.iGamePVENodeID == level.mID))
            {
                Medals(level.mRewerdMedal2);
                progress.lstGamePVEDataNormal.Add(new() { iGamePVENodeID = level.mID, iLastTime = now });
            }
        }

        // The row names a hero, and means what the hero grows with.
        static string PiecesOf(string award) => string.Join('#', Cells.Triples(award).Select(thing =>
            $"{(thing.Type == (int)enAwardType.enAwardType_Tank ? (int)enAwardType.enAwardType_Item : thing.Type)}#{thing.Id}#{thing.Count}"));

        void Money(enPropId currency, int count, Action<int> show)
        {
            if (count > 0)
            {
                holding.Give(Holding.Money(currency, count));
                show(count);
            }
        }

        void Experience(int count) => Money(enPropId.enPropId_Exp, count, got => result.iAddExp = got);

        void Medals(int count)
        {
            // They open chests. As an item they would lie in the bag.
            holding.Assets.iMedalCount += count;
            result.iMedalCount = count;
        }

        string Things(params string[] awards)
        {
            var things = awards.SelectMany(Cells.Triples).ToList();
            holding.Give(things);
            return string.Join('#', things.Select(thing => $"{thing.Type}#{thing.Id}#{thing.Count}"));
        }
    }

    /// <summary>The doubler gives the same again, until it has given as much as was bought.</summary>
    private static int Double(AccountAssets assets, int gold)
    {
        var more = Math.Clamp(assets.iDoublerGoldMax - assets.iDoublerGoldTotal, 0, Math.Max(gold, 0));
        assets.iDoublerGoldTotal += more;
        if (assets.iDoublerGoldTotal >= assets.iDoublerGoldMax)
        {
            (assets.iDoublerGoldTotal, assets.iDoublerGoldMax) = (0, 0);
        }
        return gold + more;
    }
}
