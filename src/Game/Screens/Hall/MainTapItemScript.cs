using Pimm.Core.Events;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;

namespace Pimm.Game.Screens.Hall;

/// <summary>A tab of the hall.</summary>
public sealed class MainTapItemScript : Component
{
    public enType_HomeTap mEnType = enType_HomeTap.enType_HomeTap_Battle;

    /// <summary>The constant with the level that brings the tab: new players have enough to look at. 0 for one that is always there.</summary>
    public enGlobal mLevel;

    [NotAValue]
    public Action<enType_HomeTap>? Clicked { get; set; }

    public void OnClick() => Clicked?.Invoke(mEnType);

    protected override void Created()
    {
        if (mLevel != 0)
        {
            this.Listen(GlobalEventDef.EVENT_PLAYERLEVEL_CHANGE, (_, _) => ShowInTime());
            this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => ShowInTime());
            ShowInTime();
        }
    }

    private void ShowInTime() =>
        Object.Active = Own.Info?.mPlayerLevel >= PlayerFactory.GetInstance().GetGlobalInt(mLevel);
}
