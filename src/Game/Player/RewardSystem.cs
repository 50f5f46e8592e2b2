using Pimm.Core.Events;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>What the player gets for showing up, for gift codes and as a prize.</summary>
public sealed class RewardSystem : DataSubSystem
{
    /// <summary>Exchanges a gift code. The server says so when there is no such code, or no longer.</summary>
    public void SendCDKeyCovertReward(string strCDKey) =>
        Send(new() { iCmd = GAMECMD.CMD_CDKEY_COVERT, csConvertCDKey = new() { strCDKey = strCDKey } });

    protected override void OnRecvPackage(SCMessage msg)
    {
        switch (msg.iCmd)
        {
            // Otherwise the player wants to see the calendar.
            case GAMECMD.CMD_QUERY_SIGNIN when msg.scQuerySignIn is { iFrom: 0 } signIn:
                Fire(GlobalEventDef.EVENT_SIGNIN_REDPOINT, new EventArgs_SignInRedPoint(signIn.bCanGetAward));
                break;

            case GAMECMD.CMD_SIGNIN_GETAWARD when msg.scSignInGetAward is { } signIn:
                Feedback.ShowRewards(signIn.szAwadList);
                break;

            case GAMECMD.CMD_CDKEY_COVERT when msg.scConvertCDKey is { } code:
                Fire(GlobalEventDef.EVENT_TANK_CDKEY_CONVERT_FINISH, new EventArgs_CDKEYConvertReq(code));
                break;

            case GAMECMD.CMD_GETAWARD_TANK:
                Feedback.EndWait();
                if (msg.scGetawardTank is { } heroes)
                {
                    OnHeroes(heroes);
                }

                break;
        }
    }

    private void OnHeroes(CMD_GETAWARD_TANK_SC reply)
    {
        if (reply.iResult != 0)
        {
            // What was merged comes back to the island.
            Feedback.Warn();
            return;
        }

        var heroes = Sibling<TankSystem>();
        var before = OwnedHeroes();
        heroes.RefreshTankSystem(reply.updateAssets);
        var isNew = OwnedHeroes();
        isNew.ExceptWith(before);

        foreach (var hero in heroes.GetOwnedHeroes().Where(hero => isNew.Contains(hero.mTankID)).DistinctBy(hero => hero.mTankID))
        {
            Feedback.ShowNewHero(hero.mTankUUID);
        }

        // New heroes have a show of their own. Whatever else there was is listed.
        if (reply.szAwardList.Count != reply.szAwardList.Select(award => award.iId).Distinct().Count(isNew.Contains))
        {
            Feedback.ShowRewards(reply.szAwardList);
            Fire(GlobalEventDef.EVENT_PLAYERINFO_ADVANCE_RED);
        }

        HashSet<int> OwnedHeroes() => [.. heroes.GetOwnedHeroes().Select(hero => hero.mTankID)];
    }
}
