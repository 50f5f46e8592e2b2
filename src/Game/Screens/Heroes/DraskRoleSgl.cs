using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Heroes;

[Screen("Hero", enFuncName.enFuncName_DraskRole, hidesBottom: true)]
public sealed class DraskRoleSgl : ScreenSgl<DraskRoleSgl, DraskRoleScript>
{
    public void Open() => ShowOnTop()?.Open();

    [Door(enFunctionOpen.KEY_FUNCTION_HERO)]
    private static void Enter(enFunctionOpen function) => GetInstance().Open();

    /// <summary>Shows the page of a hero whom it helps.</summary>
    [Door(enFunctionOpen.KEY_FUNCTION_HERO_EQUIP), Door(enFunctionOpen.KEY_FUNCTION_HERO_UPGRADE)]
    [Door(enFunctionOpen.KEY_FUNCTION_EQUIP_UPGRADE), Door(enFunctionOpen.KEY_FUNCTION_PIMM_FRIEND)]
    [Door(enFunctionOpen.KEY_FUNCTION_HERO_TALENT), Door(enFunctionOpen.KEY_FUNCTION_HERO_SKIN)]
    private static void EnterPage(enFunctionOpen function)
    {
        GetInstance().Open();
        GetInstance().OnHeroDetailClick(function switch
        {
            enFunctionOpen.KEY_FUNCTION_HERO_TALENT => enTypeDraskRoleDetailTap.enTypeDraskRoleDetailTap_Talent,
            enFunctionOpen.KEY_FUNCTION_HERO_SKIN => enTypeDraskRoleDetailTap.enTypeDraskRoleDetailTap_Skin,
            _ => enTypeDraskRoleDetailTap.enTypeDraskRoleDetailTap_Equip,
        }, hero => WaysToGrow.Helps(function, hero));
    }

    /// <inheritdoc cref="DraskRoleScript.OnHeroDetailClick"/>
    public void OnHeroDetailClick(enTypeDraskRoleDetailTap type, Predicate<TankItemInfo>? rather = null) =>
        mPrefaObj.IfExists()?.Get<DraskRoleScript>()?.OnHeroDetailClick(type, rather);

    /// <summary>For a lesson that points at it.</summary>
    public Vector3 GetGuideRolePos() => mPrefaObj.IfExists()?.Get<DraskRoleScript>()?.GetGuideRolePos() ?? Vector3.Zero;
}

/// <summary>The heroes of another player. One's own list may be open below, and stays as it is.</summary>
[Screen("Hero", enFuncName.enFuncName_HeroesOfPlayer, hidesBottom: true)]
public sealed class HeroesOfPlayerSgl : ScreenSgl<HeroesOfPlayerSgl, DraskRoleScript>
{
    /// <summary>For cards that show some of them. There is more to one's own.</summary>
    public static void Open(string player, List<TankItemInfo> heroes)
    {
        if (player == Own.Info?.mUUID)
        {
            Doors.Ask(enFunctionOpen.KEY_FUNCTION_HERO);
        }
        else
        {
            GetInstance().OpenWithData(heroes);
        }
    }

    /// <inheritdoc cref="DraskRoleScript.OpenWithData"/>
    public void OpenWithData(List<TankItemInfo> tankDataList) => Show()?.OpenWithData(tankDataList);

    [Link("heroes")]
    private static void Follow(string player, SceneObject? card)
    {
        if (card.IfExists()?.Get<Pimm_PlayerSampleInfoScript>() is { } shown)
        {
            Open(player, shown.mAllHeroes);
        }
    }
}
