using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Heroes;

/// <summary>The portraits from which the player can choose.</summary>
public sealed class DraskActorHeadSelectScript : Component
{
    /// <summary>There are no more portraits than places.</summary>
    public List<DraskActorHeadSelectItemScript> mDraskActorHeadSelectItemArray = [];

    public void SetDisplay()
    {
        var portraits = PlayerFactory.GetInstance().GetHeadPortraitList();
        var own = Math.Max(Own.Info?.mPortraitID ?? 0, 1);
        for (var i = 0; i < mDraskActorHeadSelectItemArray.Count; i++)
        {
            var cell = mDraskActorHeadSelectItemArray[i];
            cell.Object.Active = i < portraits.Count;
            if (i < portraits.Count)
            {
                cell.Chosen = AddOnClick;
                cell.SetDisplay(portraits[i], portraits[i].mID == own);
            }
        }
    }

    public void HandleCloseEvent() => DraskActorHeadSelectSgl.PopHidden();

    private static void AddOnClick(int portrait)
    {
        Own.Profile?.SendChangeHeadRequest(portrait);
        DraskActorHeadSelectSgl.PopHidden();
    }
}

[Screen("RoleInfoHeadSelect", enFuncName.enFuncName_DraskActorHeadSelect)]
public sealed class DraskActorHeadSelectSgl : ScreenSgl<DraskActorHeadSelectSgl, DraskActorHeadSelectScript>
{
    public void Open() => Show()?.SetDisplay();
}
