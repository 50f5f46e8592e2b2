using Pimm.Core.Events;
using Pimm.Game.Config;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

public readonly record struct EventArgs_UI2Map_element(int blockId, Vector3 worldPosition);

/// <summary>Brings elements to the island, wherever the player got them.</summary>
public static class IslandPost
{
    extension(ElementFactory)
    {
        /// <summary>Tells the base that an element comes to it from a screen.</summary>
        public static void SendElementToMap(int iBlockID, Vector3 worldPos = default) => GlobalEventManager.GetInstance().SetEvent(
            GlobalEventDef.EVENT_PIMM_UITOMAP_ELEMENT,
            new EventArgs_UI2Map_element(iBlockID, worldPos));

        /// <summary>
        /// Puts the elements among some awards on the island. Only for who got them, from the answer to the own request: what is put
        /// down twice is taken away again by the server.
        /// </summary>
        public static void SendElementsToMap(IEnumerable<AwardUnit>? awards, Vector3 worldPos = default)
        {
            foreach (var award in awards ?? [])
            {
                for (var i = 0; i < award.iVal && award.iType == enAwardType.enAwardType_Element; i++)
                {
                    SendElementToMap(award.iId, worldPos);
                }
            }
        }
    }
}
