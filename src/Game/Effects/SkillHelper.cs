using Pimm.Game.Actors;

namespace Pimm.Game.Effects;

/// <summary>Knows the points of a tank's model at which effects hang. Action files name them, and their case counts.</summary>
public sealed class SkillHelper : Component
{
    /// <summary>The muzzle.</summary>
    [NotAValue]
    public SceneObject? mCustomObj { get; set; }

    /// <summary>The second muzzle of tanks that have two.</summary>
    [NotAValue]
    public SceneObject? mCustomObj2 { get; set; }

    /// <summary>The model, which carries the points; the tank itself while it has none.</summary>
    private SceneObject Root => Object.Child(TankActor.Role) is { Children: { Count: > 0 } models } ? models[0] : Object;

    /// <summary>The point of that name, or the tank itself when its model lacks it. Any other word means the model.</summary>
    public SceneObject GetHangRootObj(string strPos) => strPos switch
    {
        "BOTTOM" => Root.Child("BottomPoint") ?? Object,
        "TOP" => Root.Child("TopPoint") ?? Object,
        "CENTER" => Root.Child("CenterPoint") ?? Object,
        "CUSTOM" => mCustomObj.IfExists() ?? Root.Child("Custom") ?? Object,
        "CUSTOM1" => mCustomObj2.IfExists() ?? Root.Child("Custom1") ?? Object,
        _ => Root,
    };
}
