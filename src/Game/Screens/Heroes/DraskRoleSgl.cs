using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Heroes;

[Screen("Hero", enFuncName.enFuncName_DraskRole, hidesBottom: true)]
public sealed class DraskRoleSgl : ScreenSgl<DraskRoleSgl, DraskRoleScript>
{
    public void Open() => Show()?.Open();

    /// <summary>Shows only these heroes, to be looked at.</summary>
    public void OpenWithData(List<TankItemInfo> tankDataList) => Show()?.OpenWithData(tankDataList);

    /// <inheritdoc cref="DraskRoleScript.OnHeroDetailClick"/>
    public void OnHeroDetailClick(enTypeDraskRoleDetailTap type, Predicate<TankItemInfo>? rather = null) =>
        mPrefaObj.IfExists()?.Get<DraskRoleScript>()?.OnHeroDetailClick(type, rather);

    /// <summary>For a lesson that points at it.</summary>
    public Vector3 GetGuideRolePos() => mPrefaObj.IfExists()?.Get<DraskRoleScript>()?.GetGuideRolePos() ?? Vector3.Zero;
}
