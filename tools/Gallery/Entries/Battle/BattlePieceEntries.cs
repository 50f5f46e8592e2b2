using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Game.Actors;
using Pimm.Game.Config;
using Pimm.Game.Hud;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Gallery.Entries;

internal sealed class FightCountDownEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        CurrentGame.Now.mFightRule = RoomGameRule.enRoomGameRule_Commander;
        shown.Get<FightCountDown>()!.Open(3);
    }
}

internal sealed class FightSkipEntry : GalleryEntry
{
    private static readonly string[] Heroes = ["hero_Rusty", "hero_Pepper", "hero_Glacier", "hero_Comet", "hero_Moss"];

    public override void Fill(SceneObject shown)
    {
        var window = shown.Get<FightSkipScript>()!;
        foreach (var role in window.mTextureInfoWeRoles.Zip(Heroes).Concat(window.mTextureInfoEnemeyRoles.Zip(Heroes.Reverse())))
        {
            role.First.SetDisplay(role.Second);
            role.First.Object.Parent!.Active = true;
        }
    }
}

internal sealed class WaitVSEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<UIWaitVS>()!.Open(57, (int)RoomGameRule.enRoomGameRule_Commander);

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) => [("Championship", () => shown.Get<UIWaitVS>()!.Open(
        12, (int)RoomGameRule.enRoomGameRule_Championship, "Hugo", [Fighter("Rosie", 1, 4), Fighter("Hugo", 13, 1), Fighter("Mara", 16, 4)]))];

    private static FightActor Fighter(string name, int hero, int state) =>
        new() { strName = name, iTankId = hero, iState = state, iTeamSegment = 1, iSegment = 1 };
}

/// <summary>Both players at the end of a match.</summary>
internal sealed class BattleCardsEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        GameManager.GetInstance().CreateActorFromNet("gallery");
        CurrentGame.Now.mFightRule = RoomGameRule.enRoomGameRule_Commander;
        var finish = new CMD_GAME_FINISH_SC { result = new() { iGameResult = enGameResule.enGameResule_Win } };
        var own = Own.Info?.mUUID ?? "";
        finish.memberList.Add(new() { strUUID = own, strPlayerName = "Rosie", strTeamName = "The Nappers", iScore = 3 });
        finish.memberList.Add(new() { strUUID = "other", strPlayerName = "Countess Late", iScore = 1 });
        shown.Get<ScoreResultScript>()!.SetDisplay(finish);
    }
}

/// <summary>A boss loses more and more.</summary>
internal sealed class BossCounterEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        shown.Active = true;
        var counter = shown.Get<BattleBossDemageScript>()!;
        counter.mDemageLimit = 1000;
        var damage = 350;
        counter.Every(0, 0.04f, () => counter.SetDisplay(damage += 7));
    }
}

internal sealed class BossBarEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        CurrentGame.Now.mPVELevelID = PVEFactory.GetInstance().GetPvELevelItemByType(6).FirstOrDefault()?.mID ?? 0;
        var (bar, boss) = (shown.GetBelow<ExoticBossHpScript>()!, SampleTanks.Add(shown, RoomGameRule.enRoomGameRule_Commander)[^1]);
        bar.Every(0, 0.8f, () =>
        {
            boss.SetHP(boss.GetHp() > 15 ? boss.GetHp() - 9 : 100, enClientAtt.enClientAtt_HP);
            bar.SetDisplay(boss);
        });
    }
}

/// <summary>Two players fight for each other's base.</summary>
internal sealed class BattleTopEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        CurrentGame.Now.mFightRule = RoomGameRule.enRoomGameRule_Defense;
        shown.Add<UICurveEffectScript>().mEffectPrefab = Assets.Get<Template>("FlyingStar");
        var (top, damage) = (shown.GetBelow<DraskCommanderInfoScript>()!, 0);
        top.Every(1, 0.5f, () =>
        {
            damage = Math.Min(damage + 5, 100);
            top.SetScoreValue(isLeftBase: false, damage);
            top.SetScoreValue(isLeftBase: true, damage / 2);
        });
    }
}

