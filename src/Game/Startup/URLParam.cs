namespace Pimm.Game.Startup;

/// <summary>A link to somebody's room, which the next login follows.</summary>
public sealed class URLParam
{
    public bool mNeed { get; set; }

    public string mZoneID { get; set; } = "";

    public string? mRoomID { get; set; }

    public string? mRoomPW { get; set; }

    public void Clear() => (mNeed, mRoomID, mRoomPW) = (false, null, null);
}

/// <summary>A link to a room was followed.</summary>
public readonly record struct EventArgs_LinkParamInfo(string mRoomID, string mRoomPW);
