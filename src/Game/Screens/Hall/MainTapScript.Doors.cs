using Pimm.Core;
using Pimm.Game.Guide;
using Pimm.Game.Player;
using Pimm.Game.Screens.Advance;
using Pimm.Game.Screens.Heroes;
using Pimm.Game.Screens.Island;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Shops;
using Pimm.Game.Screens.WorldMap;
using Pimm.Game.Startup;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Hall;

/// <content>The buttons of the hall.</content>
public sealed partial class MainTapScript
{
    private const float TipSeconds = 3;

    public void OnRoleListClick() => DraskRoleSgl.GetInstance().Open();

    public void OnPimm_ArenaClick() => Doors.Ask(enFunctionOpen.KEY_FUNCTION_ARENA);

    public void OnPimm_RoleAdvanceClick() => Doors.Ask(enFunctionOpen.KEY_FUNCTION_CATHEDRAL);

    public void OnPimm_RoleResonateClick() => Doors.Ask(enFunctionOpen.KEY_FUNCTION_RESONANCE);

    public void OnBossClick() => Doors.Ask(enFunctionOpen.KEY_PLACE_BOSSES);

    public void OnBagClick() => DraskBagSgl.GetInstance().Open();

    public void OnFirstRewardClick() => Doors.Ask(enFunctionOpen.KEY_PLACE_FIRST_REWARD);

    public void OnPlayerInfoClick() => DraskActorSgl.GetInstance().Open(Own.Info?.mUUID ?? "");

    /// <summary>Shops wait while the player is learning where wood comes from.</summary>
    private static bool CanGetMore => !GuideManager.IsRunning(enGuide.GuideResourcesCollect);

    public void OnGetMoreGoldClick() => GetMore(enPropId.enPropId_Gold);

    public void OnGetMoreWoodClick() => GetMore(enPropId.enPropId_CostIron);

    public void OnGetMoreDiomondClick()
    {
        if (CanGetMore)
        {
            // The red dot there means the gift of the season token. Its owners don't wait for the bazaar.
            Doors.Ask(mTokenRedObj.IfExists()?.Active == true ? enFunctionOpen.KEY_FUNCTION_YUESHENENCI : enFunctionOpen.KEY_PLACE_MORE_DIAMONDS);
        }
    }

    private static void GetMore(enPropId currency)
    {
        if (CanGetMore)
        {
            CoinInfoPanelSgl.GetInstance().Open(Currencies.Item(currency)!.Value);
        }
    }

    public void OnSeasonViewClick() => Doors.Ask(enFunctionOpen.KEY_PLACE_SEASON);

    public void OnElementClick() => ElementShowSgl.GetInstance().Open(0, isNew: true);

    public void OnAdvanceBookClick() => Pimm_AdvanceBooklSgl.GetInstance().Open();

    public void OnLevelLineClick() => Doors.Ask(enFunctionOpen.KEY_PLACE_COLLECTION);

    public void OnTokenChestClick() => Doors.Ask(enFunctionOpen.KEY_PLACE_TOKEN_CHEST);

    public void OnScienceClick() => Doors.Ask(enFunctionOpen.KEY_FUNCTION_SCIENCE);

    public void OnRunesClick() => Doors.Ask(enFunctionOpen.KEY_FUNCTION_RUNE);

    public void OnWorldMapClick() => WorldMapSgl.GetInstance().Open();

    /// <summary>Asks a player for a name who still has the one from the first login. Once until the next logout.</summary>
    public void HintMessage()
    {
        var screens = UIRootCacheManager.GetInstance();
        if (!screens.IsCheakName && Preferences.GetString(LocalConstKey.NickName) is { Length: > 6 } name)
        {
            screens.IsCheakName = true;
            if (name.StartsWith(LoginManager.FirstNames, StringComparison.Ordinal))
            {
                UIReNameMessageBoxSgl.GetInstance().Open(true);
            }
        }
    }

    /// <summary>Says below the gold that its store is full.</summary>
    public void SetGoldCostTip() => ShowCostTip(mGoldFullObj);

    public void SetWoodCostTip() => ShowCostTip(mWoodFullObj);

    /// <summary>In place of the other, and for its full time.</summary>
    private void ShowCostTip(SceneObject? tip)
    {
        Cancel(InActiveCostTip);
        InActiveCostTip();
        tip.IfExists()?.Active = true;
        After(TipSeconds, InActiveCostTip);
    }

    private void InActiveCostTip()
    {
        mGoldFullObj.IfExists()?.Active = false;
        mWoodFullObj.IfExists()?.Active = false;
    }
}
