using Pimm.Core;
using Pimm.Game.Config;
using Pimm.Game.Maps;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Base;

/// <summary>What of the free layer is kept: bubbles and creatures, with what they are up to.</summary>
public sealed partial class FreeLayer
{
    /// <summary>Whose creatures these are.</summary>
    private string _player = "";

    private stExternInfo _unknown = new();

    /// <summary>Elements that these tables lack can't be shown, but others may know them: they are saved as they came.</summary>
    internal void KeepUnknown(stExternInfo info)
    {
        _unknown.lstBubble.AddRange(info.lstBubble.Where(static bubble => !IsKnown(bubble.iBlockID)));
        _unknown.lstPimm.AddRange(info.lstPimm.Where(static creature => !IsKnown(creature.iBlockID)));
    }

    internal stExternInfo RecordBubbles()
    {
        var info = new stExternInfo();
        info.lstBubble.AddRange(m_Bubbles.Select(bubble => new stBubble
        {
            iUID = bubble.Key,
            iBlockID = bubble.Value.m_BlockId,
            fPosX = PlaceOf(bubble.Value).X,
            fPosZ = PlaceOf(bubble.Value).Z,
        }).Concat(_unknown.lstBubble));
        return info;
    }

    internal stExternInfo RecordPimms()
    {
        var info = new stExternInfo();
        info.lstPimm.AddRange(m_Pimms.Select(creature => new stPimm
        {
            iUID = creature.Key,
            iBlockID = creature.Value.m_BlockId,
            fPosX = PlaceOf(creature.Value).X,
            fPosZ = PlaceOf(creature.Value).Z,
            iCollectedItemID = creature.Value.m_CollectedItemID,
            iCurEnergy = creature.Value.m_curEnergy,
            fSleepingLeftTime = creature.Value.m_SleepingLeftTime,
            iEquippedHeroID = creature.Value.m_EquippedHeroID,
        }).Concat(_unknown.lstPimm));
        return info;
    }

    /// <summary>Notes how far building sites are, which the server doesn't know: no house would ever stand between short battles.</summary>
    internal void KeepWork()
    {
        if (m_buildProgress.Count > 0)
        {
            // Where nobody has worked this time, what was done before still counts.
            var earlier = KeptWork().Where(kept =>
                Editor.m_tileMapEdit.Object.Child(kept.Split('#')[0]) is { } site
                && ActionOf(site) == eBlockActionType.Build && !m_buildProgress.ContainsKey(site));
            Preferences.Set(
                _player + LocalConstKey.BuildSites,
                string.Join('|', m_buildProgress.Select(static site => $"{site.Key.Name}#{(int)site.Value}").Concat(earlier)));
        }
    }

    private static bool IsKnown(int element) => ElementFactory.GetInstance().ElementItem(TileMap.KindOf(element)) is not null;

    private string[] KeptWork() => Preferences.GetString(_player + LocalConstKey.BuildSites).Split('|');

    /// <summary>The work that was done at a site when the player left. It counts once.</summary>
    private float TakeKeptWork(SceneObject site)
    {
        var sites = KeptWork();
        if (Array.Find(sites, kept => kept.StartsWith(site.Name + "#", StringComparison.Ordinal)) is not { } found)
        {
            return 0;
        }

        Preferences.Set(_player + LocalConstKey.BuildSites, string.Join('|', sites.Where(kept => kept != found)));
        return Cells.Int(found.AsSpan(site.Name.Length + 1));
    }

    /// <summary>What the player holds over clouds or the sea is still where he has picked it up, and what flies is where it will land.</summary>
    private Vector3 PlaceOf(ActorAI actor) => actor.OnDrag ? _from
        : actor.Object.Get<TweenPosition>() is { Enabled: true } flight ? flight.To
        : actor.Object.LocalPosition;
}
