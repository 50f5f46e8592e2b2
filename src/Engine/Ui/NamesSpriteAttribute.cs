namespace Pimm.Engine.Ui;

/// <summary>The text names a sprite, so that the check of the content finds missing ones.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class NamesSpriteAttribute : Attribute;
