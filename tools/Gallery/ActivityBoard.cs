using Pimm.Engine.Input;
using Pimm.Engine.Ui;

namespace Pimm.Gallery;

/// <summary>Writes above each agent which node of its behaviour keeps it busy. The Tab key switches it on and off.</summary>
internal sealed class ActivityBoard : Component
{
    private readonly List<(BehaviourAgent Agent, Label Label)> _plates = [];

    public static void Open()
    {
        var root = new SceneObject("ActivityBoard") { Keep = true, Layer = Layers.UI };
        root.Add<UIRoot>().SortingOrder = int.MaxValue;
        root.Add<ActivityBoard>();
    }

    protected override void EachFrame()
    {
        if (Keyboard.WasPressed(Key.Tab))
        {
            Switch();
        }

        foreach (var (agent, label) in _plates)
        {
            label.Text = agent.Activity;
        }
    }

    private void Switch()
    {
        if (_plates.Count > 0)
        {
            _plates.ForEach(static plate => plate.Label.Object.Destroy());
            _plates.Clear();
            return;
        }

        foreach (var agent in World.FindAll<BehaviourAgent>())
        {
            var label = new SceneObject("Activity", Object).Add<Label>();
            (label.Size, label.Effect, label.Tags) = (16, TextEffect.Outline8, false);
            label.Object.Add<Pinned>().Target = agent.Object;
            _plates.Add((agent, label));
        }
    }
}
