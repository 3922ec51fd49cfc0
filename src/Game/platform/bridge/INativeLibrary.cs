namespace Zt.Orv;

/// <summary>The working part of the platform's SDK, as a component of the scene. It answers with messages to a scene object.</summary>
public interface INativeLibrary
{
    /// <exception cref="NativeCallException">it has no such class</exception>
    INativeObject GetClass(string name);
}

/// <summary>A reference to a class of the native library, or to one of its objects.</summary>
public interface INativeObject : IDisposable
{
    /// <returns>nothing, a text or another <see cref="INativeObject"/></returns>
    /// <exception cref="NativeCallException">there is no such method, or it failed</exception>
    object? Call(string method, params object?[] arguments);
}