/// <summary>Teams fight, and the player belongs to the red one.</summary>
internal sealed class BattleTopTeamEntry : GalleryEntry
{
    public override string Template => "BattleTop";

    public override void Fill(SceneObject shown)
    {
        SampleTanks.Add(shown, RoomGameRule.enRoomGameRule_Team)[0].mLocalPlayerBase!.iSide = RoomSide.enRoomSide_Red;
        shown.GetBelow<UIVSBattleScore>(hidden: true)!.SetDisplay(3, 5);
    }
}

internal sealed class BuffRowEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        var menu = shown.GetBelow<UIBuffMenu>()!;
        List<BuffInfo> buffs = [.. Enumerable.Range(1, 500)
            .Select(BuffFactory.GetInstance().GetBuffItem).OfType<Pimm.Shared.Tables.BuffItem>().Where(row => row.mMiniIcon.Length > 0).Take(5)
            .Select((row, i) => new BuffInfo { iBuffID = row.mID, iLeftTime = 9000 + (i * 1500), iOverlap = i + 1 })];
        menu.Every(0, 1f / 30, () => menu.SetDisplay(buffs));
    }
}

/// <summary>The map of each region, one after the other.</summary>
internal sealed class MapStyleEntry : GalleryEntry
{
    private const int LevelsOfRegion = 10;

    private int _region;

    public override void Fill(SceneObject shown) => Show(shown);

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) => [("Next region", () => Show(shown))];

    private void Show(SceneObject shown)
    {
        CurrentGame.Now.mPVELevelID = 1 + (LevelsOfRegion * _region);
        _region = (_region + 1) % 8;
        shown.Get<MapStyle>()!.InitMap();
    }
}

internal sealed class BattleWaitsEntry : GalleryEntry
{
    private const float Seconds = 6;

    public override void Fill(SceneObject shown)
    {
        SampleTanks.Add(shown, RoomGameRule.enRoomGameRule_Team)[0].SetCollectBuffArray(new TmpSkill(1, 0, 11));
        var clocks = shown.GetAllBelow<UIDeploy>(hidden: true);
        shown.GetBelow<UIBuffSkillScript>()!.Every(0, Seconds + 1, () =>
        {
            foreach (var (i, clock) in clocks.Index())
            {
                clock.BeginCountDown(i, Seconds - i, bFriend: i == 0);
            }
        });
    }
}

/// <summary>Each step of the lesson, one after the other.</summary>
internal sealed class BattleGuideEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        var (guide, step) = (shown.Get<UIBattleGuide>()!, 0);
        guide.Every(0, 2.5f, () => guide.DoStep(step = (step % 10) + 1, 0));
    }
}

/// <summary>A hand of cards that can be dragged; every card costs energy, and the next one takes its place.</summary>
internal sealed class CardDeckEntry : GalleryEntry
{
    private static readonly int[] Cards = [1, 3, 13, 19, 26, 5, 10];

    public override void Fill(SceneObject shown)
    {
        GameManager.GetInstance().CreateActorFromNet("gallery");
        var commander = GameManager.GetInstance().GetActor()!.GetSubSystem<CommanderSystem>()!;
        commander.tankCommanderList.Clear();
        commander.tankCommanderList.AddRange(Cards.Take(4).Select(id => new TankInfoCommander { iTankID = id }));
        commander.nextTankCommander = new() { iTankID = Cards[4] };
        commander.curEnergy = 5;
        var (deck, played) = (shown.Get<DraskCommanderScript>()!, 5);
        deck.Open();
        deck.SetDisplay();
        deck.Listen(GlobalEventDef.EVENT_MAP_COMMANDER_TIEM_DRAG, (_, args) =>
        {
            if (args is EventArgs_CommanderDrag { state: eMapEditDragState.eMEDS_End } drag)
            {
                commander.tankCommanderList[drag.iIndex] = commander.nextTankCommander;
                commander.nextTankCommander = new() { iTankID = Cards[played++ % Cards.Length] };
                commander.copyEnergy = Math.Max(0, commander.curEnergy - 2);
                deck.After(0, deck.UseCommanderTank);
            }
        });
    }
}
