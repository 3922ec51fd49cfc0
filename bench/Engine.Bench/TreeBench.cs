/*
 * Times the reading and building of many object templates, one by one and as a single scene. Run
 * writes the files into a temporary folder, points Resources at it, and takes each first time
 * before any warm-up. LoadAll and LoadScene assign the folders again before every pass, so that
 * each pass reads the files anew. The folder is deleted at the end even if a load throws.
 */
using System.Diagnostics;

namespace Engine.Bench;

/// <summary>
/// 500 templates of 70 objects, as windows and screens have them: read and built for the first time in a fresh process, then again.
/// </summary>
internal static class TreeBench
{
    private const int Templates = 500;

    /// <summary>
    /// The names matter: Template uses "window" and "button" as styles, and its textButton line
    /// refers to the child declared here.
    /// </summary>
    private const string Styles = """
        window StretchAll | CanvasGroup
        button 400x112 | Image Sprite=plate | CanvasGroup Interactable=true
          textButton StretchAll | Image Color=#202020FF
        """;

    public static void Run()
    {
        string folder = Directory.CreateTempSubdirectory("trees").FullName;
        try
        {
            Write(folder);
            Resources.Folders = [folder];
            Console.WriteLine($"{Templates} templates, first time {LoadAll(),38:0} ms");
            Console.WriteLine($"{Templates} templates of one scene {LoadScene(),36:0} ms");
            for (int i = 0; i < 8; i++) LoadAll();
            // With nine times the median is the fifth value and the 99th percentile, index 9 * 99
            // / 100 = 8, is the slowest.
            Measure.Step($"{Templates} templates, warm", () => LoadAll(), warmUps: 2, times: 9);
            // The returned time is ignored here. Step times the whole call, with the reset that
            // ends the previous scene, whereas LoadScene's own figure leaves that out.
            Measure.Step(
                $"{Templates} templates of one scene, warm, with the end of the last one", () => LoadScene(), warmUps: 2, times: 9);
        }
        finally { Directory.Delete(folder, true); }
    }

    private static double LoadAll()
    {
        Resources.Folders = [.. Resources.Folders];         // forgets what was read
        long start = Stopwatch.GetTimestamp();
        for (int i = 0; i < Templates; i++)
            if (Resources.Load<SceneObject>($"ui/Window{i}") == null) throw new InvalidOperationException("A template is missing.");
        // The clock starts after the folders are set, so the figure holds only the 500 loads. A
        // missing template throws instead of passing for a quick load.
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    private static double LoadScene()
    {
        Resources.Folders = [.. Resources.Folders];
        Loop.Reset();
        AsyncStep load = Scenes.Load("All");
        long start = Stopwatch.GetTimestamp();
        // The load is asked for before the clock starts and has to be complete after this one end
        // of frame; otherwise the time would mean nothing, so it throws.
        Loop.EndFrame();
        return load.IsDone
            ? Stopwatch.GetElapsedTime(start).TotalMilliseconds
            : throw new InvalidOperationException("The scene is not loaded.");
    }

    private static void Write(string folder)
    {
        Directory.CreateDirectory(Path.Combine(folder, "scenes"));
        // The scene holds one line for each template, naming the same files that LoadAll loads
        // singly.
        File.WriteAllLines(
            Path.Combine(folder, "scenes", "All.tree"), Enumerable.Range(0, Templates).Select(static i => $"< ui/Window{i} off"));
        Directory.CreateDirectory(Path.Combine(folder, "ui"));
        Directory.CreateDirectory(Path.Combine(folder, "sprites"));
        File.WriteAllText(Path.Combine(folder, "styles.tree"), Styles);
        // The styles and templates name this picture as "plate", so it has to exist under that
        // name.
        File.WriteAllBytes(Path.Combine(folder, "sprites", "plate.png"), new Texture2D(8, 8).EncodePng());
        for (int i = 0; i < Templates; i++) File.WriteAllText(Path.Combine(folder, "ui", $"Window{i}.tree"), Template(i));
    }

    private static string Template(int number)
    {
        var lines = new List<string> { $"# window {number}", $"Window{number} : window", "  Contents StretchAll in 10,20,10,20 off" };
        // Each row makes five objects: the row, Icon, Name, Ok and the button's textButton. With
        // the window, Contents and eight lights that is 1 + 1 + 12 * 5 + 8 = 70.
        for (int row = 0; row < 12; row++)
        {
            lines.Add($"    Row{row} HorStretchTop 0x120 at 0,{-120 * row} | Image Sprite=plate Color=#FFFFFF00");
            lines.Add("      + CanvasGroup");
            // The row number is pasted in as decimals, so row 2 gives 0.2 but row 11 gives 0.11.
            lines.Add($"          Alpha = 0.{row}");
            lines.Add("          BlocksTouches = false");
            lines.Add($"      Icon MiddleLeft 96x96 at {12 + row},0 | Image Sprite=plate Color=#80FF80FF");
            lines.Add("      Name StretchAll in 120,8,200,8 | Image IsTouchTarget=false Color=#102030FF");
            lines.Add("      Ok MiddleRight : button");
            lines.Add("        textButton | Image Color=#FFFFFFFF");
        }
        for (int i = 0; i < 8; i++) lines.Add($"  Light{i} at 0,{i},0 | Light Intensity=1.{i} Color=#FFEEDDFF");
        return string.Join('\n', lines) + "\n";
    }
}
