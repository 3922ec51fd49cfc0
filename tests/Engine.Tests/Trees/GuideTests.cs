using System.Text.RegularExpressions;

namespace Engine.Tests;

public sealed partial class GuideTests
{
    // What belongs to the game or to its content is not there in this test.
    [GeneratedRegex("no component class (Ky|Yb|Main\\.|HomeUtil|Guild)|there is no (template|style|Material|Sprite) |and no template")]
    private static partial Regex Elsewhere { get; }

    [Test]
    public void The_examples_of_the_guide_are_right()
    {
        string? folder = TestContext.CurrentContext.TestDirectory;
        while (!File.Exists(Path.Combine(folder!, "docs/tree.md"))) folder = Path.GetDirectoryName(folder);
        string guide = File.ReadAllText(Path.Combine(folder!, "docs/tree.md")),
            examples = guide[guide.IndexOf("## Examples")..guide.IndexOf("## For classes")];
        string[] texts = [.. Regex.Matches(examples, "```\n(.*?)```", RegexOptions.Singleline).Select(static m => m.Groups[1].Value)];
        using var content = new ContentFolder(("styles.tree", texts.Single(static t => t.StartsWith("window "))));
        List<SourceError> errors = SourceErrors.Collect(() =>
        {
            for (int i = 0; i < texts.Length; i++)
            {
                TreeFile file = TreeParser.Parse($"example {i + 1}", texts[i]);
                file.Errors.ForEach(SourceErrors.Report);
                TreeBuilder.Build(file, Resources.Stores[0]);
            }
        });
        Assert.That(texts, Has.Length.GreaterThan(5));
        Assert.That(errors.Where(static e => !Elsewhere.IsMatch(e.Text)), Is.Empty);
    }
}
