using Pimm.Engine.Input;
using Pimm.Engine.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>Follows the touched link of a rich text.</summary>
[Needs(typeof(HitArea))]
public sealed class UIRichLinkClick : Component
{
    protected override void Created() =>
        Object.Get<HitArea>()!.Click.Add(_ => RichLink.Follow(Object.Get<Label>()?.LinkAt(Interface.ToWorld(Pointer.LastTouch))));
}
