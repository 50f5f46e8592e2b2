using Pimm.Engine.Input;
using Pimm.Packer;

namespace Pimm.Game.Tests.Ui;

/// <summary>A test with the game's own content: its templates, tables and texts.</summary>
public abstract class ContentTest : GameTest
{
    private static readonly Lazy<ContentPacker> Content = new(() =>
    {
        GameCode.NameComponents();
        var packer = new ContentPacker(Repository.Find()!);
        packer.Pack();
        return packer;
    });

    protected ContentTest()
    {
        Content.Value.OpenAll();
        TableOwners.Init();
        Root = Templates.Create("ScreenRoots")!;
    }

    /// <summary>What windows open in.</summary>
    protected SceneObject Root { get; }

    protected void Press(Key key)
    {
        Devices.Press(key);
        Devices.Release(key);
        Host.Frame();
    }
}
