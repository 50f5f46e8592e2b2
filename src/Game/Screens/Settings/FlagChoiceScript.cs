using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Settings;

/// <summary>The flags from which players choose the one that stands beside their name in battles.</summary>
public sealed class FlagChoiceScript : Component
{
    /// <summary>What the server keeps for a player who shows no flag.</summary>
    private const string Hidden = "*";

    public ZqGridScript? mGrid;

    private readonly List<string> _flags = [];

    public void Open()
    {
        Object.Active = true;
        if (mGrid.Exists() && _flags.Count == 0)
        {
            // The first row stands for having none.
            _flags.AddRange(GameRes.Tables.Rows<Rows.FlagItem>().Values.Skip(1).Select(static row => row.mFlag));
            mGrid.onSetCell += cell => (cell as DraskCollectionFlagItemScript)?.SetDisPlay(isDark: false, _flags[cell.Index]);
            mGrid.onCellClick += (row, column, _) => Choose(_flags[mGrid.IndexOf(row, column)].Split('_')[^1]);
            mGrid.SetCount(_flags.Count, true);
        }
    }

    public void OnNone() => Choose(Hidden);

    public void OnClose() => Object.Active = false;

    private void Choose(string country)
    {
        OnClose();
        if (OwnProfile.Copy() is { } profile)
        {
            profile.strFlag = country;
            OwnProfile.Send(profile);
        }
    }
}
