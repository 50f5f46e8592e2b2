namespace Pimm.Game.Actors;

/// <summary>Loads another scene on top of its own.</summary>
public sealed class SceneLoader : Component
{
    public string mSceneName { get; set; } = "";

    protected override void Created()
    {
        if (mSceneName.Length > 0)
        {
            Scenes.Load(mSceneName, onTop: true);
        }
    }
}
