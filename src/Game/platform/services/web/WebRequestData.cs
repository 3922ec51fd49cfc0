namespace Zt.Orv.Internal;

/// <summary>How a request went.</summary>
public sealed class WebRequestData
{
    public bool isDone;

    /// <summary>None when all went well.</summary>
    public string? error;
    public string? text;

    /// <summary>Of a request for a picture; the SDK makes none.</summary>
    public Texture? texture;
}
