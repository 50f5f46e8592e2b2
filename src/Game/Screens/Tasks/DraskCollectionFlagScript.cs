using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Screens.Shared;

namespace Pimm.Game.Screens.Tasks;

/// <summary>The flags that a player has collected, and those still to be found.</summary>
public sealed class DraskCollectionFlagScript : Component
{
    public SceneObject? mTopGrid;
    public SceneObject? mBottomGrid;
    public Template? mItem;
    public Label? mProcess;

    /// <param name="owned">Country codes.</param>
    public void SetDisplay(IReadOnlyCollection<string> owned)
    {
        var all = GameRes.Tables.Rows<Rows.FlagItem>().Values.Select(row => row.mFlag).ToList();
        mProcess.IfExists()?.Text = $"{owned.Count}/{all.Count}";
        Fill(mTopGrid, owned, isDark: false);

        // The first row stands for having none.
        Fill(mBottomGrid, all.Skip(1).Where(flag => !owned.Contains(flag.Split('_')[^1])), isDark: true);
    }

    private void Fill(SceneObject? grid, IEnumerable<string> flags, bool isDark)
    {
        if (grid.Exists())
        {
            grid.DestroyChildren();
            foreach (var flag in flags)
            {
                mItem?.Create(grid).Get<DraskCollectionFlagItemScript>()?.SetDisPlay(isDark, flag);
            }
        }
    }
}
