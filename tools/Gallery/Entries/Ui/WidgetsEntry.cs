using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Ui;

namespace Pimm.Gallery.Entries;

internal sealed class WidgetsEntry : GalleryEntry
{
    private static readonly string[] Things = ["potion", "ticket", "rune", "chest", "gem_2", "shard_3", "wand", "book", "key", "energy"];

    public override void Fill(SceneObject shown)
    {
        var grid = shown.GetBelow<ZqGridScript>()!;
        grid.onSetCell += cell =>
        {
            var number = cell.Index;
            cell.Object.GetBelow<UITextureInfo>()!.SetDisplay(Things[number % Things.Length]);
            cell.Object.GetBelow<Label>()!.Text = ((number * 7 % 30) + 1).ToString(CultureInfo.InvariantCulture);
        };
        grid.SetCount(26, bResetMode: true);

        var choices = shown.GetBelow<UITabList>()!;
        choices.SetTabList([90006, 20227, 207]);
        choices.SetDisplay(0, null);

        var tabs = shown.GetBelow<ZqTabControlScript>()!;
        tabs.OnClickTab(0);
        shown.GetBelow<UIRichText>(hidden: true)!.Set(
            "The tide has brought crates: 3 <wood> and 120 <gold> for everybody. <[url=player#1]Rusty[/url]> has already opened his.", Color.White);
        shown.GetBelow<PopListScript>(hidden: true)!.Init(
            [new("The island", "1"), new("The harbour", "2"), new("The far shore", "3")], "The island", null);
        shown.GetAllBelow<LabelAmbilightScript>().ForEach(name => name.SetAmbilight());
    }

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
    [
        ("Code", () => shown.GetBelow<ZqTabControlScript>()!.OnClickTab(1)),
        ("Region", () => shown.GetBelow<ZqTabControlScript>()!.OnClickTab(2)),
        ("Fly", () => Fly(shown)),
        ("Tap", () => Tap(shown, fire: true)),
        ("No tap", () => Tap(shown, fire: false)),
    ];

    private static void Tap(SceneObject shown, bool fire)
    {
        var mark = shown.GetBelow<UIClick>() ?? Templates.Create("TapMark", shown)!.Get<UIClick>()!;
        mark.ShowClick(fire, shown.GetBelow<UITouchRotate>()!.Object.Position);
    }

    private static void Fly(SceneObject shown)
    {
        var from = shown.GetBelow<ZqGridScript>()!.GetData(0)!.Object.Position;
        var to = shown.GetBelow<LabelAmbilightScript>()!.Object.Position;
        UICurveEffectScript.GetInstance().PlayAnimation("star", from, to, _ => Log.Info("It has landed"));
    }
}
