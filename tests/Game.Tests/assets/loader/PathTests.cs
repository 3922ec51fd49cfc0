/*
 * Checks the helpers that join addresses, cut extensions, compare folders and count occurrences,
 * with tables of cases that include the edges. The last test goes further and sends the address of
 * a real file through a web request.
 */
namespace Game.Tests;

public sealed class PathTests
{
    /// <summary>
    /// A slash is added only where none stands, and a part that begins with a slash replaces the
    /// address.
    /// </summary>
    [TestCase("content/x", "a.txt", "content/x/a.txt")]
    [TestCase("content/x/", "a.txt", "content/x/a.txt")]
    [TestCase("content/x", "/a.txt", "/a.txt")]
    public void Addresses_are_joined(string address, string part, string joined) =>
        Assert.That(YbStringHelper.CombineUri(address, part), Is.EqualTo(joined));

    /// <summary>
    /// Only a dot behind the last slash counts, and only the last such dot: "a.b.c" loses ".c",
    /// "dir.old/name" loses nothing.
    /// </summary>
    [TestCase("dir/name.ext", "dir/name")]
    [TestCase("dir.old/name", "dir.old/name")]
    [TestCase("name", "name")]
    [TestCase("a.b.c", "a.b")]
    [TestCase("", "")]
    public void Extensions_go(string path, string expected) =>
        Assert.That(YbStringHelper.RemoveExtensionFromPath(path), Is.EqualTo(expected));

    /// <summary>
    /// A closing slash makes no difference on either side. "a/bc" begins with the same letters but
    /// is no child, and a folder is not its own child.
    /// </summary>
    [TestCase("a/b/c", true)]
    [TestCase("a/b/c/", true)]
    [TestCase("a/b/c/d", false)]
    [TestCase("a/bc", false)]
    [TestCase("a/bc/d", false)]
    [TestCase("a/b", false)]
    public void Children_lie_just_below(string path, bool isChild)
    {
        Assert.That(YbStringHelper.IsDirectChild("a/b", path), Is.EqualTo(isChild));
        Assert.That(YbStringHelper.IsDirectChild("a/b/", path), Is.EqualTo(isChild));
    }

    /// <summary>
    /// The count begins at 1 and occurrences may overlap: "aa" stands in "aaa" at 0 and 1, so the
    /// second is at 1 from the start and at 0 from the end. Too few give -1.
    /// </summary>
    [TestCase("abcabcabc", "abc", 1, 0, 6)]
    [TestCase("abcabcabc", "abc", 3, 6, 0)]
    [TestCase("abcabcabc", "abc", 4, -1, -1)]
    [TestCase("aaa", "aa", 2, 1, 0)]
    [TestCase("abc", "x", 1, -1, -1)]
    public void Occurrences_are_counted_from_both_ends(string text, string part, int count, int fromStart, int fromEnd) =>
        Assert.That((YbStringHelper.FindIndexOf(text, part, count), YbStringHelper.FindLastIndexOf(text, part, count)),
            Is.EqualTo((fromStart, fromEnd)));

    [Test]
    public void Local_files_have_addresses_that_requests_take()
    {
        using var stage = new Stage();
        // Unescaped, "#" and "?" would end the path within an address, and "%41" would be read as
        // "A", so the file would not be found.
        string path = Path.Combine(Directory.CreateTempSubdirectory("a b#ü-").FullName, "c%41?.txt");
        File.WriteAllText(path, "found");
        var answer = new Answer<string>(ObservableEngineWebRequest.GetText(YbStringHelper.PathToAbsoluteUriString(path), false));
        stage.Step(3);
        Directory.Delete(Path.GetDirectoryName(path)!, true);
        Assert.That(answer.Values, Is.EqualTo(["found"]));
    }
}
