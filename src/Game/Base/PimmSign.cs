using Pimm.Engine.Ui;

namespace Pimm.Game.Base;

/// <summary>A little sign over a creature, which tells from across the island what it is up to.</summary>
public sealed class PimmSign : Component
{
    public Sprite? mIcon;

    /// <summary>Puts a sign over a creature. None where there is no interface.</summary>
    public static PimmSign? Over(ActorAI creature)
    {
        if (World.Find("UI Root/MapSigns") is not { } root || Templates.Create("PimmSign", root)?.Get<PimmSign>() is not { } sign)
        {
            return null;
        }

        // Words and buttons over buildings lie above it.
        sign.Object.Index = 0;
        sign.Object.Ensure<Pinned>().Target = creature.Object;
        return sign;
    }

    /// <param name="icon">"" hides the sign.</param>
    public void Show(string icon)
    {
        Object.Active = icon.Length > 0;
        if (Object.Active)
        {
            mIcon.IfExists()?.Image = icon;
        }
    }
}
