using Pimm.Game.Screens.Shared;

namespace Pimm.Game.Screens.Hall;

/// <summary>A tab of the hall.</summary>
public sealed class MainTapItemScript : Component
{
    public enType_HomeTap mEnType = enType_HomeTap.enType_HomeTap_Battle;

    [NotAValue]
    public Action<enType_HomeTap>? Clicked { get; set; }

    public void OnClick() => Clicked?.Invoke(mEnType);
}
