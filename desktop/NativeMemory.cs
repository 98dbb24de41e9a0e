using System.Runtime.InteropServices;

namespace AshenBloom;

/// <summary>Keeps the C library from hoarding: it would hold on to 100 MB of pictures that were let go long ago.</summary>
internal static partial class NativeMemory
{
    private const int MapFrom = -3, MostPools = -8;

    /// <summary>Large pieces go back to the system as soon as they are free, and threads share their pools of small ones.</summary>
    public static void KeepLean()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            mallopt(MapFrom, 128 << 10);
            mallopt(MostPools, 2);
        }
        catch (EntryPointNotFoundException)
        {
            // Other C libraries than GNU's don't hoard.
        }
    }

    [LibraryImport("libc")]
    private static partial int mallopt(int option, int value);
}
