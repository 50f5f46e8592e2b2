using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Actors;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Battle;

/// <summary>Loads what the player sees of a battle.</summary>
internal static class BattleScenes
{
    public const string Physic = "Physic";
    private const string Cover = "UILoading";
    private const string Controls = "UIBattle";

    /// <summary>Loads a scene in place of all that is there. It is bare until more has come, so a cover comes with it.</summary>
    public static SceneLoad LoadCovered(string scene)
    {
        var load = Scenes.Load(scene);
        Scenes.Load(Cover, onTop: true);
        return load;
    }

    /// <param name="map">The scene of the map. A battle room of this program stays below it, and is covered already.</param>
    public static IEnumerator<Wait> LoadSceneAsync(string map)
    {
        TemplatesAhead.ReadSoon(PlayerCreateHelper.Ground);
        var load = CurrentGame.Now.m_bClientGame ? Scenes.Load(map, onTop: true) : LoadCovered(map);
        yield return load;

        // The cover is to be seen before the controls take their time.
        yield return Wait.Frame;
        if (!load.Succeeded)
        {
            Log.Error($"There is no map {map}");
            BattleEntry.GetInstance().GiveUp();
            yield break;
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

        Scenes.Unload(Cover);
        SceneFadeInOut.s_Inst.IfExists()?.StartFadeIn(null);
        PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_SCENE_LOADFINISH });
    }
}
