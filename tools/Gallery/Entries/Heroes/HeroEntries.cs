using Pimm.Core.Events;
using Pimm.Game.Config;
using Pimm.Game.Effects;
using Pimm.Game.Player;
using Pimm.Game.Screens.Heroes;
using Pimm.Game.Ui;
using Pimm.Shared.Rules;
using Pimm.Shared.Tables;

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

/// <summary>Each tenth level costs star dust, too, and much of everything.</summary>
internal sealed class RoleDetailDearLevelEntry : GalleryEntry
{
    public override string Template => "RoleDetail";

    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(12).mGold = 1_234_567;
        var hero = GameManager.GetInstance().GetActor()!.GetSubSystem<TankSystem>()!.GetOwnedHeroes()[0];
        (hero.iHealthLv, hero.iCurQuilty) = (70, 13);
        shown.Get<DraskRoleDetailScript>()!.Open(hero, (_, _) => { }, enTypeDraskRoleDetailTap.enTypeDraskRoleDetailTap_Equip, isAtlas: false);
    }
}

/// <summary>The skins that he has, and those that the shop has for him.</summary>
internal sealed class RoleDetailSkinsEntry : GalleryEntry
{
    public override string Template => "RoleDetail";

    public override void Fill(SceneObject shown)
    {
        SampleGoods.Make();
        var heroes = GameManager.GetInstance().GetActor()!.GetSubSystem<TankSystem>()!.GetOwnedHeroes();
        shown.Get<DraskRoleDetailScript>()!.Open(heroes[0], (_, _) => { }, enTypeDraskRoleDetailTap.enTypeDraskRoleDetailTap_Skin, isAtlas: false);
    }
}

/// <summary>A hero of the album who is still to be won.</summary>
internal sealed class RoleDetailAlbumEntry : GalleryEntry
{
    private const int Comet = 10;

    public override string Template => "RoleDetail";

    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(12);
        shown.Get<DraskRoleDetailScript>()!.Open(
            HeroAtlasScript.SetHeroData(TankFactory.GetInstance().GetTankItem(Comet)!),
            (_, _) => { },
            enTypeDraskRoleDetailTap.enTypeDraskRoleDetailTap_Skill,
            isAtlas: true);
    }
}

/// <summary>What skills look like, hero after hero.</summary>
internal sealed class SkillShowEntry : GalleryEntry
{
    private int _hero;

    public override void Fill(SceneObject shown) => Show(shown);

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) => [("Next hero", () => Show(shown))];

    private void Show(SceneObject shown)
    {
        var heroes = GameRes.Tables.Rows<TankItem>().Values.Where(static tank => tank.mIsHero == 1).ToList();
        var hero = heroes[_hero++ % heroes.Count];
        shown.Get<SkillShowScript>()!.Open(hero.mID, SkillFactory.GetDefalutSkillByInfo(hero.mSuperSkill));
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

/// <summary>Those of another player.</summary>
internal sealed class HeroOfOtherEntry : GalleryEntry
{
    public override string Template => "Hero";

    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(12);
        shown.Get<DraskRoleScript>()!.OpenWithData(GameManager.GetInstance().GetActor()!.GetSubSystem<TankSystem>()!.GetOwnedHeroes());
    }
}

internal sealed class HeroUnlockEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(12);
        shown.Get<DraskBuyHeroBtnScript>()!.SetDisplay(SamplePlayer.Hero);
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
        shown.Get<UnLockSkillScript>()!.Open(
            hero.mTankUUID, UI_Skill_Type.UI_Skill_Type_SuperSkill, now.ToDictionary(value => value.Key, value => value.Value * 9 / 10), now);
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
            bTokenChestValue = true,
            accountSegmentInfo = new() { iPlayerLevel = 12, iPlayerExp = 340, iCup = 120, accMaxRecord = 150, iValiantPoint = 420 },
        };
        (reply.accountSegmentInfo.iKillCount, reply.accountSegmentInfo.iDeathCount) = (214, 96);
        reply.accountSegmentInfo.szActorFightRecord.AddRange(
            [new() { iBattleCount = 48, iWinCount = 31, iMVPCount = 12 }, new() { iModeId = 4, iBattleCount = 9, iWinCount = 3 }]);
        reply.szTankList.AddRange(Enumerable.Range(0, 7).Select(place => new TankInfo { iTankID = 13 + place, iQuality = 1 + place, iHealthLv = 9 + place }));
        shown.Get<DraskActorInfoScript>()!.SetDisplay(profile.mUUID);
        GlobalEventManager.GetInstance().SetEvent(
            GlobalEventDef.EVENT_GLOBAL_CMD_PLAYERINFOREFRESH, new EventArgs_PlayerInfoRefreshInfo(reply, profile, 0));
        UINetTipsSgl.Hidden();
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
        UINetTipsSgl.Hidden();
    }
}

internal sealed class PropertyListEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<PropertyListScript>()!.SetDisplay(
        "1#53#43#tendency_power#1#54#51#tendency_agility#2#1444#900#sword#1550#3#55#38#tendency_intelligence#3",
        "2#2#2|3#3#3|40#40#40",
        "",
        new TankItemInfo { iCurQuilty = 4, iHealthLv = 2, mEnergyPoint = 3 },
        bIsUpProperty: true,
        posType: 0);

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
        [("Explain", () => shown.GetAllBelow<PropertyItemScript>()[2].OnInfoShowClick())];
}

internal sealed class UpSkillTipsEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(12);
        shown.Get<DraskUpSkillTipsScript>()!.SetDisplay(GameManager.GetInstance().GetActor()!.GetSubSystem<TankSystem>()!.GetOwnedHeroes()[0], 3);
    }
}

internal sealed class HeroShowEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => Dress(shown, 1);

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
        [("Another skin", () => Dress(shown, 1001)), ("Another hero", () => Dress(shown, 16))];

    private static void Dress(SceneObject shown, int skin) =>
        shown.Get<DraskUIHeroShowScript>()!.SetDisplay(TankFactory.GetInstance().GetTankSkinItemByID(skin)?.mTankID ?? skin, skin);
}

internal sealed class DraskTotalCardItemEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(12);
        Show(shown, "3#17#1");
    }

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
        [("A chest", () => Show(shown, "1#8#2")), ("An honour", () => Show(shown, "0")), ("Gold", () => Show(shown, "1#1#500"))];

    private static void Show(SceneObject shown, string reward)
    {
        var any = CollectionRules.All(GameRes.Tables).First();
        shown.Get<DraskTotalCardItemScript>()!.SetDisPlay(
            any with { Reward = new() { mAchievementID = 1, mReward = reward, mAchievementIcon = "heroes" } }, isTaken: false);
    }
}
