/*
 * Renders one template into three PNG files, one for each window shape in s_sizes. Run loads the
 * template once and passes it to Draw per shape; Draw resets the loop, opens an offscreen window,
 * lets Exhibit build the scene in it and encodes the last picture. The exit code is 2 for a wrong
 * argument count, 1 for a missing template or a MachineException, and 0 once the pictures are
 * written.
 */
using Engine.Desktop;
using Engine.Ui;

namespace Vandrix.ContentTool;

/// <summary>content shot: a template as windows of three shapes show it.</summary>
internal static class ShotVerb
{
    private const int Frames = 20;                      // effects have something to show by then
    private static readonly (string Name, int Width, int Height)[] s_sizes =
    [
        ("", 1080, 1920), ("-tall", 1080, 2400), ("-wide", 1440, 1920),
    ];

    /// <returns>the exit code</returns>
    public static int Run(string[] arguments)
    {
        if (arguments.Length != 2)
        {
            Console.Error.WriteLine("content shot TEMPLATE OUT_FOLDER");
            return 2;
        }
        LabelTexts.Register();
        SceneObject? template = Resources.Load<SceneObject>(arguments[0]);
        if (template == null)
        {
            Console.Error.WriteLine($"There is no template {arguments[0]}.");
            return 1;
        }
        Directory.CreateDirectory(arguments[1]);
        try
        {
            foreach ((string name, int width, int height) in s_sizes)
            {
                // Only the last part of the template's path is kept: "ui/Shop" with "-tall" gives
                // "Shop-tall.png". Templates that share this last part overwrite each other in the
                // same folder.
                string file = Path.Combine(arguments[1], Path.GetFileName(arguments[0]) + name + ".png");
                File.WriteAllBytes(file, Draw(template, width, height));
                Console.WriteLine(file);
            }
            return 0;
        }
        catch (MachineException e)
        {
            Console.Error.WriteLine(e.Message);
            return 1;
        }
    }

    private static byte[] Draw(SceneObject template, int width, int height)
    {
        Loop.Reset();
        using var window = new GameWindow(new GameSettings("Shot", width, height, IsOffscreen: true, Frames));
        SceneObject shown = Exhibit.Of(template);
        if (shown.Transform is RectTransform) Exhibit.OnCanvas(shown, width, height);
        else Exhibit.InSpace(shown);
        window.Run();
        // The picture exists only after Run has gone through its frames, and it has to be encoded
        // before the window is disposed.
        return window.LastPicture!.EncodePng();
    }
}
