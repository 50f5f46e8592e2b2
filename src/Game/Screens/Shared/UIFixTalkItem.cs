namespace Pimm.Game.Screens.Shared;

public enum enTalkType
{
    enTalkType_Default,
    enTalkType_1,
    enTalkType_2,
    enTalkType_3,
    enTalkType_4,
}

/// <summary>A button that says something to the team in a battle.</summary>
public sealed class UIFixTalkItem : Component
{
    public enTalkType mType;
}
