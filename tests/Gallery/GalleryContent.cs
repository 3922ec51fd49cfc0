namespace Gallery;

/// <summary>Screens made of the shared pieces alone: all components in their states, a long list, a window, messages.</summary>
public static class GalleryContent
{
    public const string Scene = "Gallery";

    /// <summary>Adds the scene to what can be loaded.</summary>
    public static void Use()
    {
        string folder = Path.Combine(AppContext.BaseDirectory, "gallery");
        if (!Resources.Folders.Contains(folder)) Resources.Folders = [.. Resources.Folders, folder];
    }
}
