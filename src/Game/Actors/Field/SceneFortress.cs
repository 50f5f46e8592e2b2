using Pimm.Engine.Drawing;

namespace Pimm.Game.Actors;

/// <summary>A point of the map that a side can take and hold. Blue is always the player's own side.</summary>
public sealed class SceneFortress : Component
{
    /// <summary>The number by which the room knows it.</summary>
    public int ID { get; set; }

    /// <summary>While another side takes it.</summary>
    public SceneObject? mRedParticleSys;

    /// <summary>While the player's side takes it.</summary>
    public SceneObject? mBlueParticleSys;

    /// <summary>Nobody holds it.</summary>
    public SceneObject? mDefault;
    public SceneObject? mRed;
    public SceneObject? mBlue;

    /// <summary>A side is taking it.</summary>
    public void Play(int side)
    {
        if (IsOwn(side) is { } isOwn)
        {
            ShowTaking(!isOwn, isOwn);
            (isOwn ? mBlueParticleSys : mRedParticleSys).IfExists()?.GetBelow<Particles>()?.Play();
        }
    }

    /// <summary>Whoever was taking it has left.</summary>
    public void Cancel() => ShowTaking(false, false);

    /// <summary>A side has taken it.</summary>
    public void Finish(int side)
    {
        if (IsOwn(side) is { } isOwn)
        {
            Cancel();
            ShowHolder(false, !isOwn, isOwn);
        }
    }

    /// <summary>Nobody holds it any more.</summary>
    public void Reset()
    {
        Cancel();
        ShowHolder(true, false, false);
    }

    private static bool? IsOwn(int side)
    {
        if (TankActorManager.GetLocalPlayer() is { } player)
        {
            return (int)player.GetRoomSide() == side;
        }

        Log.Warning("A hold point can't tell whose it is: the player isn't there");
        return null;
    }

    private void ShowTaking(bool isRed, bool isBlue)
    {
        mRedParticleSys.IfExists()?.Active = isRed;
        mBlueParticleSys.IfExists()?.Active = isBlue;
    }

    private void ShowHolder(bool isNobody, bool isRed, bool isBlue)
    {
        mDefault.IfExists()?.Active = isNobody;
        mRed.IfExists()?.Active = isRed;
        mBlue.IfExists()?.Active = isBlue;
    }
}
