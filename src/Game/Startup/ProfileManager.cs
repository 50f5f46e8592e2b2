using Pimm.Core;

namespace Pimm.Game.Startup;

/// <summary>Keeps the profile of each account that plays here.</summary>
public sealed class ProfileManager : ZqSingleton<ProfileManager>
{
    /// <summary>The one that was kept last.</summary>
    public UserInfo? mCurUserInfo { get; private set; }

    public void Save()
    {
        mCurUserInfo = new UserInfo
        {
            mAccount = Preferences.GetString(LocalConstKey.UserUUID),
            mZoneId = Preferences.GetInt(LocalConstKey.ZoneId),
            mName = Preferences.GetString(LocalConstKey.NickName),
            mAge = Preferences.GetInt(LocalConstKey.Age),
            mGender = Preferences.GetInt(LocalConstKey.Sex),
            mContent = Preferences.GetString(LocalConstKey.Signature),
            mHeadID = Preferences.GetInt(LocalConstKey.HeadID),
        };
        PlayerPrefsExtend.Save(mCurUserInfo.GetKey(), mCurUserInfo);
    }

    /// <summary>The profile of somebody who has played here, in the zone that was chosen last; a blank one for anybody else.</summary>
    public UserInfo Find(string account) => GetData(new UserInfo { mAccount = account, mZoneId = Preferences.GetInt(LocalConstKey.ZoneId) }.GetKey());

    public UserInfo GetData(string strKey) => PlayerPrefsExtend.GetValue<UserInfo>(strKey);

    public void Del(string strKey) => PlayerPrefsExtend.Del<UserInfo>(strKey);
}
