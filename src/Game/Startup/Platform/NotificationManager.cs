using Pimm.Core;

namespace Pimm.Game.Startup;

/// <summary>Calls the player back to the game later, where the system can do that.</summary>
public sealed class NotificationManager : ZqSingleton<NotificationManager>
{
    [NotAValue]
    public INotificationService Service { get; set; } = new NoNotifications();

    public void Initlize() => Service.CancelAll();

    public void OneTime(int iID, string strTitle, string strMessage, long milliSecond) => OneTimeBigIcon(iID, strTitle, strMessage, milliSecond, "");

    public void OneTimeBigIcon(int iID, string strTitle, string strMessage, long milliSecond, string strIcon) =>
        Service.Schedule(iID, TimeSpan.FromMilliseconds(milliSecond), strTitle, strMessage, strIcon);

    public void Stop(int iID) => Service.Cancel(iID);
}

public interface INotificationService
{
    void Schedule(int id, TimeSpan delay, string title, string message, string icon);

    void Cancel(int id);

    void CancelAll();
}

/// <summary>A computer that is off can't call anybody.</summary>
internal sealed class NoNotifications : INotificationService
{
    public void Schedule(int id, TimeSpan delay, string title, string message, string icon)
    {
    }

    public void Cancel(int id)
    {
    }

    public void CancelAll()
    {
    }
}
