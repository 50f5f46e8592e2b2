using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Tasks;

/// <summary>The flags that a player has collected, and those still to be found.</summary>
public sealed class DraskCollectionFlagScript : Component
{
    public SceneObject? mTopGrid;
    public SceneObject? mBottomGrid;
    public Template? mItem;
    public Label? mProcess;

    /// <summary>Stands over the missing ones, as long as there are any.</summary>
    public SceneObject? mBottomObj;

    public void SetDisplay(DraskActorInfo info)
    {
        // The first row stands for having none.
        var all = GameRes.Tables.Rows<Rows.FlagItem>().Values.Skip(1).Select(row => row.mFlag).ToList();
        var missing = all.FindAll(flag => !info.mFlagList.Contains(flag.Split('_')[^1]));
        mProcess.IfExists()?.Text = $"{info.mFlagList.Count}/{all.Count}";
        Fill(mTopGrid, info.mFlagList, isDark: false);
        Fill(mBottomGrid, missing, isDark: true);
        mBottomObj.IfExists()?.Active = missing.Count > 0;
    }

    public void OnClose() => DraskCollectionFlagSgl.Hidden();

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

[Screen("CollectionFlag")]
public sealed class DraskCollectionFlagSgl : OpenerSgl<DraskCollectionFlagSgl, DraskCollectionFlagScript>
{
    public void Open(DraskActorInfo info) => Show()?.SetDisplay(info);
}
