using Pimm.Engine.Drawing;
using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

/// <summary>Lifts its object and all below it among the other widgets.</summary>
public sealed class ZqModifyAllDepth : Component
{
    public int value;

    public static void SetModify(SceneObject go, int value) => Widget.ShiftDepth(go, value);

    public void ModifyAllDepth() => SetModify(Object, value);
}

/// <summary>Has the sprites of its object and of all below it look into another atlas: a screen in another dress.</summary>
public sealed class ZqModifyAllAtlas : Component
{
    public Atlas? atlas;
    public Atlas? newAtlas;

    public void ModifyAllDepth()
    {
        foreach (var sprite in Object.GetAllBelow<Sprite>(hidden: true).Where(sprite => sprite.Atlas is not null && sprite.Atlas == atlas))
        {
            sprite.Atlas = newAtlas;
            Log.Info($"{sprite.Object.Name}:{atlas!.Name} Replace the success!");
        }
    }
}
