using Pimm.Shared.Protocol;
using Pimm.Shared.Rules;

namespace Pimm.Core;

/// <summary>The room that the player is in, and the game that is being prepared, played or has just ended there.</summary>
public sealed class CurrentGame
{
    private static readonly Static<CurrentGame> Current = new(() => new CurrentGame());

    public static CurrentGame Now => Current.Value;

    /// <summary>The room the player is in, or -1.</summary>
    public int mRoomID { get; set; } = -1;

    /// <summary>Who of its members the player is.</summary>
    public int mMemberID { get; set; }

    /// <summary>The level of the world map that is being played.</summary>
    public int mPVELevelID { get; set; } = -1;

    public int mLastPVELevelID { get; set; } = -1;

    /// <summary>The server's name for the battle that runs in this program.</summary>
    public string mGameUUID { get; set; } = "";

    /// <summary>The opponent in the arena.</summary>
    public string mActorUUID { get; set; } = "";

    public RoomGameRule mFightRule { get; set; } = RoomGameRule.enRoomGameRule_Team;

    /// <summary>How is fought; null where the rule is none that there is.</summary>
    public BattleKind? Kind => ShownKind ?? BattleKinds.Of(mFightRule, mMapID);

    /// <summary>Something is shown as in a battle of that kind, outside of any. A room may choose another rule meanwhile.</summary>
    public BattleKind? ShownKind { get; set; }

    /// <summary>What kind of game is played under the current rule.</summary>
    public GameSecondType mGameSecondType { get; set; }

    /// <summary>The scene of the current battle: its row, and the template of its ground.</summary>
    public int mMapID { get; set; } = 1;

    public string mSceneID { get; set; } = "1001";

    /// <summary>Who designed the map of the current battle.</summary>
    public string mDIYMapPlayerUUID { get; set; } = "";

    /// <summary>The battle runs in this program. Whether a room takes a request is another question: there may be none yet.</summary>
    public bool m_bClientGame { get; set; } = true;

    /// <summary>The player looks at a battle.</summary>
    public bool mIsFight { get; set; }

    /// <summary>The player's own tank is dead, or held.</summary>
    public bool mBanMove { get; set; }

    public bool mPVEFight { get; set; }

    /// <summary>How the player's group stands after a battle of a championship; null for any other battle.</summary>
    public CMD_CHAMPIONSHIP_RESULT_SC? mChampionship { get; set; }

    /// <summary>Whom the player liked best of those who fought in this game; empty until he has said it.</summary>
    public string mLiked { get; set; } = "";

    public bool mArenaFight { get; set; }

    public bool mWatch { get; set; }

    public bool mIsPlayback { get; set; }

    /// <summary>The next battle is the one that teaches a new player.</summary>
    public bool mNewPlayerGame { get; set; }

    public bool mIsGuide { get; set; }

    public bool mIsGuideFin { get; set; }

    public bool mIsGuideBattle { get; set; }

    /// <summary>Asked when a battle ends: the step of the guide that it completes, or 0.</summary>
    public Func<int> GuideBattleGuideFinish { get; set; } = () => 0;

    /// <summary>Asked when heroes come to a battle: whether the player is to learn big skills in it.</summary>
    public Func<bool> IsSkillLesson { get; set; } = () => false;

    public List<FortressState> mFortressList { get; } = [];

    /// <summary>What the map of the battle has lost so far.</summary>
    public List<stTilePos> m_CachedBrokenTilePosList { get; } = [];

    /// <summary>The map of the battle if a player has built it, as map text.</summary>
    public string m_strDIYMap { get; set; } = "";

    /// <summary>Whose eyes a recorded battle is seen with.</summary>
    public enBattleType mBattleType { get; set; }

    /// <summary>The hall comes up after a login and not after a battle.</summary>
    public bool mFromLogo { get; set; } = true;

    /// <summary>Whether the player has left the room with this, and not somebody else.</summary>
    public bool IsOwnLeave(CMD_QUIT_ROOM_SC quit) => quit.bRoomCancel || quit.iQuitMemberID == 0 || quit.iQuitMemberID == mMemberID;

    /// <summary>Where the player wants to be after a battle: 0 and 4 lead to the world map, -1 doesn't.</summary>
    public int mMainTap { get; set; }
}
