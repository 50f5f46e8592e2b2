namespace Pimm.Engine.Ui;

public sealed class HitArea : Component
{
}
