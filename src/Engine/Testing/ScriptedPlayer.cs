using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using Pimm.Engine.Drawing;
using Pimm.Engine.Input;
using Pimm.Engine.Ui;

namespace Pimm.Engine.Testing;

/// <summary>
/// Plays the game as a person does: looks for things by name or by their text, touches them, types, and waits for what
/// comes. A script has one command a line; docs/scripts.md lists them. Tests call <see cref="Play"/>, the window lets it
/// go on once a frame.
/// </summary>
public sealed class ScriptedPlayer(Action<string>? savePicture = null)
{
    /// <summary>How long it waits for something that doesn't come, in seconds of the game and of the player's clock: a busy machine needs a while.</summary>
    private double _patience = 120;

    private const int FramesOfDrag = 10;

    /// <summary>Who has touched or dragged something so often gives up.</summary>
    private const int MostTries = 20;

    /// <summary>How long it looks at what a touch has brought before it touches again.</summary>
    private const double SecondsForPage = 0.5;

    /// <summary>How long a place has to stand still before it is touched, and how long that can take.</summary>
    private const int FramesOfRest = 5, MostFramesToRest = 60;

    private readonly Queue<(string Place, IEnumerator<bool> Steps)> _commands = [];
    private long _lastFrame = -1;

    /// <summary>What somebody has typed and nobody has done yet; null for a script.</summary>
    private BlockingCollection<string>? _heard;

    /// <summary>Where the finger is that a script has put down.</summary>
    private Vector2 _finger;

    /// <summary>File and line of the command that it has come to; null when all is done.</summary>
    public string? Place => _commands.TryPeek(out var command) ? command.Place : null;

    /// <summary>Adds the commands of a script. Throws <see cref="ScriptException"/> for one that it doesn't know.</summary>
    public ScriptedPlayer Read(string name, string script)
    {
        foreach (var (number, line) in script.Split('\n').Index())
        {
            var place = string.Create(CultureInfo.InvariantCulture, $"{name}:{number + 1}");
            if (Word.Split(line) is { Count: > 0 } words)
            {
                _commands.Enqueue((place, Run(words, place)));
            }
        }

        return this;
    }

    /// <summary>
    /// Does what somebody types, a command a line, until the input ends. What can't be done is answered with a sentence, and whatever was
    /// typed after it is forgotten.
    /// </summary>
    public ScriptedPlayer Listen(TextReader input)
    {
        _patience = 8;
        var heard = _heard = [];
        new Thread(() =>
        {
            while (input.ReadLine() is { } line)
            {
                heard.Add(line);
            }

            heard.CompleteAdding();
        }) { IsBackground = true }.Start();
        return this;
    }

    /// <summary>Plays some commands to their end, as fast as the frames go.</summary>
    public void Play(Host host, string script)
    {
        Read("script", script);
        while (GoOn())
        {
            host.Frame();
        }
    }

    /// <summary>
    /// Does what is to be done in this frame; false when all is done. Throws <see cref="ScriptException"/> when
    /// something isn't as the script wants it.
    /// </summary>
    public bool GoOn()
    {
        if (_lastFrame == Clock.Frame)
        {
            return true;
        }

        _lastFrame = Clock.Frame;
        if (_heard is not { } heard)
        {
            return DoNext();
        }

        try
        {
            while (!DoNext())
            {
                if (!heard.TryTake(out var line))
                {
                    return !heard.IsCompleted;
                }

                Read("typed", line);
            }
        }
        catch (ScriptException exception)
        {
            Console.WriteLine(exception.Message);
            _commands.Clear();
            while (heard.TryTake(out _))
            {
            }
        }

        return true;
    }

    private bool DoNext()
    {
        while (_commands.TryPeek(out var command))
        {
            if (command.Steps.MoveNext())
            {
                return true;
            }

            _commands.Dequeue();
        }

        return false;
    }

