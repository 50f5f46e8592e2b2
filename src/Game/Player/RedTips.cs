namespace Pimm.Game.Player;

/// <summary>Which lists of other players have news.</summary>
public sealed class RedTips
{
    public bool bNoticeFollow;
    public bool bNoticeFollower;
    public bool bNoticeRival;

    public bool IsAny => bNoticeFollow || bNoticeFollower || bNoticeRival;
}
