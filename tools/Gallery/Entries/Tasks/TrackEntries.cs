using Pimm.Core.Events;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Tasks;
using Pimm.Game.Ui;

namespace Pimm.Gallery.Entries;

internal abstract class TrackEntry(enAchievementItemType kind) : GalleryEntry
{
    /// <summary>The rewards of the first levels were taken.</summary>
    protected void TellTaken(int count)
    {
        var reply = new CMD_PLAYERINFO_ACHIEVEMENT_SC { iAchievementItemType = kind };
        reply.szAchievementList.AddRange(PlayerFactory.GetInstance().GetAchievementItemByType((int)kind).Select((row, place) => new AchievementItem
        {
            iAchievementID = row.mAchievementID, iAchievementItemType = kind, bGetReward = place < count,
        }));
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_PLAYERINFO_REFRESHACHIEVEMENT, new EventArgs_PlayerAchievemnetQueue(reply));
        UINetTipsSgl.Hidden();
    }
}

internal class DraskTokenChestEntry() : TrackEntry(enAchievementItemType.enAchievementItemType_TokenChest)
{
    protected virtual bool HasToken => false;

    public override string Template => "DraskTokenChest";

    public override void Fill(SceneObject shown)
    {
        var profile = SamplePlayer.Make(20);
        (profile.mTokenChestLevel, profile.mTokenChestCount, profile.mTokenChestEnable) = (3, 10, HasToken);
        (profile.mCurSeason, profile.mSeasonFinishLeftTime) = (12, 700000);
        shown.Get<DraskTokenChestScript>()!.Open();
        TellTaken(2);
    }
}

internal sealed class DraskTokenChestOpenEntry : DraskTokenChestEntry
{
    protected override bool HasToken => true;
}

internal sealed class DraskLevelLineEntry() : TrackEntry(enAchievementItemType.enAchievementItemType_LevelLine)
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(17).mCurPlayerExp = 300;
        shown.Get<DraskLevelLineScript>()!.Open();
        TellTaken(2);
    }
}
