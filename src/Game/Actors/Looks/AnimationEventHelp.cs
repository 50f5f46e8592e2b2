namespace Pimm.Game.Actors;

/// <summary>A moment of a clip at which its skeletons tell an event. The index tells it from others of the same name.</summary>
public readonly record struct AnimationEventHelp(float fTime, int index)
{
    /// <summary>Adds events to clips, once for all skeletons that share them. Unknown clips are left out.</summary>
    public static void Insert(Skeleton skeleton, string strEventName, ILookup<string, AnimationEventHelp> moments)
    {
        foreach (var moment in moments)
        {
            if (skeleton.Clips?.Clips.GetValueOrDefault(moment.Key) is { } clip && clip.Markers.Add(strEventName))
            {
                clip.AddEvents(moment.OrderBy(help => help.index).Select(help => new ClipEvent(help.fTime, strEventName, help.index)));
            }
        }
    }
}
