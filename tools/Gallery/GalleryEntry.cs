namespace Pimm.Gallery;

/// <summary>
/// Adds sample data and buttons to a template in the gallery. The class is called like the template with "Entry" at its end:
/// UIShopEntry fills the template UIShop. Templates that look right as they are need none.
/// </summary>
public abstract class GalleryEntry
{
    /// <summary>The template, for entries that show one in another state: UIShopEmptyEntry.</summary>
    public virtual string Template => Name;

    public string Name => GetType().Name[..^"Entry".Length];

    /// <summary>The entry plays on the game server of this machine, with an account of its own.</summary>
    public virtual bool NeedsServer => false;

    /// <summary>Called when the template has just been made, where the game would call its Open.</summary>
    public virtual void Fill(SceneObject shown)
    {
    }

    /// <summary>What else can be tried: buttons at the lower edge, by their texts.</summary>
    public virtual IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) => [];
}
