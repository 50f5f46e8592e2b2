using Pimm.Engine.Ui;

namespace Pimm.Game.Actors;

/// <summary>Hands on what the player does with the stick and the fire button.</summary>
public sealed class InputManager : Component
{
    public event Action? mFireEvent;

    public event Action<Joystick>? mJoystickMoveEvent;

    public event Action<Joystick>? mJoystickStartEvent;

    public event Action<Joystick>? mJoystickEndEvent;

    public void OnFire() => mFireEvent?.Invoke();

    public void OnJoystickMove(Joystick stick) => mJoystickMoveEvent?.Invoke(stick);

    public void OnJoystickStart(Joystick stick) => mJoystickStartEvent?.Invoke(stick);

    public void OnJoystickEnd(Joystick stick) => mJoystickEndEvent?.Invoke(stick);
}
