using System.Globalization;

namespace Pimm.Game.Startup;

/// <summary>The player's profile as this computer keeps it.</summary>
public sealed class UserInfo
{
    public string mAccount = "";
    public int mZoneId;
    public string mName = "";
    public int mAge;
    public int mGender;
    public string mContent = "";
    public int mHeadID;

    public string GetKey() => mAccount + mZoneId.ToString(CultureInfo.InvariantCulture);
}
