using Pimm.Game.Actors;
using Pimm.Game.Config;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>The buffs that the player's own tank carries. Their time runs on between two words of the room.</summary>
public sealed class UIBuffMenu : Component
{
    public List<UIBuffItem> mUIBuffItemArray = [];

    private float _sinceLast;

    public void SetDisplay()
    {
        if (TankActorManager.GetLocalPlayer() is { } player)
        {
            SetDisplay(player.GetPlayerBuffList() ?? []);
        }
    }

    /// <summary>Shows buffs, and counts their time down by what has passed since the last call.</summary>
    public void SetDisplay(IReadOnlyList<BuffInfo> buffs)
    {
        // Buffs last whole milliseconds, frames don't.
        _sinceLast += Clock.FrameTime * 1000;
        var passed = (int)_sinceLast;
        _sinceLast -= passed;

        var shown = 0;
        for (var i = 0; i < Math.Min(buffs.Count, mUIBuffItemArray.Count); i++)
        {
            var buff = buffs[i];
            if (BuffFactory.GetInstance().GetBuffItem(buff.iBuffID) is { mMiniIcon.Length: > 0 } row)
            {
                buff.iLeftTime = Math.Max(0, buff.iLeftTime - passed);
                var icon = mUIBuffItemArray[shown++];
                icon.Object.Active = true;
                icon.SetDisplay(row.mMiniIcon, buff.iLeftTime, buff.iOverlap, ProcessCSVBuffTime(row.mTime));
            }
        }

        for (var i = shown; i < mUIBuffItemArray.Count; i++)
        {
            mUIBuffItemArray[i].Object.Active = false;
        }
    }

    /// <summary>Milliseconds that a buff lasts; 0 for one without an end.</summary>
    public static int ProcessCSVBuffTime(string strTime) => Cells.Int(strTime.Split('#')[0]);

    protected override void EachFrame() => SetDisplay();
}
