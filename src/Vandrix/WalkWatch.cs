using Engine;
using Engine.Ui;

namespace Vandrix;

/// <summary>
/// Accompanies a walk: writes its pictures, fails it on a logged error, tells where it failed, and ends the program with it.
/// </summary>
public sealed class WalkWatch : IDisposable
{
    private readonly Walk _walk;
    private readonly string _file;

    /// <param name="file">the script's, for the report</param>
    public WalkWatch(Walk walk, string file)
    {
        _walk = walk;
        _file = file;
        Log.Written += Listen;
    }

    /// <summary>When a frame has been drawn.</summary>
    public void Look()
    {
        if (_walk.WantedShot is { } shot) WritePicture(shot);
        if (!_walk.IsOver) return;
        if (_walk.Failure is not null) ShowScreen();
        Application.Quit();
    }

    /// <summary>When the game has ended: the program's exit code.</summary>
    public int Finish()
    {
        if (!_walk.IsOver) _walk.Fail("the program has ended");
        if (_walk.Failure is null) return 0;
        Console.Error.WriteLine($"{_file}:{_walk.Failure}");
        return 1;
    }

    public void Dispose() => Log.Written -= Listen;

    private void Listen(string text, string stack, LogKind kind)
    {
        if (kind >= LogKind.Error) _walk.Fail($"an error was logged: {text}");
    }

    private void ShowScreen()
    {
        string picture = Path.GetFullPath($"{Path.GetFileNameWithoutExtension(_file)}-failed.png");
        WritePicture(picture);
        Console.Error.WriteLine($"The screen: {picture}\nThese could have been tapped:");
        foreach (SceneObject open in ShownObjects.Pressable()) Console.Error.WriteLine($"  {ShownObjects.Describe(open)}");
    }

    internal static void WritePicture(string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        File.WriteAllBytes(file, Texture2D.FromWindow().EncodePng());
    }
}
