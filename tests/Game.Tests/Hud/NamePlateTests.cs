using Pimm.Engine.Ui;
using Pimm.Game.Hud;
using Pimm.Game.Ui;
using static Pimm.Shared.Protocol.enClientAtt;

namespace Pimm.Game.Tests.Hud;

public sealed class NamePlateTests : SignsTest
{
    [Fact]
    public void A_salvo_can_be_read_one_number_after_the_other()
    {
        var plate = Plate(Foe);
        Hit(plate, 90, enClientAtt_HP);
        Hit(plate, 60, enClientAtt_HP_Damage_Crit);
        Hit(plate, 75, enClientAtt_HP);
        Hit(plate, 75, enClientAtt_HP_Damage_Dodge);
        Assert.Equal(["-10"], Numbers());

        Host.Frames(Clock.FramesPerSecond / 3);
        Assert.Equal(["-10", "-30"], Numbers());
        Host.Frames(Clock.FramesPerSecond / 2);
        Assert.Equal(["-10", "-30", "+15", "Dodged"], Numbers());
    }

    [Fact]
    public void What_wasnt_read_while_a_tank_could_be_seen_isnt_told_later()
    {
        var plate = Plate(Foe);
        Hit(plate, 90, enClientAtt_HP);
        Hit(plate, 60, enClientAtt_HP);
        plate.Object.Active = false;
        Hit(plate, 50, enClientAtt_HP);
        Hit(plate, 40, enClientAtt_HP);
        plate.Object.Active = true;
        Host.Frames(Clock.FramesPerSecond);
        Assert.Equal(["-10"], Numbers());
    }

    [Fact]
    public void What_a_tank_comes_with_is_no_change()
    {
        var plate = Templates.Create("HeadName", Root)!.Get<UIName>()!;
        Host.Frames(10);
        plate.SetHpChange(enClientAtt_HP_Damage_Crit, Tank(Foe));
        Assert.Empty(Numbers());
    }

    [Theory]
    [InlineData(Friend, "top_hp_battle_1")]
    [InlineData(Foe, "top_hp_battle_1_red")]
    public void The_bar_tells_the_side_and_what_is_left(int handle, string image)
    {
        var bar = Plate(handle).mHp!;
        Assert.Equal(image, bar.mHpSprite!.Image);

        Tank(handle).SetHP(25, enClientAtt_HP);
        bar.SetDisplay(Tank(handle), enClientAtt_HP);
        Assert.Equal(0.25f, bar.mHpSprite.Object.LocalScale.X);
        Host.Frames(2);
        Assert.NotEqual(bar.mNormColor, bar.mHpSprite.Color);

        Tank(handle).SetMaxHP(0);
        bar.SetDisplay(Tank(handle), enClientAtt_HP);
        Assert.Equal((0f, bar.mNormColor), (bar.mHpSprite.Object.LocalScale.X, bar.mHpSprite.Color));
    }

    [Fact]
    public void Where_everybody_has_one_hero_plates_say_whose_he_is_and_an_arrow_shows_the_own_one()
    {
        var (own, foe) = (Plate(Own), Plate(Foe));
        Assert.Equal(("Rosie", "Glacier"), (own.mLevel!.Text, foe.mLevel!.Text));
        Assert.NotEqual(own.mLevel.Color, foe.mLevel.Color);
        Assert.Equal((true, false), (own.mArrow!.Active, foe.mArrow!.Active));
        Assert.Equal((true, false), (own.mFrame!.Active, foe.mFrame!.Active));
    }

    [Fact]
    public void Who_lives_for_long_has_a_star_by_his_plate()
    {
        var plate = Plate(Foe);
        Assert.False(plate.mLiveStar!.Object.Active);

        Tank(Foe).SetLiveFlag((int)enLiveState.enLiveState_Green);
        Host.Frames(2);
        var first = plate.mLiveStar.Color;
        Assert.True(plate.mLiveStar.Object.Active);

        Tank(Foe).SetLiveFlag((int)enLiveState.enLiveState_Blue);
        Host.Frames(2);
        Assert.NotEqual(first, plate.mLiveStar.Color);

        Tank(Foe).SetLiveFlag((int)enLiveState.enLiveState_NULL);
        Host.Frames(2);
        Assert.False(plate.mLiveStar.Object.Active);
    }

    [Fact]
    public void A_plate_stays_below_the_bar_at_the_upper_edge()
    {
        var plate = Plate(Foe);
        plate.MoveTo(new Vector3(Screen.Width / 2f, Screen.Height - 10, 0));
        Assert.InRange(Interface.ToScreen(plate.Object.Position).Y, 0, Screen.Height - 100);

        plate.MoveTo(new Vector3(40, Screen.Height - 10, 0));
        Assert.InRange(Interface.ToScreen(plate.Object.Position).Y, Screen.Height - 11, Screen.Height - 9);
    }

    private static void Hit(UIName plate, int left, enClientAtt how)
    {
        Tank(plate.mHandleID).SetHP(left, how);
        plate.SetHpChange(how, Tank(plate.mHandleID));
    }

    private UIName Plate(int handle)
    {
        var plate = Templates.Create("HeadName", Root)!.Get<UIName>()!;
        plate.SetHandleID(handle);
        plate.SetSide(Tank(handle).GetRoomSide());
        plate.SetDisplay(Tank(handle), bLocal: false);
        plate.SetHpChange(enClientAtt_HP, Tank(handle));
        Host.Frames(10);
        return plate;
    }

    private IEnumerable<string?> Numbers() => Root.GetAllBelow<DraskBattleDemageNumScript>(hidden: true).Select(number => number.mLabelNum!.Text);
}
