/*
 * Drills heroes and cards in battle and counts what RosterCheck finds wrong. The arguments decide
 * which heroes make moves, which cards are played and who holds them; the same programme then runs
 * once per entry of "clients", each time with a match and a check of its own. Findings and claims
 * of these passes are added up and printed as one line of counts.
 */
using Boot;
using Game.Tests;
using Servers.Tests.Clients;

namespace Game.Bench;

/// <summary>Every hero makes its moves and every card is played; with "hero=" or "card=" only those.</summary>
internal static class RosterBench
{
    private const string UsualHero = "an00";

    /// <param name="isAboutTexts">each move is made once, and passive skills have their occasion, to hold all against the English texts</param>
    public static void Run(Arguments arguments, bool isAboutTexts = false)
    {
        // Set before the stage and the checks exist, so that what they read of the language is
        // already English.
        KyLanguageDefine.languageId = KyLanguageDefine.LanguageId.US;
        var stage = new BattleStage();
        stage.Start(new DirectBattle(null));
        // With neither list given, all heroes move and all cards are played. With "hero=" alone no
        // card is played, with "card=" alone no hero moves.
        bool isAll = arguments.List("hero") is null && arguments.List("card") is null;
        (int Id, string File)[] cards =
            [.. CardsOf(arguments.List("card") ?? (isAll ? ["all"] : [])).Select(static card => (card.id, card.file))];
        // Holders play the cards: the usual hero when everything is drilled or only cards are
        // named, otherwise the named heroes. With both lists given, the named heroes play the
        // named cards and make no moves of their own.
        string[] named = HeroesOf(arguments.List("hero") ?? [isAll ? "all" : UsualHero]);
        string[] heroes = arguments.List("card") is null ? named : [], holders = isAll ? [UsualHero] : named;

        var findings = new List<(string Kind, string Text)>();
        string[] moves = isAboutTexts ? ["action", "special", "passive"] : RosterCheck.Moves;
        int claims = 0;
        foreach (string clients in arguments.List("clients") ?? (isAboutTexts ? ["1"] : ["1", "2"]))
        {
            // Any entry other than "1" gets the pair of clients. The match is disposed at the end
            // of its pass, before the next one is made.
            Console.WriteLine(clients == "1" ? "On one client" : "Before a second client");
            using IDrillMatch match = clients == "1" ? new SoloDrill(stage) : new PairDrill();
            var check = new RosterCheck(match, Console.WriteLine)
            {
                Troubles = [.. (arguments.List("troubles") ?? (isAboutTexts ? [] : ["stun", "death", "break"])).Except(["none"])],
                Options = arguments.Options,
            };
            foreach (string hero in heroes) check.Hero(hero, arguments.List("move") ?? moves);
            foreach (string holder in holders)
                foreach ((int, string)[] deck in cards.Chunk(KyGameDefine.CARD_DECK_SLOT_NUM)) check.Cards(holder, deck);
            // Cards with owners are played again by these, but not when heroes were named, since
            // then only those may act.
            if (arguments.List("hero") is null && !isAboutTexts)
                foreach ((string owner, (int, string)[] deck) in OwnCards(cards)) check.Cards(owner, deck);
            findings.AddRange(check.Findings);
            claims += check.Claims;
        }

        // A kind without findings is still printed, as 0, so the line has the same columns in each
        // run.
        string[] kinds = [RosterCheck.Error, RosterCheck.WithoutEffect, RosterCheck.LeftBehind, RosterCheck.OutOfSync, RosterCheck.Untrue];
        IEnumerable<string> counts = kinds.Select(kind => $"{kind}={findings.Count(finding => finding.Kind == kind)}");
        Console.WriteLine($"heroes={heroes.Length} cards={cards.Length} claims={claims} {string.Join(' ', counts)}");
    }

    /// <summary>For each hero the cards that it plays in a way of its own.</summary>
    private static IEnumerable<(string Owner, (int, string)[] Deck)> OwnCards((int Id, string File)[] cards) =>
        from card in cards
        from owner in DrillPlan.Of(card.File, "card").Owners
        group card by owner into own
        from deck in own.Chunk(KyGameDefine.CARD_DECK_SLOT_NUM)
        select (own.Key, deck);

    /// <param name="names">ids, or file names with or without "cd_"; or "all"</param>
    public static KyMasterDataCardRecord[] CardsOf(string[] names)
    {
        // "all" counts only as the sole name. Otherwise one unknown name ends the run with an
        // exception before any drill begins.
        List<KyMasterDataCardRecord> all = KyMasterDataCard.Instance.GetAllRecords();
        return names is ["all"] ? [.. all] : Array.ConvertAll(names, name =>
            all.Find(card => name == $"{card.id}" || name == card.file || "cd_" + name == card.file)
                ?? throw new ArgumentException($"There is no card {name}."));
    }

    /// <summary>
    /// Names are passed on as they stand; unlike those of cards, they are not looked up here.
    /// </summary>
    public static string[] HeroesOf(string[] names) =>
        names is ["all"] ? [.. KyMasterDataHero.GetRecordList().Select(static hero => hero.file)] : names;
}
