using Pimm.Engine.Ui;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Startup;

/// <summary>Those who have played on this machine, and a way for somebody new. Hidden as long as nobody has.</summary>
public sealed class GuestChoice : Component
{
    private const float Row = 54;

    /// <summary>Half a row more than fit shows that there are others below.</summary>
    private const float RowsShown = 3.5f;

    public ZqGridScript? mGrid;
    public ScrollView? mList;

    private UIDownLoad? _login;
    private List<(string Account, string Name)> _guests = [];

    public void Open(UIDownLoad login)
    {
        _login = login;

        // The newest stands first.
        _guests = [.. Actor.GetNickNames().Where(guest => guest.Account.Length > 0).Reverse()];
        Object.Active = _guests.Count > 0;
        if (_guests.Count > 0 && mGrid.Exists())
        {
            mList.IfExists()?.Height = Row * Math.Min(_guests.Count, RowsShown);
            mGrid.onSetCell -= ShowName;
            mGrid.onSetCell += ShowName;
            mGrid.onCellClick -= LogIn;
            mGrid.onCellClick += LogIn;
            mGrid.SetCount(_guests.Count, bResetMode: true);
        }
    }

    public void OnSomebodyNew() => _login.IfExists()?.LogInAs("");

    private void ShowName(ZqBaseCellScript cell) => ((GuestCell)cell).mName.IfExists()?.Text = _guests[cell.mRow].Name;

    private void LogIn(int row, int col, SceneObject cell) => _login.IfExists()?.LogInAs(_guests[row].Account);
}

/// <summary>A player of this machine to choose.</summary>
public sealed class GuestCell : ZqBaseCellScript
{
    public Label? mName;
}
