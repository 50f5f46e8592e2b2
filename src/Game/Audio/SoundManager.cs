using Pimm.Core;
using Pimm.Game.Config;

namespace Pimm.Game.Audio;

/// <summary>Names of sounds by their ids.</summary>
public sealed class SoundManager : ZqSingleton<SoundManager>
{
    private readonly Table<Rows.SoundItem> mSoundItemDic = new();
    private readonly Table<Rows.GuideSoundItem> mGuideSoundItemDic = new();

    public void Initlize()
    {
        mSoundItemDic.Load();
        mGuideSoundItemDic.Load();
    }

    public string GetSoundStr(enSound en) => GetSoundStr((int)en);

    /// <summary>For ids that stand in a table.</summary>
    public string GetSoundStr(int en) => mSoundItemDic[en]?.mValue ?? "";

    public Rows.GuideSoundItem? GetGuideSoundItem(int iGuideSoundID) => mGuideSoundItemDic[iGuideSoundID];
}
