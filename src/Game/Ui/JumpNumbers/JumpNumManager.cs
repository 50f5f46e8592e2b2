using Pimm.Core;

namespace Pimm.Game.Ui;

/// <summary>
/// Numbers and short words that jump off something and fade: damage, healing, gains. They are used again and again, so that
/// a long fight leaves no garbage. In a battle they fly in its object "JumpNumRoot", below all windows; elsewhere above everything.
/// </summary>
public sealed class JumpNumManager : ZqSingleton<JumpNumManager>
{
    private const string Number = "JumpNum", Layer = "JumpNumRoot";
    private const float TipSeconds = 5;

    private readonly List<DraskBattleDemageNumScript> draskBattleDemageNumList = [];
    private SceneObject? mDemageRoot;

    /// <summary>Where tips without a place of their own begin. The main screen sets it; without one, it is the middle.</summary>
    [NotAValue]
    public SceneObject? mJumpTipsTra { get; set; }

    public void PlayJumpNum(in JumpNumData data)
    {
        if (FindLayer() is { } layer && Take(layer) is { } number)
        {
            number.SetDisplay(data.Text, data.Type, data.Delay, data.Duration);
            number.Object.JumpTo(data.Place);
        }
    }

    public void PlayJumpNum(string text) =>
        PlayJumpNum(new JumpNumData(JumpNumType.JumpNumType_HeroProperty, text, mJumpTipsTra.IfExists()?.Position ?? Vector3.Zero, 0, TipSeconds));

    /// <summary>Ends all that still fly or wait to, as newer ones would lie on top of them.</summary>
    public void EndAll() => draskBattleDemageNumList.ForEach(static number => number.IfExists()?.AnimationFinish());

    private DraskBattleDemageNumScript? Take(SceneObject layer)
    {
        foreach (var number in draskBattleDemageNumList)
        {
            if (!number.Object.Active)
            {
                return number;
            }
        }

        if (Templates.Create(Number, layer)?.Get<DraskBattleDemageNumScript>() is not { } made)
        {
            return null;
        }

        draskBattleDemageNumList.Add(made);
        return made;
    }

    /// <summary>The numbers go with the scene in which they flew.</summary>
    private SceneObject? FindLayer()
    {
        if (!mDemageRoot.Exists())
        {
            draskBattleDemageNumList.Clear();
            mDemageRoot = World.Find(Layer) ?? World.Find("UIRootCache/PopUIRootCache") ?? World.Find("UIRootCache");
        }

        return mDemageRoot;
    }
}
