using Pimm.Core;
using Pimm.Core.Net;
using Pimm.Engine.Drawing;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Hud;

namespace Pimm.Game.Tests.Actors;

public sealed class FightCameraTests : BattleTest
{
    [Theory]
    [InlineData(16, 9)]
    [InlineData(-16, -9)]
    public void Whoever_comes_back_far_from_all_others_soon_sees_himself(float x, float z)
    {
        CurrentGame.Now.mFightRule = RoomGameRule.enRoomGameRule_Misc;
        var mount = new SceneObject("Mount");
        var camera = new SceneObject("Camera", mount) { LocalPosition = new(0, 28, -28), LocalAngles = new(45, 0, 0) }.Add<Camera>();
        camera.OrthographicSize = 5.5f;
        mount.Add<FightCamera>();
        Player.mRotationBody!.Active = true;
        Hero(1, RoomSide.enRoomSide_Red, x: -x, z: -z);
        Hero(2, RoomSide.enRoomSide_Red, x: -x, z: z);
        Host.Frames(3 * Clock.FramesPerSecond);

        Player.Object.JumpTo(new(x, 0, z));
        Host.Frames(Clock.FramesPerSecond);
        var seen = camera.WorldToScreen(Player.Object.Position);
        Assert.InRange(seen.X / Screen.Width, 0.05f, 0.95f);
        Assert.InRange(seen.Y / Screen.Height, 0.1f, 0.85f);
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1136, 640)]
    [InlineData(1024, 768)]
    public void No_panel_lies_for_long_where_the_own_tank_is_kept(int width, int height)
    {
        Screen.SetSize(width, height);
        CurrentGame.Now.mFightRule = RoomGameRule.enRoomGameRule_Misc;
        Player.mRotationBody!.Active = true;
        Scenes.Load("UIBattle", onTop: true);
        Host.Frames(Clock.FramesPerSecond);
        var (ranking, upgrades) = (World.First<UIRank>()!, World.First<UpgradeChoiceScript>()!);
        ranking.Object.Get<BattleRanking>()!.DestroyNow();
        ranking.SetDisplay([.. Enumerable.Range(1, 6).Select(place => new RankItem { mHandleID = place == 6 ? Own : place, mRankName = "StormyLamp" })], Own);
        var offer = new CMD_PROP_UPGRADE_NOTICE_CHOOSE_SC();
        offer.szUpGradeList.AddRange([new() { iUpgradeId = 1 }, new() { iUpgradeId = 5 }, new() { iUpgradeId = 6 }]);
        PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_PROP_UPGRADE_NOTICE_CHOOSE, scNoticeChoose = offer });
        Host.Frames(2);

        var (low, high) = BattleStage.Screen!.FreeOfPanels;
        Assert.InRange(high.Y - low.Y, 0.6f, 0.8f);
        Assert.True(upgrades.mChoiceObj!.IsShown);
        Assert.InRange(HeightOf(ranking.Object).Low, high.Y, 1);
        Assert.InRange(HeightOf(upgrades.Object).High, 0.1f, low.Y);

        (float Low, float High) HeightOf(SceneObject panel)
        {
            var (from, to) = Interface.AreaOf(panel);
            return (Interface.ToScreen(panel.ToWorld(new(from, 0))).Y / height, Interface.ToScreen(panel.ToWorld(new(to, 0))).Y / height);
        }
    }
}
