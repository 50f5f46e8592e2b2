using System.Text;

namespace Pimm.Engine.Tests.BehaviourTrees;

public sealed class BehaviourTests : HostTest
{
    private readonly Store _store = new();

    public BehaviourTests() => Assets.Open(_store);

    [Theory]
    [InlineData("<Sequence><Do call=\"Yes\"/><Do call=\"Busy\"/><Do call=\"No\"/><Do call=\"Yes\"/></Sequence>", "yes busy busy no:2")]
    [InlineData("<Selector><Do call=\"No\"/><Do call=\"Busy\"/><Do call=\"Yes\"/></Selector>", "no busy busy:1")]
    [InlineData("<Parallel><Do call=\"Yes\"/><Do call=\"Busy\"/></Parallel>", "yes busy busy:1")]
    [InlineData("<Parallel><Do call=\"Busy\"/><Do call=\"No\"/><Do call=\"Yes\"/></Parallel>", "busy no:2")]
    [InlineData("<Not><Do call=\"Busy\"/></Not>", "busy busy:2")]
    [InlineData("<Repeat times=\"3\"><Do call=\"No\"/></Repeat>", "no no no:1")]
    [InlineData("<Selector><Do call=\"Yes\" if=\"not Flag\"/><Do call=\"No\" if=\"Flag\"/></Selector>", "yes:1")]
    [InlineData("<Selector><Sequence while=\"Count below 2\"><Do call=\"Add(2)\"/><Do call=\"Busy\"/></Sequence><Do call=\"Yes\"/></Selector>", "2 busy yes:1")]
    [InlineData("<Sequence><Check if=\"Count is 0 and not Flag\"/><Check if=\"Half(5) atleast 2.5\"/><Do call=\"Say(attack)\"/></Sequence>", "attack:1")]
    [InlineData("<Sequence><Do call=\"Count = Half(9)\"/><Do call=\"Add(Count)\"/><Do call=\"Sum([1, 2.5, Count])\"/></Sequence>", "8 11.5:1")]
    [InlineData("<Sequence><Do call=\"Throw\"/></Sequence>", ":2")]
    public void Nodes_do_what_they_say(string text, string expected)
    {
        var agent = Agent(text);
        var status = BehaviourStatus.Running;
        for (var tick = 0; tick < 10 && status == BehaviourStatus.Running; tick++)
        {
            status = agent.Tick();
        }

        Assert.Equal(expected, $"{string.Join(' ', agent.Heard)}:{(int)status}");
    }

    [Fact]
    public void Choices_follow_their_weights_and_stay_with_one()
    {
        Chance.Seed(5);
        var agent = Agent("<Choose><Do call=\"Yes\" weight=\"3\"/><Sequence><Do call=\"Busy\"/><Do call=\"No\"/></Sequence></Choose>");
        for (var tick = 0; tick < 4000; tick++)
        {
            agent.Tick();
        }

        Assert.InRange(agent.Heard.Count(word => word == "yes") / (double)agent.Heard.Count(word => word == "no"), 2.6, 3.4);
        Assert.DoesNotContain(agent.Heard.Zip(agent.Heard.Skip(1)), pair => pair is ("busy", "yes"));
    }

    [Fact]
    public void Waiting_takes_game_time()
    {
        var agent = Agent("<Sequence><Wait seconds=\"Half(0.4)\"/><Do call=\"Yes\"/></Sequence>");
        agent.Ticks = true;
        Host.Frames(6);
        Clock.Scale = 0;
        Host.Frames(30);
        Assert.Empty(agent.Heard);
        Clock.Scale = 1;
        Host.Frames(1);
        Assert.Equal(["yes"], agent.Heard);
    }

    [Fact]
    public void A_tick_may_start_over_change_the_tree_or_remove_the_agent()
    {
        var agent = Agent("<Sequence><Do call=\"Yes\"/><Do call=\"StartOver\" if=\"not Flag\"/><Do call=\"No\"/></Sequence>");
        Assert.Equal(BehaviourStatus.Running, agent.Tick());
        agent.Flag = true;
        agent.Tick();
        Assert.Equal(["yes", "yes"], agent.Heard);

        _store.Add("other", "<Do call=\"Say('other')\"/>");
        agent = Agent("<Selector><Do call=\"Switch(other)\"/><Do call=\"Yes\"/></Selector>");
        agent.Tick();
        agent.Tick();
        Assert.Equal(["other"], agent.Heard);

        agent = Agent("<Selector><Do call=\"Leave\"/><Do call=\"Yes\"/></Selector>");
        agent.Tick();
        Assert.Empty(agent.Heard);
        NoFaults();
    }

