using System.Numerics;
using Pimm.Game.Guide;
using Pimm.Game.Screens.Guide;

namespace Pimm.Gallery.Entries;

internal class GuidePanelEntry : GalleryEntry
{
    public sealed override string Template => "GuidePanel";

    // Places on the screen are known only when the window has been drawn once.
    public sealed override void Fill(SceneObject shown) => shown.Get<GuidePanelScript>()!.After(0.1f, () => Fill(shown.Get<GuidePanelScript>()!));

    protected virtual void Fill(GuidePanelScript panel)
    {
        panel.PlaySampleTip(new Vector2(-1.203f, 0.587f), 2);
        panel.PlayFingerClick10(588, new Vector3(-0.2f, -0.2f, 0), new Vector3(0.4f, 0.1f, 0));
    }
}

internal sealed class GuidePointEntry : GuidePanelEntry
{
    protected override void Fill(GuidePanelScript panel)
    {
        panel.PlaySampleTip(new Vector2(0.4375f, -0.521875f), 9);
        panel.PlayFingerClick13(new Vector3(1.44f, -0.8f, 0));
    }
}

internal sealed class GuideDialogEntry : GuidePanelEntry
{
    protected override void Fill(GuidePanelScript panel) => panel.PlayRoleDialog(enGuide.GuideComposeHero, 1, null);
}

internal sealed class BattleGuideChatEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<RoleDialogScript>()!.Open(enGuide.GuideComposeHero, 28, null, 0);
}
