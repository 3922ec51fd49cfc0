/*
 * Tests the word list that keeps players' texts to one name for each thing. Its last column holds
 * the refused names, separated by commas, and a build reports each one with file, line and column.
 * The first test plants wrong names in several kinds of files; the second holds the texts that
 * live in code against the game's real list.
 */
using Engine;

namespace Vandrix.ContentTool.Tests;

/// <summary>One thing has one name, wherever players read of it.</summary>
public sealed class GameWordsTests
{
    private const string Page = """
        | What it is | English | 繁體中文 | Not |
        |---|---|---|---|
        | a fight | ranked match | 對戰 | rank match, 戰鬥 |
        """;

    [Test]
    public void A_build_refuses_the_wrong_names_in_every_kind_of_text()
    {
        using var content = new SmallContent();
        content.Write(GameWords.Page, Page);
        // Case does not matter, but whole words do: "Rank match" is refused and "frank match"
        // passes. Chinese has no gaps between words, so 戰鬥 is found inside 排名戰鬥.
        content.Write("texts/Main.csv", "id,en,zh-Hant\nTX_RANK_MATCH,\"A Rank match, or a frank match\",排名戰鬥\n");
        content.Write("kits/xx00/rows.txt", "# rank match\nHero xx00 id=1 like=yy00\n  info Loves a rank match. | 喜歡對戰。\n");
        content.Write("web/index.html", "<p>No rank match today</p>\n");
        content.Write("ui/A.tree", "Caption | TextLabel \"RANK MATCH\"\n");
        // The sketchy files may bring other mistakes, so those that name the word list are picked
        // out.
        Assert.That(content.Build().Run().Select(static mistake => mistake.ToString()).Where(static text => text.Contains("words.md")), Is.EquivalentTo([
            "texts/Main.csv:2: 18: the game says \"ranked match\", not \"Rank match\" (docs/words.md)",
            "texts/Main.csv:2: 50: the game says \"對戰\", not \"戰鬥\" (docs/words.md)",
            "kits/xx00/rows.txt:3: 16: the game says \"ranked match\", not \"rank match\" (docs/words.md)",
            "web/index.html:1: 7: the game says \"ranked match\", not \"rank match\" (docs/words.md)",
            "ui/A.tree:1: 22: the game says \"ranked match\", not \"RANK MATCH\" (docs/words.md)"]));
    }

    [Test]
    public void Texts_that_need_no_table_use_the_same_names()
    {
        var words = new GameWords(GameContent.Source.Text(GameWords.Page));
        // Proves that the real list refuses something; with an empty one the last check would pass
        // without meaning.
        Assert.That(words.RefusedIn("A rank match"), Is.Not.Empty);
        string[] texts =
        [
            .. from id in Enum.GetValues<SystemTextMaster.SystemTextId>()
               from language in (SystemLanguage[])[SystemLanguage.English, SystemLanguage.ChineseTraditional]
               select SystemTextMaster.GetText(language, id, language),
        ];
        Assert.That(texts.SelectMany(words.RefusedIn), Is.Empty);
    }
}
