using System.Text;
using BenchmarkDotNet.Attributes;
using Pimm.Engine.Drawing;
using Pimm.Engine.Ui;

namespace Pimm.Benchmarks;

/// <summary>A list of 60 rows with five widgets each, made from its template, at rest and in motion.</summary>
[MemoryDiagnoser]
public class InterfaceBenchmarks
{
    private const int Rows = 60;

    private Host _host = null!;
    private SceneObject _root = null!;
    private Template _template = null!;
    private Label _label = null!;

    [GlobalSetup]
    public void Open()
    {
        _host = OwnContent.Open();
        _root = new SceneObject("UIRootCache");
        _root.Add<UIRoot>();

        var rows = string.Concat(Enumerable.Range(0, Rows).Select(i => $"""
            <Sprite image="row" padding="12 8">
              <Row gap="10"><Sprite image="gold" width="44" height="44"/><Label grow="1" align="left" text="Row {i}"/><Label text="{i * 37}"/></Row>
            </Sprite>
            """));
        var text = Encoding.UTF8.GetBytes($"""<Column gap="8" align="stretch" width="400">{rows}</Column>""");
        _template = Template.Read("list", Template.Parse("list", text), Templates.Kit, (_, fault) => throw new InvalidDataException(fault));
        _label = _template.Create(_root).GetBelow<Label>()!;
        _host.Frames(5);
        Interface.Draw();
    }

    [GlobalCleanup]
    public void Close() => _host.Dispose();

    /// <summary>Opens the screen, with everything up to its first picture.</summary>
    [Benchmark]
    public InterfacePicture Make()
    {
        var made = _template.Create(_root);
        _host.Frame();
        var picture = Interface.Draw();
        made.DestroyNow();
        return picture;
    }

    [Benchmark]
    public InterfacePicture Rest()
    {
        _host.Frame();
        return Interface.Draw();
    }

    /// <summary>Everything fades, so that every picture is put together anew.</summary>
    [Benchmark]
    public InterfacePicture Fade()
    {
        _root.Get<UIRoot>()!.Alpha = 1.5f - _root.Get<UIRoot>()!.Alpha;
        return Interface.Draw();
    }

    /// <summary>A counter counts.</summary>
    [Benchmark]
    public InterfacePicture ChangeText()
    {
        _label.Text = _label.Text == "1,240" ? "1,241" : "1,240";
        _host.Frame();
        return Interface.Draw();
    }
}
