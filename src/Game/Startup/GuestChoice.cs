using Pimm.Engine.Ui;
using Pimm.Game.Player;

namespace Pimm.Game.Startup;

/// <summary>Those who have played on this machine, and a way for somebody new. Hidden as long as nobody has.</summary>
public sealed class GuestChoice : Component
{
    public List<Label> mNames = [];

    private UIDownLoad? _login;
    private List<(string Account, string Name)> _guests = [];

    public void Open(UIDownLoad login)
    {
        _login = login;

        // Who played last stands first.
        _guests = [.. Actor.GetNickNames().Where(guest => guest.Account.Length > 0).Reverse().Take(mNames.Count)];
        Object.Active = _guests.Count > 0;
        foreach (var (index, label) in mNames.Index())
        {
            var isUsed = index < _guests.Count;
            label.Object.GetAbove<Button>().IfExists()?.Object.Active = isUsed;
            label.Text = isUsed ? _guests[index].Name : "";
        }
    }

    public void OnGuest(int index) => _login.IfExists()?.LogInAs(_guests[index].Account);

    public void OnSomebodyNew() => _login.IfExists()?.LogInAs("");
}
