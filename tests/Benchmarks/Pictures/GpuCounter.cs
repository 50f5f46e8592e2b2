using SDL;

namespace Pimm.Benchmarks.Pictures;

/// <summary>Lets the graphics card count what it does while something is drawn.</summary>
internal static unsafe class GpuCounter
{
    private const uint Result = 0x8866;

    private static readonly delegate* unmanaged<int, uint*, void> Generate = (delegate* unmanaged<int, uint*, void>)Function("glGenQueries");
    private static readonly delegate* unmanaged<Counted, uint, void> Begin = (delegate* unmanaged<Counted, uint, void>)Function("glBeginQuery");
    private static readonly delegate* unmanaged<Counted, void> End = (delegate* unmanaged<Counted, void>)Function("glEndQuery");
    private static readonly delegate* unmanaged<uint, uint, ulong*, void> Get =
        (delegate* unmanaged<uint, uint, ulong*, void>)Function("glGetQueryObjectui64v");

    public enum Counted : uint
    {
        Triangles = 0x8C87,
        ShadedPixels = 0x82F4,
    }

    public static ulong Count(Counted what, Action draw)
    {
        uint query;
        ulong result;
        Generate(1, &query);
        Begin(what, query);
        draw();
        End(what);
        Get(query, Result, &result);
        return result;
    }

    private static nint Function(string name) => SDL3.SDL_GL_GetProcAddress(name);
}
