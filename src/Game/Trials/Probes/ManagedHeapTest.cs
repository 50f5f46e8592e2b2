using Pimm.Engine.Input;

namespace Pimm.Game.Trials;

/// <summary>Takes memory at a key and says what the heap makes of it: U and A take some, B has everything unused collected.</summary>
public sealed class ManagedHeapTest : Component
{
    private const float Mebibyte = 1024 * 1024;

    /// <summary>Bytes that U takes.</summary>
    public int arraysize = 2 * 1024 * 1024;

    /// <summary>Bytes that A takes.</summary>
    public int arraysize_frame = 10 * 1024 * 1024;

    public static long gc_get_used_size() => GC.GetTotalMemory(forceFullCollection: false);

    public static long gc_get_heap_size() => GC.GetGCMemoryInfo().TotalCommittedBytes;

    public static void printMemory()
    {
        var (used, heap) = (gc_get_used_size(), gc_get_heap_size());
        Log.Info($"使用内存={used / Mebibyte}M");
        Log.Info($"剩余内存={(heap - used) / Mebibyte}M");
        Log.Info($"托管堆内存={heap / Mebibyte}M");
    }

    protected override void EachFrame()
    {
        if (Keyboard.WasPressed(Key.U))
        {
            Take(arraysize, "申请200M");
            GC.Collect();
            printMemory();
        }

        if (Keyboard.WasPressed(Key.A))
        {
            Take(arraysize_frame, "申请10M");
            printMemory();
        }

        if (Keyboard.WasPressed(Key.B))
        {
            Log.Info("调用GC");
            GC.GetTotalMemory(forceFullCollection: true);
            printMemory();
        }
    }

    private static void Take(int bytes, string text)
    {
        GC.KeepAlive(new byte[bytes]);
        Log.Info(text);
    }
}
