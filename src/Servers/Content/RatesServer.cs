using System.Globalization;
using System.Net;
using System.Text;
using System.Text.RegularExpressions;
using Servers.Game.Draws;
using Servers.Http;
using Vandrix;
using static Vandrix.KyLanguageDefine;

namespace Servers.Content;

/// <summary>Hands out a page for each pattern of each gacha, made of the very odds that the game server draws by.</summary>
public sealed partial class RatesServer(ContentServer content, TimeProvider time) : IHttpService
{
    private static readonly (LanguageId Id, string Tag)[] s_languages = [(LanguageId.US, "en"), (LanguageId.CN_T, "zh-Hant")];
    private static readonly string[] s_rarities = ["N", "R", "SR", "UR"];

    private readonly Lock _lock = new();
    private readonly Tables _tables = new(content);

    private int Now => (int)time.GetUtcNow().ToUnixTimeSeconds();

    public HttpAnswer Answer(HttpCall call)
    {
        if (call.Method != "GET" || Address().Match(call.Path) is not { Success: true, Groups: var parts }) return HttpAnswer.NotFound;
        (int gachaId, int pattern) = (int.Parse(parts["gacha"].Value), int.Parse(parts["pattern"].Value));
        lock (_lock)
        {
            Action<Page>? write = parts["hero"].Success
                ? _tables.HeroPatterns.GetRecordByKey(gachaId, pattern) is { } heroes ? page => WriteHeroes(page, heroes) : null
                : _tables.CardPatterns.GetRecordByKey(gachaId, pattern) is { } cards ? page => WriteCards(page, cards) : null;
            return write is null ? HttpAnswer.NotFound : new HttpAnswer(200, Encoding.UTF8.GetBytes(InAllLanguages(write)));
        }
    }

    [GeneratedRegex(@"^/(web|tw_web)/gacha/(?<hero>hero_)?(?<gacha>[0-9]{1,9})_(?<pattern>[0-9]{1,9})\.html$")]
    private static partial Regex Address();

    private static string Percent(double chance) => (chance * 100).ToString("0.###", CultureInfo.InvariantCulture) + "%";

    private string InAllLanguages(Action<Page> write)
    {
        var html = new StringBuilder("<!DOCTYPE html><meta charset=\"utf-8\">");
        foreach ((LanguageId language, string tag) in s_languages)
        {
            html.Append($"<article lang=\"{tag}\">");
            write(new Page(html, _tables, language));
            html.Append("</article>");
        }
        return html.ToString();
    }

    private void WriteCards(Page page, KyMasterDataCardGachaTableRecord pattern)
    {
        KyMasterDataCardGachaRecord gacha = _tables.CardGachas.GetRecordById(pattern.gacha_id)!;
        page.Add("h1", page.Text(TEXT_GROUP_INDEX.GACHATEXT, gacha.name_id));
        if (gacha.type == (int)MASTER_GACHA_ID.GACHA_TYPE_SELECTION)
        {
            page.Add("p", page.Word("CARD_EXCHANGE"));
            return;
        }
        CardOdds odds = CardOdds.Of(_tables, pattern, rank: int.MaxValue, Now);
        WriteTiers(page, odds);
        if (_tables.CardPrices.FirstOf(gacha.id) is { } price
            && Math.Max(price.button1_count, price.button2_count) >= CardOdds.AssuringCount)
        {
            page.Add("p", page.Word("ASSURED"));
            WriteTiers(page, odds.Assured);
        }
        page.Add("p", page.Word("CARD_RULE"));
        foreach (CardOdds.Tier tier in odds.Tiers)
        {
            page.Add("h2", s_rarities[tier.Rarity - 1]);
            page.AddTable(["CARD", "RANK", "CHANCE"], tier.Cards.Select(card => (string[])
            [
                page.Text(TEXT_GROUP_INDEX.CARD, card.text_name),
                $"{(structure.BattleRank)card.get_rank}".Replace("BATTLE_RANK_", "", StringComparison.Ordinal),
                Percent(tier.Chance / tier.Cards.Length),
            ]));
        }
    }

    private static void WriteTiers(Page page, CardOdds odds) =>
        page.AddTable(["RARITY", "CHANCE"],
            odds.Tiers.Select(static tier => (string[])[s_rarities[tier.Rarity - 1], Percent(tier.Chance)]));

    private void WriteHeroes(Page page, KyMasterDataHeroGachaTableRecord pattern)
    {
        KyMasterDataHeroGachaRecord gacha = _tables.HeroGachas.GetRecordById(pattern.gacha_id)!;
        page.Add("h1", page.Text(TEXT_GROUP_INDEX.GACHATEXT, gacha.name_id));
        if (gacha.IsSelection())
        {
            page.Add("p", page.Word("HERO_EXCHANGE"));
            return;
        }
        // The chances of a new hero depend on who draws.
        bool isPersonal = (HeroSheet)pattern.sheet_id == HeroSheet.NewHero;
        page.Add("p", page.Word(isPersonal ? "NEW_HERO_RULE" : "HERO_RULE"));
        page.AddTable(["HERO", "COSTUME", "CHANCE"], HeroOdds.Of(_tables, pattern, owned: [], Now).Prizes.Select(prize =>
        {
            KyMasterDataHeroRecord hero = _tables.Heroes.Find(prize.HeroId)!;
            return (string[])
            [
                page.Text(TEXT_GROUP_INDEX.HERO, hero.text_name),
                page.Text(TEXT_GROUP_INDEX.HERO, $"{hero.text_variation}{prize.Costume:00}".GetHashCodeCompatible()),
                isPersonal ? page.Word("EQUAL") : Percent(prize.Chance),
            ];
        }));
    }

    /// <summary>The part of a page that is in one language.</summary>
    private sealed class Page(StringBuilder html, Tables tables, LanguageId language)
    {
        public string Text(TEXT_GROUP_INDEX group, int id) => tables.Texts(group, language).Find(id);
        public string Word(string name) => Text(TEXT_GROUP_INDEX.GACHATEXT, $"TX_RATES_{name}".GetHashCodeCompatible());
        public void Add(string tag, string text) => html.Append($"<{tag}>{WebUtility.HtmlEncode(text)}</{tag}>");

        public void AddTable(string[] heads, IEnumerable<string[]> rows)
        {
            html.Append("<table>");
            AddRow("th", heads.Select(Word));
            foreach (string[] row in rows) AddRow("td", row);
            html.Append("</table>");
        }

        private void AddRow(string tag, IEnumerable<string> cells)
        {
            html.Append("<tr>");
            foreach (string cell in cells) Add(tag, cell);
            html.Append("</tr>");
        }
    }
}