    private IEnumerator<bool> Run(List<Word> words, string place)
    {
        switch (words)
        {
            case [{ Text: "wait" }, { Number: { } seconds }]:
                return WaitFor(seconds);
            case [{ Text: "wait" }, { Text: "no" }, var what]:
                return Until(place, () => Find(what) is null ? "" : $"{what} is still there");
            case [{ Text: "wait" }, var what]:
                return Until(place, () => Find(what) is null ? $"there is no {what}" : "");
            case [{ Text: "wait" }, var what, { Number: { } patience }]:
                return Until(place, () => Find(what) is null ? $"there is no {what}" : "", patience);
            case [{ Text: "click" }, { Text: "at" }, var what, { Text: "twice" }]:
                return AtRest(TouchTwice(() => PointOf(what)), what);
            case [{ Text: "click" }, { Text: "at" }, var what]:
                return AtRest(TouchAt(() => PointOf(what)), what);
            case [{ Text: "click" }, var what, { Text: "until" }, var end]:
                return TouchUntil(place, what, end);
            case [{ Text: "click" }, var what]:
                return Touch(place, what, seconds: 0);
            case [{ Text: "hold" }, var what, { Number: { } seconds }]:
                return Touch(place, what, seconds);
            case [{ Text: "drag" }, { Text: "at" }, var what, { Text: "to" }, var target]:
                return AtRest(DragFrom(() => PointOf(what), () => PointOf(target), Devices.Press, Devices.Release), what, target);
            case [{ Text: "drag" }, { Text: "at" }, var what, { Text: "to" }, var target, { Text: "until" }, var end]:
                return DragUntil(place, what, target, end);
            case [{ Text: "drag" }, { Text: "right" }, var what, { Text: "to" }, var target]:
                return DragFrom(() => PointOf(what), () => PointOf(target), Devices.PressRight, Devices.ReleaseRight);
            case [{ Text: "drag" }, var what, { Text: "to" }, var target]:
                return Drag(place, what, () => PointOf(target));
            case [{ Text: "drag" }, var what, { Text: "by" }, { Number: { } x }, { Number: { } y }]:
                return Drag(place, what, () => PointOf(what) + (new Vector2((float)x, (float)y) * Interface.PixelsPerUnit));
            case [{ Text: "press" }, var what]:
                return Hand(() => Devices.Press(_finger = PointOf(what)));
            case [{ Text: "move" }, var what]:
                return Move(() => PointOf(what));
            case [{ Text: "release" }]:
                return Hand(() => Devices.Release(_finger));
            case [{ Text: "wheel" }, var what, { Number: { } notches }]:
                return Turn(() => PointOf(what), notches);
            case [{ Text: "type" }, var what, var text]:
                return Type(place, what, text.Text);
            case [{ Text: "key" }, var key] when Enum.TryParse<Key>(key.Text, ignoreCase: true, out var pressed):
                return Press(pressed);
            case [{ Text: "expect" }, var what, var text]:
                return Until(place, () => TextsOf(Find(what)) is var shown && shown.Contains(text.Text, StringComparison.Ordinal)
                    ? ""
                    : $"{what} shows \"{shown}\", not \"{text.Text}\"");
            case [{ Text: "note" }, var what, var file]:
                return Until(place, () => Note(what, file.Text));
            case [{ Text: "list" }]:
                return List();
            case [{ Text: "picture" }, var file]:
                return TakePicture(file.Text);
            default:
                throw new ScriptException($"{place}: \"{string.Join(' ', words)}\" is no command");
        }
    }

    /// <summary>Seconds that the game has played. Fewer pass than on the clock where its window is slow, and there it needs more of them.</summary>
    private static double Now => Clock.Frame / (double)Clock.FramesPerSecond;

    private static IEnumerator<bool> WaitFor(double seconds)
    {
        for (var end = Now + seconds; Now < end;)
        {
            yield return true;
        }
    }

    /// <param name="fault">Says what is still missing; "" when nothing is.</param>
    private IEnumerator<bool> Until(string place, Func<string> fault, double? patience = null)
    {
        patience ??= _patience;
        var (start, watch) = (Now, Stopwatch.StartNew());
        while (fault() is { Length: > 0 } missing)
        {
            // Without a window, frames take no time; a server still needs some for its answer.
            if (Now - start > patience && watch.Elapsed.TotalSeconds > patience)
            {
                throw new ScriptException($"{place}: {missing}");
            }

            Thread.Sleep(1);
            yield return true;
        }
    }

    /// <summary>Does something once the places stand still: the camera may glide there yet, however fast the frames go.</summary>
    private static IEnumerator<bool> AtRest(IEnumerator<bool> act, params Word[] places)
    {
        var last = places.Select(PointOf).ToList();
        for (int frames = 0, still = 0; still < FramesOfRest && frames < MostFramesToRest; frames++)
        {
            yield return true;
            var now = places.Select(PointOf).ToList();
            still = now.Zip(last).All(static pair => Vector2.Distance(pair.First, pair.Second) < 1) ? still + 1 : 0;
            last = now;
        }

        while (act.MoveNext())
        {
            yield return true;
        }
    }

    private IEnumerator<bool> Touch(string place, Word what, double seconds)
    {
        for (var isClicked = false; !isClicked;)
        {
            for (var wait = Until(place, () => WhyUntouchable(what)); wait.MoveNext();)
            {
                yield return true;
            }

            var point = PointOf(what);
            var aimed = Interface.AreaAt(point);
            Devices.Move(point);
            Devices.Press(point);
            yield return true;
            for (var hold = WaitFor(seconds); hold.MoveNext();)
            {
                yield return true;
            }

            // What comes up under the finger just then, such as the wait for an answer, takes the click away, and whoever plays clicks again.
            isClicked = seconds > 0 || !aimed.Exists() || !aimed.Object.IsShown || Interface.AreaAt(point) == aimed;
            Devices.Release(point);
            yield return true;
        }
    }

