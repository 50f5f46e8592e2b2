using Pimm.Core.Bundles;
using Pimm.Shared.Tables;

namespace Pimm.Room.Tests.Skills;

/// <summary>The game's own skills and buffs.</summary>
public sealed class ContentTests : RoomTest
{
    [Fact]
    public void Every_skill_and_buff_can_be_read_and_works()
    {
        // The log names each cell that the room doesn't understand, and each skill that can never be cast.
        Assert.Empty(Faults);

        // Who casts at the end of his reach must hit.
        Assert.Empty(BundleTables.Now.Rows<SkillItem>().Values
            .Where(skill => skill.mSelectTarget.Split('#') is ["射线", _, var length, ..] && Cells.Float(length) < skill.mAttackRange)
            .Select(skill => skill.mID));

        // What never ends by itself has to be ended by somebody.
        int[] known = [28, 30, 54, 216, 999];
        Assert.Empty(BundleTables.Now.Rows<BuffItem>().Values
            .Where(buff => buff is { mTime: "", mDeleteCondition1: "", mStateCondition1: "" } && !known.Contains(buff.mID))
            .Select(buff => buff.mID));
    }
}
