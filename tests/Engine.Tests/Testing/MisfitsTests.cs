using Pimm.Engine.Testing;
using Pimm.Engine.Tests.Ui;
using Pimm.Engine.Ui;

namespace Pimm.Engine.Tests.Testing;

public class MisfitsTests : InterfaceTest
{
    [Fact]
    public void Small_letters_are_found_but_not_those_that_are_still_on_their_way()
    {
        AddSmall("Lasting", Root);
        AddSmall("Passing", Root).DestroyAfter(0.5f);
        Root.Add<Thrower>();
        Host.Frames(1);

        Assert.Equal(["UIRootCache/Lasting: \"-34\" has letters of 8.0 pixels"], Misfits.Find(Host));
        Assert.NotNull(World.Find("Passing"));
    }

    [Fact]
    public void Words_are_found_that_stand_in_two_lines_but_not_those_of_players()
    {
        Open("<Label name='Tab' wrap='true' width='90' size='20' text='New equipment'/>");
        Open("<Label wrap='true' width='90' size='20' tags='false' text='Aaaaaaaaaaaaaargh'/>");
        Open("<Label wrap='true' width='90' size='20' text='装备装备装备装备 New tanks'/>");
        Assert.Equal(["UIRootCache/Tab: \"New equipment\" breaks a word"], Misfits.Find(Host));
    }

    private static SceneObject AddSmall(string name, SceneObject root)
    {
        var label = new SceneObject(name, root).Add<Label>();
        (label.Size, label.Text) = (8, "-34");
        return label.Object;
    }

    /// <summary>Sends another one on its way, which has just begun when the first would have arrived.</summary>
    private sealed class Thrower : Component
    {
        protected override void Created() => After(0.9f, () => AddSmall("Passing", Object));
    }
}
