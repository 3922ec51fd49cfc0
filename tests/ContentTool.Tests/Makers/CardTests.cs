/*
 * Tests the cards' pictures, which are composed of glyphs from one text and card entries from
 * another. One test builds twice and sees which cards are painted again; the other reads broken
 * texts directly and compares the places of the mistakes.
 */
namespace Vandrix.ContentTool.Tests.Makers;

public sealed class CardTests
{
    private const string Glyphs = "glyph star\n light M 0 -50 L 40 40 L -40 40 Z\nglyph spark\n light M 0 -9 L 9 9 L -9 9 Z\nglyph drop\n light M 0 -9 L 9 9 L -9 9 Z\nglyph leaf\n light M 0 -9 L 9 9 L -9 9 Z\n";

    [Test]
    public void Only_the_changed_card_is_painted_again()
    {
        using var content = new SmallContent();
        content.Write("cards/glyphs.txt", Glyphs);
        content.Write("cards/cards.txt", "card 1 a front fire N A|甲\n star 0 0 1 0\ncard 2 b trap tree UR B|乙\n star 0 0 1 0\n");
        ContentBuild first = content.Build(), second = content.Build();
        Assert.That(first.Run(), Is.Empty);
        // Both cards have the same star line, so the end of the second card's heading is matched
        // too and the first stays as it is.
        content.Write("cards/cards.txt", content.Read("cards/cards.txt").Replace("UR B|乙\n star 0 0", "UR B|乙\n star 5 0"));
        second.Run();
        // The first build makes other things as well and is filtered; the second must have made
        // nothing but card b.
        Assert.That((first.Made.Where(job => job.StartsWith("card", StringComparison.Ordinal)), second.Made),
            Is.EqualTo((new[] { "card a", "card b" }, new[] { "card b" })));
    }

    [Test]
    public void Mistakes_name_their_place()
    {
        var mistakes = new Mistakes();
        _ = new CardBook("g", Glyphs + "glyph x\n ligt M 0 0\n", "c", "card 1 a frnt fire N A|甲\n stat 0 0 1 0\n star 0 0\n", mistakes);
        Assert.That(mistakes.All.Select(mistake => mistake.ToString()), Is.EqualTo(new[]
        {
            "c:1: 10: no \"frnt\" (front?)", "c:2: 2: no glyph \"stat\" (star?)", "c:3: 2: a glyph has a place, a size and an angle: four numbers", "g:10: 2: no colour \"ligt\" (light?)",
        }));
    }
}