    /// <summary>Touches again until something is shown, as somebody does who turns pages.</summary>
    private IEnumerator<bool> TouchUntil(string place, Word what, Word end)
    {
        for (var touches = 0; Find(end) is null; touches++)
        {
            if (touches == MostTries)
            {
                throw new ScriptException($"{place}: there is no {end}");
            }

            for (var touch = Touch(place, what, seconds: 0); touch.MoveNext();)
            {
                yield return true;
            }

            for (var wait = WaitFor(SecondsForPage); wait.MoveNext();)
            {
                yield return true;
            }
        }
    }

    private static IEnumerator<bool> TouchTwice(Func<Vector2> place)
    {
        // What shows the place may go with the first touch.
        var point = place();
        for (var i = 0; i < 2; i++)
        {
            for (var touch = TouchAt(() => point); touch.MoveNext();)
            {
                yield return true;
            }
        }
    }

    private static IEnumerator<bool> TouchAt(Func<Vector2> place)
    {
        var point = place();
        Devices.Move(point);
        Devices.Press(point);
        yield return true;
        Devices.Release(point);
        yield return true;
    }

    private IEnumerator<bool> Drag(string place, Word what, Func<Vector2> target)
    {
        for (var wait = Until(place, () => WhyUntouchable(what)); wait.MoveNext();)
        {
            yield return true;
        }

        for (var drag = DragFrom(() => PointOf(what), target, Devices.Press, Devices.Release); drag.MoveNext();)
        {
            yield return true;
        }
    }

    /// <summary>Drags again whenever the way is shown again, as somebody does whose drag has missed, or who has more to do.</summary>
    private IEnumerator<bool> DragUntil(string place, Word what, Word target, Word end)
    {
        for (var drags = 0; ; drags++)
        {
            for (var wait = Until(place, () => Find(end) is null && (drags == MostTries || Find(what) is null) ? $"there is no {end}" : ""); wait.MoveNext();)
            {
                yield return true;
            }

            if (Find(end) is not null)
            {
                yield break;
            }

            for (var drag = AtRest(DragFrom(() => PointOf(what), () => PointOf(target), Devices.Press, Devices.Release), what, target); drag.MoveNext();)
            {
                yield return true;
            }
        }
    }

    private static IEnumerator<bool> DragFrom(Func<Vector2> place, Func<Vector2> target, Action<Vector2> press, Action<Vector2> release)
    {
        var (start, end) = (place(), target());
        Devices.Move(start);
        press(start);
        for (var i = 1; i <= FramesOfDrag; i++)
        {
            yield return true;
            Devices.Move(Vector2.Lerp(start, end, i / (float)FramesOfDrag));
        }

        yield return true;
        release(end);
        yield return true;
    }

    private static IEnumerator<bool> Hand(Action act)
    {
        act();
        yield return true;
    }

    private IEnumerator<bool> Move(Func<Vector2> target)
    {
        var (start, end) = (_finger, target());
        for (var i = 1; i <= FramesOfDrag; i++)
        {
            Devices.Move(_finger = Vector2.Lerp(start, end, i / (float)FramesOfDrag));
            yield return true;
        }
    }

    private static IEnumerator<bool> Turn(Func<Vector2> place, double notches)
    {
        Devices.Move(place());
        for (var i = 0; i < Math.Abs(notches); i++)
        {
            Devices.Wheel(Math.Sign(notches));
            yield return true;
        }
    }

    private IEnumerator<bool> Type(string place, Word what, string text)
    {
        for (var touch = Touch(place, what, seconds: 0); touch.MoveNext();)
        {
            yield return true;
        }

        Devices.Type(text);
        yield return true;
    }

    private static IEnumerator<bool> Press(Key key)
    {
        Devices.Press(key);
        yield return true;
        Devices.Release(key);
        yield return true;
    }

    private IEnumerator<bool> TakePicture(string file)
    {
        savePicture?.Invoke(file);
        yield break;
    }

