using Pimm.Core;
using Pimm.Engine.Drawing;
using Pimm.Game.Base;
using Pimm.Game.Startup;
using Pimm.Game.Tests.Config;
using Pimm.Game.Ui;

namespace Pimm.Game.Tests.Core;

public sealed class GameToolTests : TableTest
{
    [Fact]
    public void Times_are_told_in_words_and_as_a_clock()
    {
        Load(("Texts", "mID,mValue\n1756,d\n1546,h\n1547,m"), ("Global", "mID,mValue1\n320,5"));
        var tool = GameTool.GetInstance();
        Assert.Equal(["1h", "1h", "2d", "1d1h"], new[] { 0, -5, 48, 25 }.Select(tool.GetDscTimeByHour));
        Assert.Equal(["", "1m", " 2m", "1h", "1h 1m"], new[] { 0, 59, 120, 3600, 3661 }.Select(tool.GetDscTimeBySecond));
        Assert.Equal(["", "0:00:59", "1:02:05", "25:00:00"], new[] { 0, 59, 3725, 90000 }.Select(tool.GetFreeChestDscTimeBySecond));
        Assert.Equal([0, 5, 10], new[] { 0, 3600, 3601 }.Select(tool.GetResetTimeNeedDiamond));
    }

    [Theory]
    [InlineData("坦克abc", 4, "坦克")]
    [InlineData("坦克abc", 3, "坦")]
    [InlineData("a😀b", 2, "a")]
    [InlineData("a😀b", 3, "a😀")]
    [InlineData("abc", -1, "")]
    public void What_players_type_is_cut_between_characters(string text, int width, string cut) =>
        Assert.Equal(cut, GameTool.GetInstance().SubInputString(text, width));

    [Fact]
    public void Things_stand_in_rows_around_a_centre()
    {
        var places = QueueHelp.CalculateArrangementPos(new Vector3(10, 0, 0), 5, 2);
        Assert.Equal([(11, 1), (9, 1), (12, -1), (10, -1), (8, -1)], places.Select(place => ((int)place.X, (int)place.Z)));
        Assert.Empty(QueueHelp.CalculateArrangementPos(default, 0, 1));
    }

    [Fact]
    public void An_effect_goes_with_its_last_particle()
    {
        var owner = new SceneObject("owner");
        owner.Add<Particles>().SortingOrder = 4;
        var effect = new SceneObject("effect") { Active = false };
        var particles = effect.Add<Particles>();
        (particles.Duration, particles.Life) = (0.5f, new Vector2(0.2f, 0.5f));

        GameTool.PlayParticle(effect, owner, bFront: true, bAutoDestroy: true);
        Assert.Equal((true, 5), (effect.IsShown, particles.SortingOrder));
        Host.Frames(25);
        Assert.True(effect.Exists());
        Host.Frames(10);
        Assert.False(effect.Exists());
    }

    [Fact]
    public void A_profile_is_kept_under_its_account()
    {
        Preferences.Set(LocalConstKey.UserUUID, "A");
        Preferences.Set(LocalConstKey.ZoneId, 3);
        Preferences.Set(LocalConstKey.NickName, "Rusty");
        var profiles = ProfileManager.GetInstance();
        profiles.Save();
        Assert.Equal((3, "Rusty", ""), (Preferences.GetInt("A3.mZoneId"), profiles.GetData("A3").mName, profiles.GetData("A3").mContent));
        profiles.Del("A3");
        Assert.Equal((false, ""), (Preferences.Has("A3.mZoneId"), profiles.GetData("A3").mName));
    }
}
