using Pimm.Engine.Ui;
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
        if (_shown.Exists()
            || LoginManager.GetInstance().GetBannerContent() is not { } notice
            || mBanner?.Create(Object).Get<UIBanner>() is not { } banner)
        {
            return;
        }

        _shown = banner;
        if (LoginManager.Battle is null && banner.Object.Has<Widget>(out var bar))
        {
            // Between the player and his gold, or beside a screen's title: below are tabs.
            (bar.Top, bar.Left, bar.Right) = (14, new Edge(0.26f, 0), new Edge(0.47f, 0));

            // Who has missed its beginning can read it again. In a battle it would be in the way of the finger.
            banner.Object.Ensure<HitArea>().Click.Add(_ => UINormalTipsSgl.GetInstance().Open(notice));
        }

        banner.SetDisplay(notice, () =>
        {
            LoginManager.GetInstance().RemoveBannerContent();
            banner.Object.Destroy();
        });
    }
}
