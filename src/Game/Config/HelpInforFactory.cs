using Pimm.Core;

namespace Pimm.Game.Config;

/// <summary>The pages of help.</summary>
public sealed class HelpInforFactory : ZqSingleton<HelpInforFactory>
{
    private readonly Table<Rows.HelpInforItem> mHelpDic = new();

    public void Initlize() => mHelpDic.Load();

    public Rows.HelpInforItem? GetItem(int iID) => mHelpDic[iID];

    public List<Rows.HelpInforItem> GetAllHelpInforItemList() => [.. mHelpDic];
}
