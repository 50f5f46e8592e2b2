using Pimm.Shared.Protocol;

namespace Pimm.Room.Framework;

/// <summary>From what a tank or NPC is made.</summary>
public sealed class ActorCreateCtx
{
    /// <summary>Address of the player's connection. Without it and <see cref="conn"/> the client hears nothing.</summary>
    public string strRs = "";

    public long conn;
    public string strUserUUID = "";
    public string strNickName = "";

    /// <summary>0: begins with full HP. Anything else: with what the lists below say.</summary>
    public int iMaxHP;

    /// <summary>Who plays, and with which tank.</summary>
    public GamePlayerRecord playerRecord = new();

    /// <summary>Where a player brings one hero: what he owns, among it that hero.</summary>
    public AccountAssets? ownHeroes;

    /// <summary>The ordinary attack is the same shell for everybody, whatever the hero shoots else.</summary>
    public bool shootsPlainShells;

    // Properties to set whatever the tables say.
    public Dictionary<int, int> intPropList = [];
    public Dictionary<int, float> floatPropList = [];
    public Dictionary<int, long> int64PropList = [];
    public Dictionary<int, object?> objectPropList = [];

    public string strCountry = "";
    public string strRegion = "";
    public int iGameRule;

    /// <summary>The room in which the tank will fight.</summary>
    public string strGameUUID = "";
}

/// <summary>The tank that a player brings to a battle.</summary>
public sealed class GameTankData
{
    public int iTankID;
    public int iLevel;

    /// <summary>Skill items with their numbers.</summary>
    public Dictionary<int, int> equipMap = [];

    public int iBulletCount;
    public int iSkillCount;
    public int iSkinId;

    /// <summary>0: the tank's own shell.</summary>
    public int iShellId;

    public int iHealthLv;
    public int iCommonAttackLv;
    public int iSuperSkillLv;
    public int iCups;
}

/// <summary>From what a thing on the field is made.</summary>
public sealed class SceneEntityCtx
{
    /// <summary>Row of the table SceneEntity.</summary>
    public int iBaseID;

    public float xPos;
    public float zPos;

    /// <summary>Who has put it there.</summary>
    public HEntity? iMaster;
}
