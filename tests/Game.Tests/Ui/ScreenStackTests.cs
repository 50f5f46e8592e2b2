using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Screens.Hall;
using Pimm.Game.Ui;
using static Pimm.Game.Ui.enFuncName;

namespace Pimm.Game.Tests.Ui;

public sealed class ScreenStackTests : GameTest
{
    private readonly List<EventArgs_UI_STACK_Change> _changes = [];

    public ScreenStackTests() => GlobalEventManager.GetInstance().SubscribeEvent(
        GlobalEventDef.EVENT_UI_STACK_CHANGE, (_, args) => _changes.Add((EventArgs_UI_STACK_Change)args!));

    [Fact]
    public void No_screen_is_taken_for_another_one() => Assert.Distinct(Enum.GetNames<enFuncName>().Select(Enum.Parse<enFuncName>));

    [Fact]
    public void A_screen_is_hidden_only_by_the_one_directly_above()
    {
        var tabs = ShowHall();
        var e = Push(enFuncName_Mail);
        var d = Push(enFuncName_Chat, isHideBottom: true);
        var c = Push(enFuncName_Shop);
        var b = Push(enFuncName_Help, isHideBottom: true);
        var a = Push(enFuncName_Guide);

        Assert.Equal([true, true, false, true, false], new[] { a, b, c, d, e }.Select(entry => entry.mObj.Active));
        Assert.False(tabs.Active);

        var alone = Push(enFuncName_DraskRoleDetail);
        Assert.Equal([true, false, false, false, false, false], new[] { alone, a, b, c, d, e }.Select(entry => entry.mObj.Active));
        UIRootCacheManager.DoPop();
        Assert.True(b.mObj.Active);

        UIRootCacheManager.DoPopUntil(enFuncName_Chat);
        Assert.True(tabs.Active);
        Assert.True(e.mObj.Active);
        Assert.Equal(new EventArgs_UI_STACK_Change(null, e, true), _changes[^1]);
    }

    [Fact]
    public void What_the_stack_refuses_changes_nothing()
    {
        var below = Push(enFuncName_Mail);
        var top = Push(enFuncName_Chat);
        _changes.Clear();

        Push(enFuncName_Mail);
        Assert.False(UIRootCacheManager.DoPop(enFuncName_Mail));
        UIRootCacheManager.DoPopUntil(enFuncName_Shop);

        Assert.Equal(["已经存在UI，无法重复打开：enFuncName_Mail", "栈顶不是指定元素，弹出失败", "UI栈中不存在此UI"], Faults);
        Assert.Empty(_changes);
        Assert.Same(top, UIRootCacheManager.GetInstance().Peek());

        UIRootCacheManager.DoPopUntilUnLess(enFuncName_Chat);
        Assert.Equal(new EventArgs_UI_STACK_Change(null, top, true), Assert.Single(_changes));
        UIRootCacheManager.DoClear();
        Assert.Single(_changes);
        Assert.False(below.mObj.Exists());
    }

    [Fact]
    public void One_screen_can_stay_alone()
    {
        var below = Push(enFuncName_Mail);
        var kept = Push(enFuncName_Chat);
        var above = Push(enFuncName_Shop);

        UIRootCacheManager.GetInstance().KeepOnly(enFuncName_Chat);
        Assert.Same(kept, UIRootCacheManager.GetInstance().Peek());
        UIRootCacheManager.DoPop();
        Assert.Null(UIRootCacheManager.GetInstance().Peek());
        Host.Frames(1);
        Assert.Equal([false, true, false], new[] { below, kept, above }.Select(static screen => screen.mObj.Exists()));
    }

    [Fact]
    public void Other_priorities_have_their_own_layers()
    {
        var first = Push(enFuncName_Mail);
        Push(enFuncName_Chat, priority: UIPriority.Top);
        Push(enFuncName_Shop);
        Push(enFuncName_Help, priority: UIPriority.Low);

        Assert.Single(_changes);
        var order = new List<enFuncName>();
        while (UIRootCacheManager.GetInstance().Peek() is { } top)
        {
            order.Add(top.mFunc);
            UIRootCacheManager.DoPop();
        }

        Assert.Equal([enFuncName_Chat, enFuncName_Shop, enFuncName_Mail, enFuncName_Help], order);
        Assert.Equal(enFuncName_Mail, first.mFunc);
    }

