using Pimm.Game.Config;
using Pimm.Game.Effects;
using Pimm.Game.Tests.Config;
using Pimm.Game.Ui;

namespace Pimm.Game.Tests.Effects;

public sealed class BuffShowTests : TableTest
{
    [Fact]
    public void A_buff_is_seen_as_long_as_it_lasts_however_often_it_is_renewed()
    {
        Load(("Buff", "mID,mStartEffect,mEffectShow,mEndEffect\n7,modelStart,modelShow,modelEnd"));
        var tank = new SceneObject("Tank");
        BuffFactory.AddBuff(Buff());
        Host.Frames(60);
        BuffFactory.UpdateBuff(Buff());
        Assert.Equal("modelShow modelStart", Shown());
        BuffFactory.AddBuff(Buff());
        Assert.Equal("HANDLEID|1001|BUFFID|7", Assert.Single(Faults));
        Host.Frames(60);
        BuffFactory.RemoveBuff(7, 1001);
        BuffFactory.RemoveBuff(7, 1001);
        Assert.Equal("modelEnd", Shown());
        Host.Frames(60);
        Assert.Equal("", Shown());
        Assert.False(BuffFactory.bIsAddBuff(7, 1001));

        BuffEffectCtx Buff() => new() { iHandleID = 1001, iBuffID = 7, mainObj = tank };
    }

    private static string Shown() => string.Join(' ', World.FindAll<ZqObjectPoolRes>().Select(effect => effect.Object.Name).Order(StringComparer.Ordinal));
}
