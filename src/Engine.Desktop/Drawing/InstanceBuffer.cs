using System.Runtime.InteropServices;
using Raylib_cs;

namespace Pimm.Engine.Desktop;

/// <summary>What differs between the copies of a mesh in one picture.</summary>
[StructLayout(LayoutKind.Sequential)]
internal readonly struct Instance(Matrix4x4 world, Material material, Color tint, float outline = 0)
{
    public readonly Vector4 PlaceX = new(world.M11, world.M21, world.M31, world.M41);
    public readonly Vector4 PlaceY = new(world.M12, world.M22, world.M32, world.M42);
    public readonly Vector4 PlaceZ = new(world.M13, world.M23, world.M33, world.M43);
    public readonly Vector4 Tint = Parts(material.Color.Times(tint));
    public readonly Vector4 Flash = outline > 0 ? Parts(material.Outline.WithAlpha(1)) : Parts(material.Flash);
    public readonly Vector4 Effects = new(material.Grey, material.Dissolved, (material.Unlit ? 1 : 0) + Run(material) / 2, outline);

    /// <summary>Whether another copy looks the same but for its place.</summary>
    public bool IsPaintedLike(in Instance other) => Tint == other.Tint && Flash == other.Flash && Effects == other.Effects;

    /// <summary>How far chains have run on their way to the next link, from 0 to 1.</summary>
    private static float Run(Material material) => material.Texture is null ? material.Offset.X - MathF.Floor(material.Offset.X) : 0;

    private static Vector4 Parts(Color color) => new(color.R, color.G, color.B, color.A);
}

/// <summary>Takes the copies of all meshes of a picture to the graphics card in one go.</summary>
internal sealed class InstanceBuffer
{
    private const int Attributes = 6;
    private const uint FirstAttribute = 4;

    private static readonly int Size = Marshal.SizeOf<Instance>();

    private readonly List<Instance> _instances = [];
    private uint _buffer;
    private int _capacity;

    public int Count => _instances.Count;

    public void Clear() => _instances.Clear();

    public void Add(in Instance instance) => _instances.Add(instance);

    public void Add(List<Instance> instances) => _instances.AddRange(instances);

    public unsafe void Upload()
    {
        if (_instances.Count > _capacity)
        {
            if (_capacity > 0)
            {
                Rlgl.UnloadVertexBuffer(_buffer);
            }

            _capacity = (int)BitOperations.RoundUpToPowerOf2((uint)_instances.Count + 255);
            _buffer = Rlgl.LoadVertexBuffer(null, _capacity * Size, true);
        }

        if (_instances.Count > 0)
        {
            fixed (Instance* data = CollectionsMarshal.AsSpan(_instances))
            {
                Rlgl.UpdateVertexBuffer(_buffer, data, _instances.Count * Size, 0);
            }
        }
    }

    /// <summary>Lets the vertex array that is bound now read its copies from here.</summary>
    public void SetAttributes(int first)
    {
        Rlgl.EnableVertexBuffer(_buffer);
        for (var i = 0u; i < Attributes; i++)
        {
            Rlgl.SetVertexAttribute(FirstAttribute + i, 4, Rlgl.FLOAT, false, Size, first * Size + (int)i * 16);
            Rlgl.SetVertexAttributeDivisor(FirstAttribute + i, 1);
            Rlgl.EnableVertexAttribute(FirstAttribute + i);
        }
    }
}
