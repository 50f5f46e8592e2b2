namespace Pimm.Game.Trials;

/// <summary>Something that a key or a finger has an object do.</summary>
public interface ICommand
{
    void execute(SceneObject obj);
}

public sealed class MoveCommand : ICommand
{
    public void execute(SceneObject obj)
    {
    }
}

public sealed class FireCommand : ICommand
{
    public void execute(SceneObject obj)
    {
    }
}

/// <summary>Will turn input into commands. So far there is never one.</summary>
public sealed class InputHandler
{
    public ICommand? mMoveCommand;
    public ICommand? mFireCommand;

    public ICommand? HandleInput() => null;
}
