/*
 * Runs the check command as a user would and compares its exit code and printed lines. The helper
 * Check catches the console output and puts back both the console and Resources.Folders, which are
 * shared by the whole process. One test checks the game's own content, the other a temporary
 * folder with known mistakes.
 */
using Engine;

namespace Vandrix.ContentTool.Tests;

public sealed class CheckTests
{
    private static (int Code, string[] Lines) Check(params string[] arguments)
    {
        IReadOnlyList<string> before = Resources.Folders;
        TextWriter console = Console.Out;
        var output = new StringWriter();
        Console.SetOut(output);
        // The parts of a tuple are evaluated from left to right, so the command has run before its
        // output is read.
        try { return (CheckVerb.Run(arguments), output.ToString().Split('\n', StringSplitOptions.RemoveEmptyEntries)); }
        finally
        {
            Console.SetOut(console);
            Resources.Folders = before;
        }
    }

    [Test]
    public void The_games_content_has_no_mistakes() => Assert.That(Check(), Is.EqualTo((0, Array.Empty<string>())));

    [Test]
    public void All_mistakes_of_all_files_come_at_once_in_order()
    {
        string folder = Directory.CreateTempSubdirectory("check").FullName;
        try
        {
            // The style "used" is wrong and two files use it, yet it is reported once, where it is
            // written. The note is no asset and brings no mistake.
            foreach ((string path, string text) in ((string, string)[])
            [
                ("styles.tree", "used | Canvs\nidle | Image Colr=#FFFFFF"),
                ("scenes/Main.tree", "< ui/One\n< ui/Tow"),
                ("ui/One.tree", "Other : used\n  A Middle"),
                ("ui/Two.tree", "Two : used"),
                ("sprites/bad.png", "none"),
                ("notes.md", "no asset"),
            ])
            {
                Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(folder, path))!);
                File.WriteAllText(Path.Combine(folder, path), text);
            }
            (int code, string[] lines) = Check(folder);
            Assert.That(code, Is.EqualTo(1));
            // Sorted by path and then by line, whatever the order of writing, with the count at
            // the end.
            Assert.That(lines, Is.EqualTo(
            [
                "scenes/Main.tree:2: 3: there is no template ui/Tow (ui/Two?)",
                "sprites/bad.png: this is no picture, or a broken one",
                "styles.tree:1: 8: there is no component class Canvs (Canvas?)",
                "styles.tree:2: 14: Image has no field Colr (Color?)",
                "ui/One.tree:1: 1: the root object is called like its file: One, not Other",
                "ui/One.tree:2: 5: what does \"Middle\" mean here? (MiddleLeft?)",
                "6 mistakes",
            ]));
        }
        finally { Directory.Delete(folder, true); }
    }
}