    [Fact]
    public void Agents_share_a_tree_but_not_their_place_in_it()
    {
        var first = Agent("<Sequence><Do call=\"Busy\"/><Do call=\"Yes\"/></Sequence>");
        var second = new SceneObject("second").Add<TestAgent>();
        Assert.Equal(BehaviourStatus.None, second.Tick());
        Assert.False(second.UseTree("missing"));
        Assert.True(second.UseTree("test0"));
        first.Tick();
        Assert.Equal("Do Busy", first.Activity);
        first.Tick();
        second.Tick();
        first.IsPaused = true;
        first.Tick();
        Assert.Equal(("busy busy yes", "busy"), (string.Join(' ', first.Heard), string.Join(' ', second.Heard)));
    }

    [Theory]
    [InlineData("<Do call=\"Yess\"/>", "TestAgent has no Yess with 0 arguments")]
    [InlineData("<Do call=\"Add(1, 2)\"/>", "TestAgent has no Add with 2 arguments")]
    [InlineData("<Do call=\"Add(much)\"/>", "TestAgent has no much")]
    [InlineData("<Do call=\"Add(Flag)\"/>", "Flag in Add(Flag) gives no Int32")]
    [InlineData("<Do call=\"Add(1\"/>", "lacks a bracket")]
    [InlineData("<Check if=\"Count\"/>", "Count is neither true nor false")]
    [InlineData("<Check if=\"Count over 2\"/>", "neither true nor false")]
    [InlineData("<Do/>", "Do needs call")]
    [InlineData("<Sequence/>", "Sequence has 0 nodes inside")]
    [InlineData("<Sequense><Do call=\"Yes\"/></Sequense>", "no node Sequense")]
    [InlineData("<Do call=\"Yes\" unless=\"Flag\"/>", "Do has no unless")]
    public void Faults_name_their_place(string text, string fault)
    {
        Read("\n" + text);
        Assert.Contains(Faults, line => line.StartsWith("test.xml:2: ", StringComparison.Ordinal) && line.Contains(fault, StringComparison.Ordinal));
    }

    private TestAgent Agent(string text)
    {
        Read(text);
        NoFaults();
        var name = $"test{_store.Names.Count}";
        _store.Add(name, text);
        var agent = new SceneObject("agent").Add<TestAgent>();
        Assert.True(agent.UseTree(name));
        return agent;
    }

    private void Read(string text)
    {
        var root = XmlText.Parse("test.xml", Encoding.UTF8.GetBytes($"<Behaviour agent=\"TestAgent\">{text}</Behaviour>"));
        BehaviourTree.Read("test", root, (where, fault) => Faults.Add($"{Template.Place(where)}: {fault}"));
    }

    private sealed class Store : IAssetStore
    {
        private readonly Dictionary<string, byte[]> _files = [];

        public IReadOnlyCollection<string> Names => _files.Keys;

        public void Add(string name, string text) =>
            _files[name] = Encoding.UTF8.GetBytes($"<Behaviour agent=\"TestAgent\">{text}</Behaviour>");

        public ReadOnlyMemory<byte>? Read(string folder, string name) => _files.TryGetValue(name, out var data) ? data : null;
    }
}

public sealed class TestAgent : BehaviourAgent
{
    private int _busy;

    public int Count { get; set; }

    public bool Flag { get; set; }

    public bool Ticks { get; set; }

    public List<string> Heard { get; } = [];

    public bool Yes() => Say("yes");

    public bool No() => !Say("no");

    public BehaviourStatus Busy()
    {
        Say("busy");
        return ++_busy % 2 == 1 ? BehaviourStatus.Running : BehaviourStatus.Success;
    }

    public float Half(float number) => number / 2;

    public void Add(int number) => Say($"{Count += number}");

    public void Sum(List<float> numbers) => Say(FormattableString.Invariant($"{numbers.Sum()}"));

    public bool Say(string word)
    {
        Heard.Add(word);
        return true;
    }

    public void Throw() => throw new InvalidOperationException();

    public void Switch(string tree) => UseTree(tree);

    public void Leave() => Object.Destroy();

    protected override void EachFrame()
    {
        if (Ticks)
        {
            Tick();
        }
    }
}
