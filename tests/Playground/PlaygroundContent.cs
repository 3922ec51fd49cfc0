using Engine;

namespace Playground;

/// <summary>A hero on the first arena, with everything that the engine offers: for tests, and to be played.</summary>
public static class PlaygroundContent
{
    public const string Scene = "Playground";

    /// <summary>Adds the scene to what can be loaded.</summary>
    public static void Use()
    {
        Vandrix.LabelTexts.Register();                  // the scene brings the game's managers along
        string folder = Path.Combine(AppContext.BaseDirectory, "playground");
        if (!Resources.Folders.Contains(folder)) Resources.Folders = [.. Resources.Folders, folder];
    }
}
