using Pimm.Game.Core;

namespace Pimm.Game.Startup;

/// <summary>Shows adverts, where there are any.</summary>
public sealed class AdManager : ZqSingleton<AdManager>
{
    public bool mEnabled { get; private set; }

    public void EnableAd(bool yesno = true) => mEnabled = yesno;
}
