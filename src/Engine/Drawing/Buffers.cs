using System.Buffers;

namespace Engine;

/// <summary>Arrays that grow and go with what is shown: the next one takes over what the last one has left.</summary>
internal static class Buffers
{
    /// <param name="used">what the old array holds, from its start</param>
    public static void Grow<T>(ref T[] buffer, int length, int used) where T : unmanaged
    {
        T[] larger = ArrayPool<T>.Shared.Rent(length);
        Array.Copy(buffer, larger, used);
        GiveBack(ref buffer);
        buffer = larger;
    }

    public static void GiveBack<T>(ref T[] buffer) where T : unmanaged
    {
        if (buffer.Length > 0) ArrayPool<T>.Shared.Return(buffer);
        buffer = [];
    }
}
