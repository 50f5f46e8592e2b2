namespace Pimm.Room.Framework;

/// <summary>The kinds of values in a <see cref="FastPropset2"/>, by the numbers that events and tables use.</summary>
public enum PropType
{
    None = 0,
    Int = 1,
    Text = 2,
    Float = 3,
    Int64 = 4,
    Object = 5,
}
