namespace Zt.Orv;

/// <summary>A call did not reach the native library, or failed in it.</summary>
public sealed class NativeCallException(string message) : Exception(message);
