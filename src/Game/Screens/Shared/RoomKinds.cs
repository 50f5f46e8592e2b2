using Pimm.Game.Languages;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shared;

/// <summary>What players call the kinds of battles that they arrange themselves.</summary>
internal static class RoomKinds
{
    private const enLanguage Football = (enLanguage)1995;

    /// <summary>Teams in which everybody has one hero; in all others that players can arrange, the whole line-up fights.</summary>
    public static bool IsTeam(RoomGameRule rule) =>
        rule is RoomGameRule.enRoomGameRule_Team or RoomGameRule.enRoomGameRule_Defense or RoomGameRule.enRoomGameRule_Soccer;

    /// <summary>Some kinds have no name.</summary>
    public static enLanguage? NameOf(RoomGameRule rule) => rule switch
    {
        RoomGameRule.enRoomGameRule_Misc => enLanguage.KEY_FUNC_CREATEGAME_TYPE_1,
        RoomGameRule.enRoomGameRule_OnePKOne or RoomGameRule.enRoomGameRule_Commander => enLanguage.KEY_FUNC_CREATEGAME_TYPE_2,
        RoomGameRule.enRoomGameRule_Team or RoomGameRule.enRoomGameRule_Championship or RoomGameRule.enRoomGameRule_Defense
            or RoomGameRule.enRoomGameRule_BossFight or RoomGameRule.enRoomGameRule_DIYChampionship => enLanguage.KEY_FUNC_CREATEGAME_TYPE_0,
        RoomGameRule.enRoomGameRule_Soccer => Football,
        _ => null,
    };
}
