using Pimm.Core;

namespace Pimm.Game.Config;

/// <summary>The letters that the game writes by itself.</summary>
public sealed class MailFactory : ZqSingleton<MailFactory>
{
    private readonly Table<Rows.MailItem> mMailDic = new();

    public void Initlize() => mMailDic.Load();

    public Rows.MailItem? GetItem(int iID) => mMailDic[iID];
}
