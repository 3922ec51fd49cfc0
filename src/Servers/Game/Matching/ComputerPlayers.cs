using common;
using Servers.Content;
using structure;
using Vandrix;
using BattleRank = structure.BattleRank;
using CardInfo = structure.CardInfo;

namespace Servers.Game.Matching;

/// <summary>
/// Those who take the places that no human has come for. They keep to the rules like anybody. The host's client plays them.
/// </summary>
internal sealed class ComputerPlayers(Tables tables, BattleRegulationList rules)
{
    private const int FirstId = 10, RanksOfLevel = 2, HighestLevel = 4;

    /// <summary>By how much their cards grow with each rank, about as those of players who rise to it (the benchmark "month").</summary>
    private const int CardLevelsOfRank = 2;

    /// <summary>How far the cards of those who play at this rank have grown.</summary>
    public static int CardLevelAt(BattleRank rank) => 1 + CardLevelsOfRank * (int)rank;

    /// <summary>Fills both teams, as far as the rules leave heroes and cards for it.</summary>
    public void Fill(List<Player> blue, List<Player> red, Random chance)
    {
        List<Player> humans = [.. blue, .. red];
        var rank = (BattleRank)(int)humans.Average(static human => (int)human.user!.battleRank);
        int cardLevel = CardLevelAt(rank);
        List<KyMasterDataSingleBotRecord> rows = RowsFor(rank, chance);
        List<Player> all = [.. humans];
        for (int seat = 0; seat < 2 * rules.TeamSize(); seat++)
        {
            List<Player> team = seat % 2 == 0 ? blue : red;
            if (team.Count > seat / 2 || Choose(rows, team, all, cardLevel) is not { } bot) continue;
            bot.user!.userId = FirstId + all.Count - humans.Count;
            bot.user.battleRank = rank;
            team.Add(bot);
            all.Add(bot);
        }
    }

    /// <summary>Some who lend their decks to a player for a challenge, each with another hero.</summary>
    public IEnumerable<Player> Lenders(int count, BattleRank rank, int cardLevel, Random chance)
    {
        List<KyMasterDataSingleBotRecord> rows = RowsFor(rank, chance);
        List<Player> lenders = [];
        while (lenders.Count < count && Choose(rows, [], lenders, cardLevel) is { } lender)
        {
            lender.user!.userId = FirstId + lenders.Count;
            lenders.Add(lender);
        }
        return lenders;
    }

    /// <summary>First those who play as well as players of this rank.</summary>
    private List<KyMasterDataSingleBotRecord> RowsFor(BattleRank rank, Random chance)
    {
        int level = Math.Min(1 + (int)rank / RanksOfLevel, HighestLevel);
        return [.. tables.Bots.recordList.OrderBy(bot => (Math.Abs(bot.ai_lv - level), chance.Next()))];
    }

    /// <summary>Under a name that nobody there has, and if possible with such a hero.</summary>
    private Player? Choose(List<KyMasterDataSingleBotRecord> rows, List<Player> team, List<Player> all, int cardLevel) => rows
        .Where(row => !all.Exists(other => other.user!.name == row.name))
        .OrderBy(row => all.Exists(other => other.heroInfo!.heroId == row.hero_id))
        .Select(row => PlayerOf(row, team, cardLevel))
        .FirstOrDefault(static bot => bot is not null);

    /// <summary>A card that the rules forbid gives way to the first one that they allow.</summary>
    private Player? PlayerOf(KyMasterDataSingleBotRecord row, List<Player> team, int cardLevel)
    {
        var bot = new Player
        {
            user = new User { name = row.name, level = 1, mainHeroId = row.hero_id },
            isBot = true,
            cpuLevel = row.ai_lv,
            heroInfo = new HeroInfo { heroId = row.hero_id, costumeNo = row.variation_no },
        };
        if (!IsAllowed(bot, team)) return null;
        List<CardInfo> deck = [];
        foreach (int id in row.Cards().Select(static card => card.Id).Union(tables.Cards.recordList.Select(static card => card.id)))
        {
            deck.Add(Card(id, cardLevel));
            bot.battleDeckInfo = new structure.BattleDeckInfo
            {
                card1 = deck[0],
                card2 = deck.ElementAtOrDefault(1),
                card3 = deck.ElementAtOrDefault(2),
                card4 = deck.ElementAtOrDefault(3),
            };
            if (!IsAllowed(bot, team)) deck.RemoveAt(deck.Count - 1);
            else if (deck.Count == Decks.Size) return bot;
        }
        return null;
    }

    private bool IsAllowed(Player bot, List<Player> team) =>
        tables.Regulations.Broken(rules, bot).Count == 0 && tables.Regulations.Clashes(rules, bot, [.. team, bot]).Count == 0;

    private CardInfo Card(int id, int level) => new()
    {
        cardId = id,
        count = 1,
        exp = tables.CardLevels.recordList.Find(row => row.level == level)?.Exp(tables.Cards.GetRecordById(id)!.star_max) ?? 0,
    };
}
