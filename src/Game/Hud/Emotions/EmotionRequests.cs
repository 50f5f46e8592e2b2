using System.Globalization;
using Pimm.Core;
using Pimm.Core.Net;
using Pimm.Game.Screens.Shared;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>What a player can say in a battle: pictures to all, and orders to the own side.</summary>
internal static class EmotionRequests
{
    /// <summary>There is somebody on the own side to whom orders can be given. Heroes hear nothing.</summary>
    public static bool CanOrder => CurrentGame.Now.Kind is { HasSides: true, IsDuel: false };

    /// <summary>Sends the picture whose number is the button's name. A button with another name says nothing.</summary>
    public static void Send(SceneObject button)
    {
        if (int.TryParse(button.Name, NumberStyles.None, CultureInfo.InvariantCulture, out var emotion))
        {
            PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_EMOTION, emotion = new() { iMotionID = emotion } }, false);
        }
    }

    public static void SendOrder(SceneObject button)
    {
        if (button.Has<UIFixTalkItem>(out var order))
        {
            PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_FIGHT_COMMAND, csFightCommand = new() { iCommandId = (int)order.mType } }, false);
        }
    }
}
