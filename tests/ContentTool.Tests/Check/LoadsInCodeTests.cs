/*
 * Tests the search through compiled code for assets that are loaded as built in although they lie
 * in a bundle. Loader is never run: its methods are there to be read, and each gets the name of an
 * asset in another way. The test expects one mistake for each bundled name and none for the
 * shipped ones, and checks that each mistake points to a fitting source line.
 */
using Engine;

namespace Vandrix.ContentTool.Tests;

public sealed class LoadsInCodeTests
{
    private static readonly string[] s_bundled =
    [
        "bundled/whole", "bundled/field", "bundled/argument", "bundled/result", "bundled/added1", "bundled/filled1", "bundled/number1",
        "bundled/first", "bundled/second", "bundled/captured", "bundled/listed",
    ];

    /// <summary>Each way in which code of the game comes to the name of what it loads.</summary>
    private sealed class Loader(int number)
    {
        public const string Constant = "bundled/whole";
        private readonly string _field = "bundled/field";

        private static string Result => "bundled/result";

        public static Sprite? Right(bool isOther)
        {
            // The end is known only at run time. The shipped name "shipped/True" fits the known
            // beginning, so this is in order.
            Load("shipped/" + isOther, true);
            // With false, Load never reaches Resources, so this bundled name is no mistake here;
            // the same call with true in Wrong is one.
            Load("bundled/argument", false);
            return Resources.Load<Sprite>("shipped/whole");
        }

        public void Wrong(bool isFirst)
        {
            Resources.Load<Sprite>(Constant);
            Resources.Load<Sprite>(_field);
            Resources.Load<Sprite>(Result);
            Load("bundled/argument", true);
            Resources.LoadAsync<Sprite>("bundled/added" + number);
            Resources.Load<Sprite>($"bundled/filled{number}");
            Resources.Load<Sprite>(FormattableString.Invariant($"bundled/number{number}"));
            Resources.Load<Sprite>(isFirst ? "bundled/first" : "bundled/second");
            string captured = "bundled/captured";
            // The lambda reads a captured variable, so the name reaches the call through a field
            // of a generated class.
            Task.Run(() => Resources.Load<Sprite>(captured));
            foreach (string path in (string[])["shipped/listed", "bundled/listed"]) Resources.Load<Sprite>(path);
        }

        private static Sprite? Load(string path, bool isBuiltIn) => isBuiltIn ? Resources.Load<Sprite>(path) : null;
    }

    [Test]
    public void Whatever_code_loads_as_built_in_has_to_ship()
    {
        SourceError[] mistakes = [.. new LoadsInCode(typeof(Loader).Assembly).Mistakes(["shipped/whole", "shipped/listed", "shipped/True"], s_bundled)];
        Assert.That(s_bundled.Where(name => !mistakes.Any(mistake => mistake.Text.Contains($"\"{name}\""))), Is.Empty);
        // Together with the check above, this rules out extra mistakes, also from other code in
        // this test assembly, which is searched too.
        Assert.That(mistakes, Has.Length.EqualTo(s_bundled.Length));
        // A mistake points to where the text stands, not always to the load. A constant is copied
        // into its place of use, so that line shows its name instead.
        string[] code = File.ReadAllLines(mistakes[0].File);
        foreach (SourceError mistake in mistakes)
            Assert.That(code[mistake.Line - 1], Does.Contain("bundled/").Or.Contain(nameof(Loader.Constant)), mistake.ToString());
    }
}
