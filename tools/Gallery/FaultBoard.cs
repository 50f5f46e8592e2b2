using Pimm.Engine.Ui;

namespace Pimm.Gallery;

/// <summary>Shows what is missing or wrong in an entry, on top of it. The game itself only logs it.</summary>
internal sealed class FaultBoard : Component
{
    private readonly List<string> _faults = [];
    private Label? _label;

    /// <summary>From now on, warnings and errors are shown.</summary>
    public static void Open()
    {
        var root = new SceneObject("FaultBoard") { Keep = true, Layer = Layers.UI };
        root.Add<UIRoot>().SortingOrder = int.MaxValue;
        var board = root.Add<FaultBoard>();
        Log.AddReader((level, text) =>
        {
            if (level != LogLevel.Info)
            {
                MainThread.Post(() => board._faults.Add(text.Split('\n')[0]));
            }
        });
    }

    protected override void EachFrame()
    {
        if (_faults.Count == 0)
        {
            return;
        }

        if (!_label.Exists())
        {
            _label = new SceneObject("Faults", Object).Add<Label>();
            (_label.Left, _label.Top, _label.Pivot) = (12, 12, Pivot.TopLeft);
            (_label.Size, _label.MaxWidth, _label.Tags) = (16, 700, false);
            (_label.Color, _label.Effect) = (Color.FromBytes(0xFF, 0x70, 0x60), TextEffect.Outline8);
        }

        _label.Text = string.Join('\n', _faults);
    }
}
