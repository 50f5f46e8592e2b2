using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Heroes;

/// <summary>Asks whoever opened the hero screen for the hero before or after the one that is shown.</summary>
/// <param name="iCardID">Its UUID; in the album, where nobody has one, its number.</param>
public delegate void ChangeSelectCard(bool isRight, int iCardID);

[Screen("RoleDetail", enFuncName.enFuncName_DraskRoleDetail, hidesBottom: true)]
public sealed class DraskRoleDetailSgl : ScreenSgl<DraskRoleDetailSgl, DraskRoleDetailScript>
{
    /// <param name="selectCard">Null for a hero that stands alone.</param>
    /// <param name="type">Where the screen begins. Once open, it stays on its page.</param>
    /// <param name="isAtlas">The hero is shown as the game knows it, not as the player has it.</param>
    public void Open(TankItemInfo heroItemInfo, ChangeSelectCard? selectCard, enTypeDraskRoleDetailTap type, bool isAtlas) =>
        Show()?.Open(heroItemInfo, selectCard, type, isAtlas);

    /// <summary>Shows a hero whom the player has, or where one comes from whom he hasn't.</summary>
    public static void ShowAtLarge(int tank)
    {
        if (Own.Heroes?.GetTankItemInfoTotal(tank) is { } hero)
        {
            // Whom the player hasn't wears nothing, but can be asked what it is able to do.
            GetInstance().Open(
                hero,
                null,
                hero.mIsGet ? enTypeDraskRoleDetailTap.enTypeDraskRoleDetailTap_Equip : enTypeDraskRoleDetailTap.enTypeDraskRoleDetailTap_Skill,
                !hero.mIsGet);
        }
    }

    /// <summary>For lessons that point at it.</summary>
    public Vector3 GetUpBtnPos() => mPrefaObj.IfExists()?.Get<DraskRoleDetailScript>()?.GetUpBtnPos() ?? Vector3.Zero;

    /// <inheritdoc cref="GetUpBtnPos"/>
    public Vector3 GetOnceWearBtnPos() => mPrefaObj.IfExists()?.Get<DraskRoleDetailScript>()?.GetOnceWearBtnPos() ?? Vector3.Zero;
}
