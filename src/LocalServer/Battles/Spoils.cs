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

    /// <summary>
    /// Books what a battle or a new day has brought, and hands its things over in a step of their own: all else must not depend on whether the
    /// player owns too much for them.
    /// </summary>
    /// <param name="book">Books the rest, and adds the things to the list.</param>
    /// <param name="comesOnce">Then things without room come by letter. Others would push that one out of the box.</param>
    /// <param name="result">Says what had no room.</param>
    public static void Bring(Services services, string player, Action<Holding, List<Award>> book, bool comesOnce, PlayerGameResult? result = null)
    {
        List<Award> things = [];
        result ??= new();
        if (!services.Accounts.Book(player, holding => book(holding, things)))
        {
            // Nothing of it has happened.
            (result.iGetGold, result.iGetDiamond, result.iIron, result.iSource) = (0, 0, 0, 0);
            (result.iAddExp, result.iMedalCount, result.iFirstWin) = (0, 0, 0);
            TakeBackThings(enPrizeWithoutRoom.enPrizeWithoutRoom_Gone);
        }
        else if (things.Count > 0 && !services.Accounts.Try(player, holding =>
        {
            holding.Give(things);
            return true;
        }))
        {
            if (comesOnce)
            {
                services.Accounts.Book(player, holding => services.SendLetter(holding, Letter, things));
            }

            TakeBackThings(comesOnce ? enPrizeWithoutRoom.enPrizeWithoutRoom_InLetter : enPrizeWithoutRoom.enPrizeWithoutRoom_Gone);
        }

        void TakeBackThings(enPrizeWithoutRoom why) =>
            (result.strAward, result.strAwardItem, result.strAwardEquipment, result.iWithoutRoom) = ("", "", "", why);
    }

    /// <summary>The boss of a clan pays in chests, one for each portion of damage.</summary>
    /// <param name="things">What is to be handed over.</param>
    public static void BookBoss(Holding holding, Rows.PvELevelItem boss, bool isWin, int damage, PlayerGameResult result, List<Award> things)
    {
        var had = holding.Account.BossChests.GetValueOrDefault(boss.mID);
        var chests = Math.Min(damage / Math.Max(boss.mFightTeamHp, 1), ClanRules.ChestsOfBoss - had);
        if (chests > 0)
        {
            holding.Account.BossChests[boss.mID] = had + chests;
            var reward = Cells.Awards(boss.mFightTeamBossReward).ConvertAll(gift => gift with { Count = gift.Count * chests });
            things.AddRange(reward);
            result.strAwardItem = string.Join('#', reward.Select(gift => $"{gift.Type}#{gift.Id}#{gift.Count}"));
        }

        result.iAddExp = isWin ? boss.mWinExp : boss.mLossExp;
        if (result.iAddExp > 0)
        {
            holding.Give(Holding.Money(enPropId.enPropId_Exp, result.iAddExp));
        }

        Deeds.Count(holding.Account, DayTaskType.en_DayTaskType_Play_TeamBoss);
    }

    /// <param name="things">What is to be handed over.</param>
    public static void Book(Holding holding, Rows.PvELevelItem level, bool isWin, bool isFirst, int now, PlayerGameResult result, List<Award> things)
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
                things.Add(new Award((int)enAwardType.enAwardType_Tank, level.mFistCardId, 1));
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
            var reward = awards.SelectMany(Cells.Triples).ToList();
            things.AddRange(reward);
            return string.Join('#', reward.Select(thing => $"{thing.Type}#{thing.Id}#{thing.Count}"));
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
