using Pimm.Core.Net;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>A skill that a hero has.</summary>
public sealed class Skill(Entity mMaster, Rows.SkillItem mSkillCfg, int mSkillItemID)
{
    public Entity mMaster { get; } = mMaster;

    public int mSkillID => mSkillCfg.mID;

    /// <summary>The thing that the hero's row names for it.</summary>
    public int mSkillItemID { get; } = mSkillItemID;

    public Rows.SkillItem mSkillCfg { get; } = mSkillCfg;

    /// <summary>Milliseconds until it can be used again, as the screen counts them.</summary>
    public int CDTime { get; set; }

    /// <summary>Asks the room to use it.</summary>
    /// <param name="fMovement">Where the gun looks.</param>
    public void UseSkill(Vector3 pos, float fMovement) => PBNetworkWrapper.SendData(new()
    {
        iCmd = GAMECMD.CMD_USE_SKILL,
        useSkill = new() { iSkillID = mSkillID, pos = new() { x = pos.X, y = pos.Y, z = pos.Z }, shootRotation = fMovement },
    });
}
