using System.Globalization;
using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>What players get for coming back: activities, the rewards for signing in and those of the first days.</summary>
internal sealed class Welfare(Services services)
{
    private GameTables Tables => services.Tables;

    [Answers(GAMECMD.CMD_QUERY_ACTIVITY)]
    public SCMessage? QueryActivities(Connection connection, CSMessage request)
    {
        var account = services.AccountOf(connection);
        var reply = new CMD_QUERY_ACTIVITY_SC();
        foreach (var row in Tables.Rows<Rows.ActivityItem>().Values)
        {
            var list = row.mActivityType == (int)enActivityType.enActivityType_Free ? reply.szLoginList : reply.szWelfareList;
            list.Add(StateOf(account, row));
        }

        return new() { scQueryActivity = reply };
    }

    [Answers(GAMECMD.CMD_GET_ACTIVITY)]
    public SCMessage? TakeActivity(Connection connection, CSMessage request)
    {
        var row = Tables.Find<Rows.ActivityItem>(request.getActivity?.iID ?? 0);
        if (row == null || !services.Accounts.Try(connection.AccountId, holding =>
        {
            if (StateOf(holding.Account, row).iState != (int)enActivityState.enActivityState_CanGet)
            {
                return false;
            }

            var taken = (holding.Assets.activityInfo ??= new()).szActivityList;
            taken.RemoveAll(activity => activity.iID == row.mActivityID);
            taken.Add(new() { iID = row.mActivityID, iGetTime = services.Now, iCount = holding.Account.Days });
            holding.Give(row.mGiveType switch
            {
                0 => Holding.Item(row.mItemID, row.mItemCnt),
                1 => new Award((int)enAwardType.enAwardType_Tank, row.mTankID, 1),
                2 => Holding.Money(enPropId.enPropId_Gold, row.mGold),
                _ => Holding.Money(enPropId.enPropId_Diamond, row.mDiamond),
            });
            return true;
        }))
        {
            return new() { scGetActivity = new() { iResult = 1 } };
        }

        return new()
        {
            scGetActivity = new()
            {
                updateAssets = services.AssetsOf(connection),
                activityInfo = StateOf(services.AccountOf(connection), row),
            },
        };
    }

    [Answers(GAMECMD.CMD_QUERY_SIGNIN)]
    public SCMessage? QuerySignIn(Connection connection, CSMessage request)
    {
        var account = services.AccountOf(connection);
        return new()
        {
            scQuerySignIn = new()
            {
                iCurMonth = services.DayOf(services.Now).Month,
                iAccSignIn = CountOf(account),
                bCanGetAward = Next(account) != null,
                iFrom = request.csQuerySignin?.iFrom ?? 0,
            },
        };
    }

    [Answers(GAMECMD.CMD_SIGNIN_GETAWARD)]
    public SCMessage? SignIn(Connection connection, CSMessage request)
    {
        var reply = new CMD_SIGNIN_GETAWARD_SC();
        if (!services.Accounts.Try(connection.AccountId, holding =>
        {
            if (Next(holding.Account) is not { } row)
            {
                return false;
            }

            var awards = Cells.Awards(row.mAward);
            holding.Give(awards);
            reply.szAwadList.AddRange(Goods.Show(awards));
            (holding.Account.SignInCount, holding.Account.SignInTime) = (CountOf(holding.Account) + 1, services.Now);
            holding.Account.SignInDay = holding.Account.Days;
            return true;
        }))
        {
            // The client takes any reply with a body for a reward.
            return new();
        }

        connection.Send(services.NewAssets(connection));
        return new() { scSignInGetAward = reply };
    }

    [Answers(GAMECMD.CMD_QUERY_SEVEN_DAYAWARD)]
    public SCMessage? QueryFirstDays(Connection connection, CSMessage request)
    {
        var account = services.AccountOf(connection);
        var reply = new CMD_QUERY_SEVEN_DAYAWARD_SC
        {
            bIsClickQuery = request.csQuerySevenDayAward?.bIsClickQuery ?? false,
            bHaveBtn = account.DayRewards.Count < Tables.Rows<Rows.SevenDayAwardItem>().Count,
            iHaveLoginDays = account.Days,
        };
        reply.szHaveGetAwardList.AddRange(account.DayRewards);
        return new() { scQuerySevenDayAward = reply };
    }

    [Answers(GAMECMD.CMD_SEVEN_DAYAWARD_GETAWARD)]
    public SCMessage? TakeFirstDay(Connection connection, CSMessage request)
    {
        var day = request.csSevenDayAwardGet?.iGetAwardDay ?? 0;
        var awards = Cells.Awards(Tables.Find<Rows.SevenDayAwardItem>(day)?.mLoginRewared ?? "");
        if (awards.Count == 0 || !services.Accounts.Try(connection.AccountId, holding =>
        {
            if (day > holding.Account.Days || holding.Account.DayRewards.Contains(day))
            {
                return false;
            }

            holding.Account.DayRewards.Add(day);
            holding.Give(awards);
            return true;
        }))
        {
            return new();
        }

        var reply = new CMD_SEVEN_DAYAWARD_GETAWARD_SC();
        reply.szAwardList.AddRange(Goods.Show(awards));
        connection.Send(services.NewAssets(connection));
        return new() { scSevenDayAwardGet = reply };
    }

    private ClientActivityInfo StateOf(Account account, Rows.ActivityItem row)
    {
        var taken = account.Assets.activityInfo?.szActivityList.Find(activity => activity.iID == row.mActivityID);
        return new()
        {
            iID = row.mActivityID,
            // Between two of them lies a day of the player's own, whatever the clock says.
            iState = (int)(taken != null && (taken.iCount >= account.Days || IsStillOver(taken.iGetTime, (enActivityCircle)row.mActivityCycle))
                ? enActivityState.enActivityState_Geted
                : enActivityState.enActivityState_CanGet),
        };
    }

    private bool IsStillOver(int taken, enActivityCircle cycle)
    {
        var (then, now) = (services.DayOf(taken), services.DayOf(services.Now));
        return cycle switch
        {
            enActivityCircle.enActivityCircle_Day => then >= now,
            enActivityCircle.enActivityCircle_Week =>
                (ISOWeek.GetYear(then), ISOWeek.GetWeekOfYear(then)) == (ISOWeek.GetYear(now), ISOWeek.GetWeekOfYear(now)),
            _ => true,
        };
    }

    /// <summary>How often the player has signed in this month.</summary>
    private int CountOf(Account account)
    {
        var (last, now) = (services.DayOf(account.SignInTime), services.DayOf(services.Now));
        return (last.Year, last.Month) == (now.Year, now.Month) ? account.SignInCount : 0;
    }

    /// <summary>The reward that waits; null when today's was taken, or the month has no more.</summary>
    private Rows.SignInItem? Next(Account account)
    {
        var month = services.DayOf(services.Now).Month;
        return !services.IsNewDaySince(account.SignInTime) || account.SignInDay >= account.Days
            ? null
            : Tables.Rows<Rows.SignInItem>().Values.Where(row => row.mMonth == month).ElementAtOrDefault(CountOf(account));
    }
}
