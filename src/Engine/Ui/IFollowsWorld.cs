namespace Pimm.Engine.Ui;

/// <summary>Keeps its widget beside something in the world, and so also leaves the window with it.</summary>
public interface IFollowsWorld;
