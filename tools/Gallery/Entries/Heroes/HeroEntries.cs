using Pimm.Core.Events;
using Pimm.Engine;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens;
using Pimm.Shared.Protocol;

namespace Pimm.Gallery.Entries;

internal sealed class RoleDetailEntry : GalleryEntry
{
    private int _hero;

    public override void Fill(SceneObject shown) => Show(shown, enTypeDraskRoleDetailTap.enTypeDraskRoleDetailTap_Equip);

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
    [
        ("Next hero", () =>
        {
            _hero++;
            Show(shown, enTypeDraskRoleDetailTap.enTypeDraskRoleDetailTap_Equip);
        }),
    ];

    private void Show(SceneObject shown, enTypeDraskRoleDetailTap page)
    {
        SamplePlayer.Make(12);
        var heroes = GameManager.GetInstance().GetActor()!.GetSubSystem<TankSystem>()!.GetOwnedHeroes();
        shown.Get<DraskRoleDetailScript>()!.Open(heroes[_hero % heroes.Count], (_, _) => { }, page, isAtlas: false);
    }
}

internal sealed class HeroEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(12);
        shown.Get<DraskRoleScript>()!.Open();
    }

}

internal sealed class NewRoleComeOnEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(12);
        Greet(shown, 0);
    }

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) => [("Another hero", () => Greet(shown, Random.Shared.Next(10)))];

    private static void Greet(SceneObject shown, int hero) =>
        shown.Get<NewRoleComeOnScript>()!.SetDisplay(GameManager.GetInstance().GetActor()!.GetSubSystem<TankSystem>()!.GetOwnedHeroes()[hero]);
}

internal sealed class UnLockTankEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(12);
        DraskRoleUnLockScript.UnLockTankList.AddRange([32, 13, 5]);
        shown.Get<DraskRoleUnLockScript>()!.Open(bIsAutoQueue: true, 0);
    }
}

internal sealed class UnLockSkillEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(12);
        var hero = GameManager.GetInstance().GetActor()!.GetSubSystem<TankSystem>()!.GetOwnedHeroes()[0];
        var now = hero.GetRole_Property_List();
        shown.Get<UnLockSkillScript>()!.Open(hero.mTankUUID, UI_Skill_Type.UI_Skill_Type_SuperSkill, now.ToDictionary(value => value.Key, value => value.Value * 9 / 10), now);
    }
}

internal sealed class RoleInfoEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        var profile = SamplePlayer.Make(12);
        var reply = new CMD_QUERY_PLAYERINFO_SC
        {
            actorBaseInfo = new() { strUUID = profile.mUUID, strActorName = "Rosie", iHeadId = 3 },
            accountSegmentInfo = new() { iPlayerLevel = 12, iPlayerExp = 340, iCup = 120, accMaxRecord = 150, iValiantPoint = 420 },
        };
        reply.accountSegmentInfo.szActorFightRecord.Add(new() { iBattleCount = 48, iWinCount = 31 });
        reply.szTankList.AddRange(Enumerable.Range(0, 7).Select(place => new TankInfo { iTankID = 13 + place, iQuality = 1 + place, iHealthLv = 9 + place }));
        shown.Get<DraskActorInfoScript>()!.SetDisplay(profile.mUUID);
        GlobalEventManager.GetInstance().SetEvent(
            GlobalEventDef.EVENT_GLOBAL_CMD_PLAYERINFOREFRESH, new EventArgs_PlayerInfoRefreshInfo(reply, profile, 0));
    }
}

internal sealed class RoleInfoHeadSelectEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<DraskActorHeadSelectScript>()!.SetDisplay();
}

internal sealed class DraskTotalCardEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(12);
        shown.Get<DraskTotalCardScript>()!.Open();
        var reply = new CMD_PLAYERINFO_ACHIEVEMENT_SC { iAchievementItemType = enAchievementItemType.enAchievementItemType_BuildingRoad };
        reply.szAchievementList.Add(new() { iAchievementID = 4001, bGetReward = true });
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_PLAYERINFO_REFRESHACHIEVEMENT, new EventArgs_PlayerAchievemnetQueue(reply));
    }
}

internal sealed class PropertyListEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<PropertyListScript>()!.SetDisplay(
        "1#53#43#tendency_power#1#54#51#tendency_agility#2#1444#900#sword#1550#1#55#38#tendency_intelligence",
        "2#2#2|3#3#3|40#40#40",
        new TankItemInfo { iCurQuilty = 4, iHealthLv = 2, mEnergyPoint = 3 },
        bIsUpProperty: true);
}

internal sealed class UpSkillTipsEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(12);
        shown.Get<DraskUpSkillTipsScript>()!.SetDisplay(GameManager.GetInstance().GetActor()!.GetSubSystem<TankSystem>()!.GetOwnedHeroes()[0], 3);
    }
}
