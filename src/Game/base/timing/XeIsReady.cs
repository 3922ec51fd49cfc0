namespace Vandrix;

/// <summary>Something that takes time to get ready.</summary>
public interface XeIsReady
{
    bool IsReady();
}
