using Pimm.Core;
using Pimm.Core.Net;
using Pimm.Game.Actors;
using Pimm.Game.Player;
using Pimm.Game.Startup;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Battle;

/// <summary>
/// From a battle back to the hall. The player's things come first, so that the hall shows what the battle has brought. Other
/// answers bring them too, in the middle of a fight: only who wants to leave leaves.
/// </summary>
public static class WayHome
{
    private static readonly Static<bool> Leaving = new(() => false);

    /// <summary>The line was lost in a battle among friends, and nobody knows yet whether it still goes on.</summary>
    public static readonly Static<bool> HasLostFriends = new(() => false);

    /// <summary>The player has given up the last battle. Where the line broke just then, nobody has heard it.</summary>
    internal static readonly Static<bool> HasGivenUp = new(() => false);

    /// <summary>The battle is over, and the player has seen how it ended.</summary>
    public static void Leave()
    {
        Expect();
        TankActorManager.Clear();
        BattleReport.SendAgain();
        Own.Heroes?.SendQueryAssetsRequest();
    }

    /// <summary>The player has lost, however the battle stands.</summary>
    public static void GiveUp()
    {
        HasGivenUp.Value = true;
        SayGivenUp();
    }

    internal static void SayGivenUp() =>
        PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() { bForcedefeat = true } });

    /// <summary>From now on the player's things lead to the hall: after a lost connection they come by themselves with the next login.</summary>
    public static void Expect() => Leaving.Value = true;

    /// <summary>Instead of the player's things an error has come, perhaps of a full disk. Nothing else would lead home.</summary>
    public static void AskAgain()
    {
        if (Leaving.Value)
        {
            Own.Heroes?.SendQueryAssetsRequest();
        }
    }

    /// <summary>There is something to be seen here before.</summary>
    public static void Stay() => Leaving.Value = false;

    /// <summary>The player's things are there, and the level and progress that always follow them.</summary>
    internal static void OnPlayerKnown()
    {
        if (CurrentGame.Now.mFromLogo)
        {
            // The game has begun anew meanwhile, and its first screen leads home itself.
            Leaving.Value = false;
        }
        else if (Leaving.Value)
        {
            LoadHall();
        }
    }

    internal static void LoadHall()
    {
        Leaving.Value = false;
        CurrentGame.Now.m_bClientGame = false;

        // A battle may have ended at double speed, or while a big skill held its breath.
        Clock.Scale = 1;
        ZqObjectPoolManager.GetInstance().Clean();

        // Until the server has said what stands on the island, it is bare.
        Templates.Create("HomeCurtain");
        LoginManager.GetInstance().LoadMainScene();
    }
}
