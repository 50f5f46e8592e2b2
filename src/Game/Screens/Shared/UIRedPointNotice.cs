
namespace Pimm.Game.Screens.Shared;

public enum enHomeRedPointFunc
{
    Default,
    Shop,
    Tank,
    Team,
    Friend,
    TV,
    Competition,
    DayTask,
    Setting,
    Rank,
    Chat,
    Menu,
}

/// <summary>Says of a red dot in the hall what it is for.</summary>
public sealed class UIRedPointNotice : Component
{
    public enHomeRedPointFunc mType;
}
