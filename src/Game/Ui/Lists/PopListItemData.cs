namespace Pimm.Game.Ui;

/// <summary>A choice of a <see cref="PopListScript"/>.</summary>
/// <param name="Str">What the player reads.</param>
/// <param name="value">What it means to the screen.</param>
public sealed record PopListItemData(string Str, string value);
