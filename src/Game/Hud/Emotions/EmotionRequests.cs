using System.Globalization;
using Pimm.Core;
using Pimm.Core.Net;
using Pimm.Game.Screens.Shared;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>What a player can say in a battle: pictures to all, and orders to the own side.</summary>
internal static class EmotionRequests
{
    /// <summary>The battle shows no second picture of a player so soon. Its pause is a little shorter, so nothing gets lost on the way.</summary>
    private const float PauseSeconds = 2.5f;

    private static readonly Static<double> _restsUntil = new(static () => 0);

    /// <summary>There is somebody on the own side to whom orders can be given. Heroes hear nothing.</summary>
    public static bool CanOrder => CurrentGame.Now.Kind is { HasSides: true, IsDuel: false };

    /// <summary>The player has just sent a picture, and can't send another one yet.</summary>
    public static bool IsResting => Clock.RealNow < _restsUntil.Value;

    /// <summary>Sends the picture whose number is the button's name. A button with another name says nothing.</summary>
    /// <returns>False while it is too soon for another one.</returns>
    public static bool Send(SceneObject button)
    {
        if (IsResting)
        {
            return false;
        }

        if (int.TryParse(button.Name, NumberStyles.None, CultureInfo.InvariantCulture, out var emotion))
        {
            PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_EMOTION, emotion = new() { iMotionID = emotion } });
            _restsUntil.Value = Clock.RealNow + PauseSeconds;
        }

        return true;
    }

    public static void SendOrder(SceneObject button)
    {
        if (button.Has<UIFixTalkItem>(out var order))
        {
            PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_FIGHT_COMMAND, csFightCommand = new() { iCommandId = (int)order.mType } });
        }
    }
}
