using Pimm.Game.Ui;

namespace Pimm.Game.Startup;

/// <summary>
/// Has the notices of the server pass by wherever the player is, the oldest first. One that a change of scenes cuts off begins again.
/// </summary>
public sealed class ServerNotices : Component
{
    public Template? mBanner;

    private UIBanner? _shown;

    protected override void Created() => Every(1, 1, ShowNext, realTime: true);

    private void ShowNext()
    {
        if (_shown.Exists() || LoginManager.GetInstance().GetBannerContent() is not { } notice)
        {
            return;
        }

        _shown = mBanner?.Create(Object).Get<UIBanner>();
        _shown?.SetDisplay(notice, () =>
        {
            LoginManager.GetInstance().RemoveBannerContent();
            _shown.Object.Destroy();
        });
    }
}
