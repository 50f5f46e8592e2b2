using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>Who a player is: name, portrait, level, progress.</summary>
internal sealed class Profile(Services services)
{
    /// <summary>Names are cut to 12 columns by the client; a character may be two units.</summary>
    private const int LongestName = 24;

    private const int LongestSignature = 200;

    [Answers(GAMECMD.CM_QUERY_ACCOUNT_PROFILE)]
    public SCMessage? QueryProfile(Connection connection, CSMessage request)
    {
        var profile = services.AccountOf(connection).Profile;
        return new() { scQueryProfile = new() { iResult = profile == null ? 1 : 0, profile = profile } };
    }

    [Answers(GAMECMD.CM_SET_ACCOUNT_PROFILE)]
    public SCMessage? SetProfile(Connection connection, CSMessage request)
    {
        return request.csSetProfile?.profile is { } wanted && Save(connection, wanted)
            ? new() { scSetProfile = new() { profile = services.AccountOf(connection).Profile, bCreate = request.csSetProfile.bCreate } }
            : new() { scSetProfile = new() { iResult = 1 } };
    }

    /// <summary>Changes the profile but for the country, which stays.</summary>
    [Answers(GAMECMD.CMD_CHG_PLAYERINFO)]
    public SCMessage? ChangeProfile(Connection connection, CSMessage request)
    {
        var done = request.csChgPlayerInfo is { } wanted && services.AccountOf(connection).Profile is { } profile
            && Save(connection, new AccountProfile
            {
                strName = wanted.strName,
                iHeadId = wanted.iHeadId,
                iAge = wanted.iAge,
                iSex = (int)wanted.iSex,
                strSignature = wanted.strSignature,
                strFlag = profile.strFlag,
            });
        return new() { scChgPlayerInfo = new() { iResult = done ? 0 : 1 } };
    }

    [Answers(GAMECMD.CMD_QUERY_SEGMENT)]
    public SCMessage? QuerySegment(Connection connection, CSMessage request)
    {
        var account = services.AccountOf(connection);
        return new() { scSegment = new() { accountInfo = new() { strUUID = account.Id }, segmentInfo = services.SegmentOf(account) } };
    }

    [Answers(GAMECMD.CMD_QUERY_PLAYERINFO)]
    public SCMessage? QueryPlayer(Connection connection, CSMessage request)
    {
        if (services.FindTyped(request.csPlayerInfo?.strUUID ?? "") is not { Profile: { } profile } account)
        {
            return new() { scPlayerInfo = new() { iResult = 1 } };
        }

        services.Clans.Show(account);
        var player = new CMD_QUERY_PLAYERINFO_SC
        {
            accountSegmentInfo = account.Id == connection.AccountId ? services.SegmentOf(account) : ForOthers(services.SegmentOf(account)),
            bIsFollow = services.Follows.Has(connection.AccountId, account.Id),
            bCanWatch = services.Hosts.CanWatch(connection.AccountId, account.Id),
            actorBaseInfo = new()
            {
                strUUID = account.Id,
                strActorName = profile.strName,
                iSex = (enSex)profile.iSex,
                iAge = profile.iAge,
                strSignature = profile.strSignature,
                iHeadId = profile.iHeadId,
                iAudienceLike = services.Votes.Of(account.Id, hasWatched: true),
                iFollow = services.Follows.FollowedBy(account.Id).Count,
                iFollower = services.Follows.CountFollowersOf(account.Id),
                strCountry = profile.strFlag,
                iLastLoginSec = services.Players.IsOnline(account.Id) || services.Neighbours.IsFighting(account.Id)
                    ? 0
                    : Math.Max(services.Now - Math.Max(account.Segment.iLastLoginTime, account.LastSeen), 1),
            },
            bTokenChestValue = account.Assets.bTokenChestEnable,
        };
        player.accountSegmentInfo.iVoteCount = (uint)services.Votes.Of(account.Id, hasWatched: false);
        player.actorBaseInfo.vecNationalFlag.AddRange(account.Flags);
        player.szTankList.AddRange(account.Assets.szTankList);
        player.lstDefenseTankListCommander.AddRange(account.Assets.lstDefenseTankListCommander);
        player.lstTankResonate.AddRange(account.Assets.lstTankResonate);
        return new() { scPlayerInfo = player };
    }

    /// <summary>How far somebody is in the campaign and the guide, whom he has invited and with which code, is nobody else's business.</summary>
    /// <param name="shown">A copy.</param>
    private static AccountSegment ForOthers(AccountSegment shown)
    {
        shown.lstGamePVEData.Clear();
        shown.lstGamePVEDataNormal.Clear();
        shown.lstGameExoticData.Clear();
        shown.lstInvitationList.Clear();
        shown.lstInvitationListOwner.Clear();
        shown.alreadyFuncOpenList.Clear();
        (shown.iGuideStep, shown.iFeatures, shown.bFinishGuide, shown.strInvitationCode) = (0, 0, false, "");
        return shown;
    }

    private bool Save(Connection connection, AccountProfile wanted)
    {
        if (!IsAllowed(wanted) || (wanted.strName != services.AccountOf(connection).Profile?.strName && services.IsReserved(wanted.strName)))
        {
            return false;
        }

        // A new record: the message could carry more than these fields into the account.
        var profile = new AccountProfile
        {
            strName = wanted.strName,
            iHeadId = wanted.iHeadId,
            iAge = wanted.iAge,
            iSex = wanted.iSex,
            strSignature = wanted.strSignature,
            strFlag = wanted.strFlag,
        };
        services.Accounts.Change(connection.AccountId, account => account.Profile = profile);
        return true;
    }

    private bool IsAllowed(AccountProfile profile)
    {
        return profile.strName.Length is > 0 and <= LongestName && TypedText.IsName(profile.strName)
            && profile.strSignature.Length <= LongestSignature && TypedText.IsVisible(profile.strSignature)
            && profile.strFlag.Length <= 16 && TypedText.IsVisible(profile.strFlag)
            && Enum.IsDefined((enSex)profile.iSex)
            && profile.iAge is >= 0 and < 200
            && profile.iHeadId != Rows.HeadPortraitItem.OfTheGame && services.Tables.Find<Rows.HeadPortraitItem>(profile.iHeadId) != null;
    }
}
