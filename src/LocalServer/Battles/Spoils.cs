using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>
/// What a level brings. It is booked and written into the result in one go, so that players see what they got. Things follow by themselves:
/// who owns too much for them gets everything else all the same.
/// </summary>
internal static class Spoils
{
    /// <summary>Brings what didn't fit into the player's bag.</summary>
    private const int Letter = 5;

    /// <summary>For a level that was won before.</summary>
    private const int ExperienceAgain = 40;

    /// <summary>The boss of a clan pays in chests, one for each portion of damage.</summary>
    /// <returns>What is to be handed over.</returns>
    public static List<Award> BookBoss(Holding holding, Rows.PvELevelItem boss, bool isWin, int damage, PlayerGameResult result)
    {
        List<Award> things = [];
        var had = holding.Account.BossChests.GetValueOrDefault(boss.mID);
        var chests = Math.Min(damage / Math.Max(boss.mFightTeamHp, 1), ClanRules.ChestsOfBoss - had);
        if (chests > 0)
        {
            holding.Account.BossChests[boss.mID] = had + chests;
            things = Cells.Awards(boss.mFightTeamBossReward).ConvertAll(gift => gift with { Count = gift.Count * chests });
            result.strAwardItem = string.Join('#', things.Select(gift => $"{gift.Type}#{gift.Id}#{gift.Count}"));
        }
        result.iAddExp = isWin ? boss.mWinExp : boss.mLossExp;
        if (result.iAddExp > 0)
        {
            holding.Give(Holding.Money(enPropId.enPropId_Exp, result.iAddExp));
        }
        Deeds.Count(holding.Account, DayTaskType.en_DayTaskType_Play_TeamBoss);
        return things;
    }

    /// <returns>What is to be handed over.</returns>
    public static List<Award> Book(Holding holding, Rows.PvELevelItem level, bool isWin, bool isFirst, int now, PlayerGameResult result)
    {
        var (progress, given) = (holding.Account.Segment, new List<Award>());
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
                given.Add(new Award((int)enAwardType.enAwardType_Tank, level.mFistCardId, 1));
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
        return given;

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
            given.AddRange(things);
            return string.Join('#', things.Select(thing => $"{thing.Type}#{thing.Id}#{thing.Count}"));
        }
    }

    /// <summary>Hands over the things that a battle has brought. Where there is no room for them, the result says so.</summary>
    /// <param name="comesOnce">Then they come by letter. Others would push that one out of the box.</param>
    public static void HandOver(Services services, string player, List<Award> things, bool comesOnce, PlayerGameResult result)
    {
        if (!HandOver(services, player, things, comesOnce))
        {
            (result.strAward, result.strAwardItem, result.strAwardEquipment) = ("", "", "");
            result.iWithoutRoom = comesOnce ? enPrizeWithoutRoom.enPrizeWithoutRoom_InLetter : enPrizeWithoutRoom.enPrizeWithoutRoom_Gone;
        }
    }

    /// <returns>False where there is no room.</returns>
    public static bool HandOver(Services services, string player, List<Award> things, bool comesOnce)
    {
        if (things.Count == 0 || services.Accounts.Try(player, holding =>
        {
            holding.Give(things);
            return true;
        }))
        {
            return true;
        }
        if (comesOnce)
        {
            services.Accounts.Book(player, holding => services.SendLetter(holding, Letter, things));
        }
        return false;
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