    /// <summary>Tells what can be touched, where, and what it says; then all that there is to read. What the window doesn't show is left out.</summary>
    private static IEnumerator<bool> List()
    {
        Interface.Draw();
        var texts = Interface.Tree.Where(IsReadable).Select(node => (node.Object, ((Label)node.Widget!).Text)).ToList();
        foreach (var item in World.FindAll<HitArea>().Select(area => area.Object))
        {
            var (low, high) = Interface.AreaOf(item);
            var point = Interface.ToScreen(item.ToWorld(new Vector3((low + high) / 2, 0)));
            if (point is { X: >= 0, Y: >= 0 } && point.X <= Screen.Width && point.Y <= Screen.Height && Interface.AreaAt(point)?.Object == item)
            {
                var (x, y) = (point.X / Interface.PixelsPerUnit, (Screen.Height - point.Y) / Interface.PixelsPerUnit);
                var own = string.Join(' ', texts.Where(text => text.Object.IsBelow(item)).Select(text => text.Text));
                Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{x:0},{y:0} {item.Parent?.Name}/{item.Name} {own}"));
            }
        }

        Console.WriteLine(string.Join(" | ", texts.Select(text => text.Text)));
        yield break;
    }

    /// <summary>A text whose middle lies in the window, and in the list that it is part of.</summary>
    private static bool IsReadable(DrawingOrder.Node node)
    {
        if (node is not { Widget: Label label, Alpha: > 0 } || string.IsNullOrWhiteSpace(label.Text))
        {
            return false;
        }

        var (low, high, _) = label.Lettering;
        var middle = Vector2.Transform((low + high) / 2, node.Place);
        var edge = new Vector2(Interface.Width, Interface.Height) / 2;
        return IsWithin(-edge, edge) && (node.Clip is not { } clip || IsWithin(clip.Low, clip.High));

        bool IsWithin(Vector2 from, Vector2 to) => middle == Vector2.Clamp(middle, from, to);
    }

    /// <summary>Writes down what something says, as soon as it says anything.</summary>
    private static string Note(Word what, string file)
    {
        if (TextsOf(Find(what)) is not { Length: > 0 } text)
        {
            return $"{what} says nothing";
        }

        File.WriteAllText(file, text);
        return "";
    }

    /// <summary>A shown object by name or path, or the label that shows a text in quotes.</summary>
    private static SceneObject? Find(Word what) => what.IsQuoted
        ? World.FindAll<Label>().Find(label => label.Text == what.Text)?.Object
        : World.Find(what.Text);

    private static string TextsOf(SceneObject? item) => string.Join(' ', item?.GetAllBelow<Label>().Select(label => label.Text) ?? []);

    private static string WhyUntouchable(Word what)
    {
        if (Find(what) is not { } item)
        {
            return $"there is no {what}";
        }

        if (item.GetAbove<Widget>() is null)
        {
            return "";
        }

        var area = Interface.AreaAt(PointOf(what));
        var touched = area is { TakesRow: true } ? area.Object.Parent : area?.Object;
        return touched is null ? $"{what} can't be touched"
            : !touched.IsBelow(item) && !item.IsBelow(touched) ? $"{what} is covered by {touched}"
            : area!.ClicksFrom > Clock.RealNow || Touches.IsForWhatHasGone(PointOf(what)) ? $"{what} takes no clicks yet"
            : "";
    }

    /// <summary>The middle of something as it is to be seen, in pixels.</summary>
    private static Vector2 PointOf(Word what)
    {
        if (what.Point is { } point)
        {
            return new Vector2(point.X * Interface.PixelsPerUnit, Screen.Height - point.Y * Interface.PixelsPerUnit);
        }

        if (Find(what) is not { } item)
        {
            return default;
        }

        if (item.GetAbove<Widget>() is not null)
        {
            var (low, high) = Interface.AreaOf(item);
            return Interface.ToScreen(item.ToWorld(new Vector3((low + high) / 2, 0)));
        }

        return Stage.Cameras.FirstOrDefault(camera => Layers.Contains(camera.Mask, item.Layer))?.WorldToScreen(item.Position).AsVector2() ?? default;
    }

    /// <summary>A word of a command. Texts stand in quotes.</summary>
    private readonly record struct Word(string Text, bool IsQuoted)
    {
        public double? Number => !IsQuoted && double.TryParse(Text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : null;

        /// <summary>A place such as 568,320, in units of the interface from the upper left.</summary>
        public Vector2? Point => !IsQuoted && Text.Split(',') is [var x, var y]
            && float.TryParse(x, NumberStyles.Float, CultureInfo.InvariantCulture, out var right)
            && float.TryParse(y, NumberStyles.Float, CultureInfo.InvariantCulture, out var down) ? new Vector2(right, down) : null;

        public static List<Word> Split(string line)
        {
            if (line.TrimStart().StartsWith('#'))
            {
                return [];
            }

            // Every second part stands in quotes.
            return [.. line.Split('"').Index().SelectMany(part => part.Index % 2 == 1
                ? [new Word(part.Item, true)]
                : part.Item.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Select(word => new Word(word, false)))];
        }

        public override string ToString() => IsQuoted ? $"\"{Text}\"" : Text;
    }
}

/// <summary>The game isn't as a script wants it. The message begins with file and line.</summary>
public sealed class ScriptException(string message) : Exception(message);
