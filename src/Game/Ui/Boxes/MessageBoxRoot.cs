namespace Pimm.Game.Ui;

/// <summary>An opener whose screen keeps a place of its own for message boxes.</summary>
public interface IMessageBoxRoot
{
    SceneObject? GetMessageBoxRoot();
}

internal static class MessageBoxRoot
{
    /// <summary>Where a message box opens.</summary>
    public static SceneObject Find(SceneObject root) =>
        UIRootCacheManager.GetInstance().Peek() is { mFunc: enFuncName.enFuncName_BuyTank } top && top.mObj.Exists()
            ? top.mObj.Get<IMessageBoxRoot>()?.GetMessageBoxRoot() ?? root
            : root;
}
