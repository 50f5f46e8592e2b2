using Pimm.Core;
using Pimm.Game.Config;
using Pimm.Game.Ui;

namespace Pimm.Game.Effects;

/// <summary>
/// Makes what the heroes of a battle are going to show, one thing in each frame while they march in. Made when it is first
/// shown, in the middle of the fight, it would hold up that frame.
/// </summary>
internal sealed class EffectStock : ZqSingleton<EffectStock>
{
    private readonly HashSet<string> _known = [];
    private readonly Queue<string> _wanted = [];

    /// <summary>What may become of any tank.</summary>
    private static IEnumerable<string> OfAll =>
        BuffFactory.GetInstance().GetBuffItemList().Select(static buff => buff.mEffectShow).Where(static name => name.Length > 0)
            .Prepend("DyingSmoke").Prepend("TankBurst");

    public void Prepare(int iTankID)
    {
        if (TankFactory.GetInstance().GetTankItem(iTankID) is not { } hero)
        {
            return;
        }

        string[] skills = [$"{hero.mAttackSkillID}", hero.mSuperSkill, hero.mSkill1, hero.mSkill2];
        var shown = skills.SelectMany(Cells.Groups).SelectMany(static entry => SkillActions.EffectsOf(Cells.Int(entry.Split('#')[0])));
        foreach (var name in shown.Concat(OfAll))
        {
            if (_known.Add(name))
            {
                _wanted.Enqueue(name);
            }
        }
    }

    /// <summary>Begins anew with each battle: the pools may be empty again.</summary>
    public void Clear()
    {
        _known.Clear();
        _wanted.Clear();
    }

    /// <summary>The first body that falls makes the physics library ready, which takes longer than a frame. Nobody sees this one.</summary>
    protected override void Created()
    {
        var body = new SceneObject("FirstBody") { Position = new Vector3(0, -500, 0) };
        body.Add<BoxCollider>();
        body.Add<RigidBody>().Explode(1, body.Position - Vector3.UnitY);
        body.DestroyAfter(1);
    }

    protected override void EachFrame()
    {
        if (_wanted.TryDequeue(out var name))
        {
            ZqObjectPoolManager.GetInstance().CreateObjectPool(name, 1, bAppend: false);
        }
    }
}
