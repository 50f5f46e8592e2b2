using Pimm.Core;
using Pimm.Game.Ui;

namespace Pimm.Game.Hud;

/// <summary>The player's controls in a battle.</summary>
public sealed class UIBattle : ZqSingleton<UIBattle>
{
    /// <summary>Offers to get a lost connection back.</summary>
    public SceneObject? mReLoginObj;

    protected override void Created() => UIRootCacheManager.GetInstance().BottomShown.Add(SetmBattleRoot, this);

    public void OpenReLogin() => mReLoginObj.IfExists()?.Active = true;

    /// <summary>Screens that fill the window hide the controls below them.</summary>
    public void SetmBattleRoot(bool isShow)
    {
        if (Object.Child("Panel") is { } still && Object.Child("Panel_Dy") is { } moving)
        {
            (still.Active, moving.Active) = (isShow, isShow);
        }
    }
}
