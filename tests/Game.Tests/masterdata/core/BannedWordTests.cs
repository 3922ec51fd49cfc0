/*
 * Checks how CheckWord cleans a text in place and tells whether it passes.
 */
namespace Game.Tests;

public sealed class BannedWordTests
{
    private TableStage _stage = null!;
    private KyMasterDataNgword _words = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new TableStage();
        // The empty word must match nothing, or no text would pass. Words apply in table order:
        // bcx becomes *x, which the last word then masks as a whole. Case counts, so BC stays.
        _words = TableStage.Ready<KyMasterDataNgword, KyMasterDataNgwordList,
            KyMasterDataNgwordRecord>(new() { word = "" }, new() { word = "bc" }, new() { word = "*x" });
    }

    [TearDown]
    public void End() => _stage.Dispose();

    [TestCase("a b d", "a b d", true)]
    [TestCase("a b c", "a*", false, Description = "spaces hide no word")]
    [TestCase("bc BC bc", "*BC*", false)]
    [TestCase("bcx", "*", false, Description = "later words see what is masked already")]
    [TestCase(" \t\u3000", "", false)]
    [TestCase("", "", false)]
    [TestCase("a\u200Bd", "ad", true, Description = "invisible characters go")]
    public void Banned_words_are_masked(string text, string shown, bool passes) =>
        Assert.That((_words.CheckWord(ref text, true), text), Is.EqualTo((passes, shown)));
}
