namespace Pimm.Game.Startup;

/// <summary>How far a login has come. "Rs" is the router server.</summary>
public enum enLoginState
{
    enLoginState_Begin = 0,
    enLoginState_ConnectingRs = 1,
    enLoginState_ConnecedRs = 2,
    enLoginState_QueryingRs = 3,
    enLoginState_QueryedRs = 4,
    enLoginState_SelectingFastRs = 5,

    /// <summary>Another server was chosen for the login itself.</summary>
    enLoginState_GetedFastRs = 6,

    enLoginState_ConnetingFastRs = 7,
    enLoginState_ConnetedFastRs = 8,
    enLoginState_SendingFastJoin = 9,

    /// <summary>In a battle.</summary>
    enLoginState_Game = 10,

    enLoginState_Result = 11,
}
