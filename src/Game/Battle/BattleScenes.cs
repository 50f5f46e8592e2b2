using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Actors;
using Pimm.Game.Screens.Hall;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Battle;

/// <summary>Loads what the player sees of a battle.</summary>
internal static class BattleScenes
{
    public const string Physic = "Physic";
    public const string Loading = "UILoading";
    private const string Controls = "UIBattle";

    /// <summary>Covers everything while scenes come and go.</summary>
    public static IEnumerator<Wait> ShowLoading()
    {
        if (!Scenes.IsLoaded(Loading))
        {
            yield return Scenes.Load(Loading, onTop: true);
            World.First<UILoading>()?.SetDisplay();
        }
    }

    /// <param name="map">The scene of the map. A battle room of this program stays below it.</param>
    public static IEnumerator<Wait> LoadSceneAsync(string map)
    {
        TemplatesAhead.ReadSoon(PlayerCreateHelper.Ground);
        var load = Scenes.Load(map, onTop: CurrentGame.Now.m_bClientGame);
        yield return load;
        if (!load.Succeeded)
        {
            Log.Error($"There is no map {map}");
            BattleEntry.GetInstance().GiveUp();
            yield break;
        }

        var cover = ShowLoading();
        while (cover.MoveNext())
        {
            yield return cover.Current;
        }

        UIRootCacheManager.GetInstance().Initlize();
        HoldPoints.Now.Find();
        yield return Scenes.Load(Controls, onTop: true);

        // The cover stands still anyway. Where nobody sees it, battles follow each other without a pause.
        if (TemplatesAhead.IsOn)
        {
            yield return SpareMemory.GiveBack();
        }

        if (World.First<PlayerCreateHelper>() is not { } helper)
        {
            Log.Error("No playerCreateHelper");
            BattleEntry.GetInstance().GiveUp();
            yield break;
        }

        helper.CreatePlayer();
        HoldPoints.Now.Show(CurrentGame.Now.mFortressList);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_DEL_BROKEN_TILES);

        // A room of this program answers at once, and never says anything twice.
        yield return Wait.For(() => TankActorManager.GetLocalPlayer() is not { HasStarted: false });
        if (TankActorManager.GetLocalPlayer() is null)
        {
            BattleEntry.GetInstance().GiveUp();
            yield break;
        }

        Scenes.Unload(Loading);
        SceneFadeInOut.s_Inst.IfExists()?.StartFadeIn(null);
        PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_SCENE_LOADFINISH }, false);
    }
}
