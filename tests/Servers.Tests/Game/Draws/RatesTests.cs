/*
 * Draws 100,000 times from the odds and compares the frequencies with the rates page that the
 * server shows to players. AssertKept fetches a page, reads its English table and hands each name
 * to AssertNear, which allows for the spread of chance. The odds and the pages are built from the
 * same content and the same clock. The random numbers have fixed seeds, so a run can be repeated.
 */
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Servers.Content;
using Servers.Game.Draws;
using Servers.Http;
using Vandrix;

namespace Servers.Tests;

/// <summary>The draws keep what their pages of rates promise.</summary>
public sealed partial class RatesTests
{
    private const int Draws = 100_000;

    private readonly ContentServer _content = new(null);
    private readonly SteppedTime _clock = new();

    private int Now => (int)_clock.Now.ToUnixTimeSeconds();

    [Test]
    public void Each_card_comes_as_often_as_the_page_says_and_each_rarity_as_the_table_says()
    {
        var tables = new Tables(_content);
        foreach (KyMasterDataCardGachaTableRecord pattern in tables.CardPatterns.recordList)
        {
            float[] shares = [pattern.ratio_rare1, pattern.ratio_rare2, pattern.ratio_rare3, pattern.ratio_rare4];
            // A pattern without shares has nothing to compare, and its sum of zero would be a
            // divisor below.
            if (shares.Sum() == 0) continue;
            CardOdds odds = CardOdds.Of(tables, pattern, int.MaxValue, Now);
            var chance = new Random(pattern.gacha_id);
            // Kept as an array because it is read several times, once for the names and once for
            // each rarity; a lazy sequence would draw anew each time.
            KyMasterDataCardRecord[] drawn = [.. Enumerable.Range(0, Draws).Select(_ => odds.Draw(chance))];
            var names = tables.Texts(TEXT_GROUP_INDEX.CARD, KyLanguageDefine.LanguageId.US);
            AssertKept($"{pattern.gacha_id}_{pattern.pattern}", drawn.Select(card => names.Find(card.text_name)));
            // The shares need not add up to 1, so each is divided by their sum. Rarities count
            // from 1, the array from 0.
            for (int rarity = 1; rarity <= shares.Length; rarity++)
                AssertNear(drawn.Count(card => card.star_max == rarity), shares[rarity - 1] / shares.Sum(), $"rarity {rarity}");
        }
    }

    [Test]
    public void Each_hero_comes_as_often_as_the_page_says_and_a_new_one_is_never_an_owned_one()
    {
        var tables = new Tables(_content);
        var names = tables.Texts(TEXT_GROUP_INDEX.HERO, KyLanguageDefine.LanguageId.US);
        HeroOdds odds = HeroOdds.Of(tables, tables.HeroPatterns.GetRecordByKey(20, 1)!, [], Now);
        var chance = new Random(1);
        AssertKept("hero_20_1",
            Enumerable.Range(0, Draws).Select(_ => names.Find(tables.Heroes.Find(odds.Draw(chance).HeroId)!.text_name)));

        // A hero can stand in several prizes, hence Distinct. The player then owns all but the
        // first, and exactly one prize may remain.
        int[] heroes = [.. odds.Prizes.Select(static prize => prize.HeroId).Distinct()];
        HeroOdds lacking = HeroOdds.Of(tables, tables.HeroPatterns.GetRecordByKey(40, 1)!, heroes[1..], Now);
        Assert.That(lacking.Prizes, Is.EqualTo(new[] { new HeroOdds.Prize(heroes[0], 0, 1) }));
    }

    /// <summary>
    /// Reads rows of three cells: the name, a cell that is passed over, and the percentage. A row
    /// of any other shape is not matched.
    /// </summary>
    [GeneratedRegex("<tr><td>([^<]*)</td><td>[^<]*</td><td>([0-9.]+)%</td></tr>")]
    private static partial Regex Row();

    /// <summary>Within four and a half standard deviations.</summary>
    private static void AssertNear(int count, double chance, string what) =>
        Assert.That(count, Is.EqualTo(Draws * chance).Within(4.5 * Math.Sqrt(Draws * chance * (1 - chance)) + 0.5), what);

    private void AssertKept(string page, IEnumerable<string> drawn)
    {
        HttpAnswer answer = new RatesServer(_content, _clock).Answer(new HttpCall("GET", $"/web/gacha/{page}.html", []));
        // The English table lies in the first article, and the drawn names were looked up in
        // English too.
        string english = Encoding.UTF8.GetString(answer.Body).Split("</article>")[0];
        // Names can recur on a page, so their rates are added: rows of 0.5% and 0.25% make 0.0075.
        // The names are decoded because the drawn ones come from the tables as plain text.
        Dictionary<string, double> promised = Row().Matches(english)
            .GroupBy(static row => System.Net.WebUtility.HtmlDecode(row.Groups[1].Value), static row => row.Groups[2].Value)
            .ToDictionary(static rows => rows.Key,
                static rows => rows.Sum(static n => double.Parse(n, CultureInfo.InvariantCulture)) / 100);
        // Counts in a single pass, since the hero test hands over a lazy sequence that would draw
        // again on a second one.
        Dictionary<string, int> counts = drawn.CountBy(static name => name).ToDictionary();
        // Every promised name must have been drawn and no other. This also makes the lookup by
        // name in the loop below succeed.
        Assert.That(counts.Keys, Is.EquivalentTo(promised.Keys), page);
        // The page shows rounded numbers, so their sum may miss 1 by a little.
        Assert.That(promised.Values.Sum(), Is.EqualTo(1).Within(0.001), page);
        foreach ((string name, double chance) in promised) AssertNear(counts[name], chance, $"{name} on {page}");
    }
}