    [Fact]
    public void A_screen_lives_shows_and_hides_with_its_opener()
    {
        Doors.Open();
        DoorSgl.GetInstance().Open("nobody");
        Assert.Equal("rootObj is null!!!", Assert.Single(Faults));

        var root = new SceneObject("UIRootCache");
        root.Add<UIRoot>();
        DoorSgl.GetInstance().Open("Rusty");
        DoorSgl.GetInstance().Open("Moss");
        var door = Assert.Single(root.Children.ToArray());
        Assert.Equal("Moss", door.Get<DoorScript>()!.Visitor);
        Assert.Single(_changes);

        var above = Push(enFuncName_Chat, isHideBottom: true);
        Assert.False(door.Active);
        DoorSgl.PopHidden();
        Assert.True(door.Exists());
        Assert.True(UIRootCacheManager.DoPop(enFuncName_Chat));
        Assert.True(door.Active);

        // A window may close itself and open the next one in the same frame.
        DoorSgl.PopHidden();
        DoorSgl.GetInstance().Open("Pepper");
        Host.Frame();
        Assert.False(door.Exists());
        Assert.Equal("Pepper", Assert.Single(root.Children.ToArray()).Get<DoorScript>()!.Visitor);
        Assert.Equal(enFuncName_Chat, above.mFunc);
    }

    [Fact]
    public void What_belongs_to_a_screen_goes_with_it_when_the_player_is_led_away()
    {
        Doors.Open();
        new SceneObject("UIRootCache").Add<UIRoot>();
        Push(enFuncName_Shop);
        GateSgl.GetInstance().Open();
        HatchSgl.GetInstance().Open();
        UIRootCacheManager.DoClear();
        Host.Frame();
        Assert.Equal((false, true), (GateSgl.HasInstance(), HatchSgl.HasInstance()));
    }

    [Fact]
    public void Way_is_made_for_a_screen_below_others()
    {
        var hidden = Push(enFuncName_Chat, isHideBottom: true);
        var above = Push(enFuncName_Shop, isHideBottom: true);
        var box = Push(enFuncName_Help);

        // Only boxes lie over this one.
        UIRootCacheManager.GetInstance().Uncover(enFuncName_Shop);
        Host.Frame();
        Assert.Equal((above, false), (UIRootCacheManager.GetInstance().Peek(), box.mObj.Exists()));

        // This one can be opened anew, and the way back leads through the screen that hid it.
        UIRootCacheManager.GetInstance().Uncover(enFuncName_Chat);
        Assert.False(hidden.mObj.Exists());
        Assert.Same(above, UIRootCacheManager.GetInstance().Peek());
    }

    private static Func Push(enFuncName func, bool isHideBottom = false, UIPriority priority = UIPriority.Default)
    {
        var entry = new Func(func, new SceneObject(func.ToString()), priority);
        UIRootCacheManager.DoPush(entry, isHideBottom, priority);
        return entry;
    }

    private static SceneObject ShowHall()
    {
        TileMapEditorManager.GetInstance();
        return MainTapScript.GetInstance().mMainTapRoot = new SceneObject("tabs");
    }

    [Screen("Door", enFuncName_Evaluate)]
    public sealed class DoorSgl : ScreenSgl<DoorSgl, DoorScript>
    {
        public void Open(string visitor) => Show()?.Open(visitor);
    }

    [Screen("Door", goesWithScreens: true)]
    public sealed class GateSgl : OpenerSgl<GateSgl, DoorScript>
    {
        public void Open() => Show();
    }

    [Screen("Door")]
    public sealed class HatchSgl : OpenerSgl<HatchSgl, DoorScript>
    {
        public void Open() => Show();
    }

    public sealed class DoorScript : Component
    {
        [NotAValue]
        public string? Visitor { get; private set; }

        public void Open(string visitor) => Visitor = visitor;
    }

    private sealed class Doors : IAssetStore
    {
        public IReadOnlyCollection<string> Names => ["templates/Door"];

        public static void Open()
        {
            GameCode.NameComponents();
            ComponentTypes.Add(typeof(DoorScript).Assembly);
            Assets.Open(new Doors());
        }

        public ReadOnlyMemory<byte>? Read(string folder, string name) => name switch
        {
            "Door" => "<Object script='DoorScript'/>"u8.ToArray(),
            TemplateKit.StylesName => "<Styles/>"u8.ToArray(),
            _ => (ReadOnlyMemory<byte>?)null,
        };
    }
}
