using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Actors;

/// <summary>Name and hit points that float over a tank.</summary>
public interface INamePlate
{
    /// <summary>Shown and hidden by the tank.</summary>
    SceneObject Object { get; }

    /// <summary>Keeps to a point of the screen, in pixels from the lower left.</summary>
    void MoveTo(Vector3 screenPoint);

    /// <summary>The tank's hit points have changed; the kind of change says which number jumps off.</summary>
    void SetHpChange(enClientAtt attType, TankActor tankActor);

    /// <summary>The tank is dead.</summary>
    void RetHp();

    /// <summary>Shows or hides all of it.</summary>
    void SetRootActive(bool bActive);

    /// <summary>Shows or hides the bar alone.</summary>
    void SetHpShow(bool bShow);

    void AddTip(JumpNumType type, int value, int fDelayTime, int fDuration);
}
