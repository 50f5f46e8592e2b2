using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Startup;

/// <summary>Those who have played on this machine, and a way for somebody new. Hidden as long as nobody has.</summary>
public sealed class GuestChoice : Component
{
    private const float Row = 54;

    /// <summary>Half a row more than fit shows that there are others below.</summary>
    private const float RowsShown = 3.5f;

    public Template? mCell;
    public ScrollView? mView;
    public SceneObject? mList;

    private UIDownLoad? _login;

    public void Open(UIDownLoad login)
    {
        _login = login;
        var guests = Actor.GetNickNames().Where(guest => guest.Account.Length > 0).Reverse().ToList();
        Object.Active = guests.Count > 0;
        mView.IfExists()?.Height = Row * Math.Min(guests.Count, RowsShown);
        if (mCell is null || !mList.Exists())
        {
            return;
        }

        foreach (var cell in mList.Children.ToArray())
        {
            cell.Destroy();
        }

        foreach (var (account, name) in guests)
        {
            var cell = mCell.Create(mList).Ensure<GuestCell>();
            cell.mName.IfExists()?.Text = name;
            cell.mPortrait.IfExists()?.SetDisplay(PlayerFactory.GetInstance().GetHeadPortraitIcon(ProfileManager.GetInstance().Find(account).mHeadID));
            cell.Clicked = () => _login.IfExists()?.LogInAs(account);
        }
    }

    public void OnSomebodyNew() => _login.IfExists()?.LogInAs("");
}

/// <summary>A player of this machine to choose.</summary>
public sealed class GuestCell : Component
{
    public Label? mName;
    public UITextureInfo? mPortrait;

    [NotAValue]
    public Action? Clicked { get; set; }

    public void OnClick() => Clicked?.Invoke();
}
