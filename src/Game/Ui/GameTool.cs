using Pimm.Core;

namespace Pimm.Game.Ui;

/// <summary>Small questions that many screens ask, one file a subject.</summary>
public sealed partial class GameTool : ZqSingleton<GameTool>;
