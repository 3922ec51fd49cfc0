using Servers.Content;
using structure;
using Vandrix;

namespace Servers.Game.Matching;

/// <summary>Those who take the places that no human has come for. The host's client plays them.</summary>
internal sealed class ComputerPlayers(Tables tables)
{
    private const int FirstId = 10;

    private readonly List<KyMasterDataSingleBotRecord> _rows = tables.Bots.recordList;
    private readonly KyMasterDataCardList _cards = tables.Cards;
    private readonly KyMasterDataCardExpList _levels = tables.CardLevels;

    /// <summary>The gentlest of the table, each once, in any order; fewer when the table has no more.</summary>
    public IEnumerable<Player> Draw(int count, Random chance) =>
        _rows.OrderBy(bot => (bot.ai_lv, chance.Next())).Take(count).Select(PlayerOf);

    private Player PlayerOf(KyMasterDataSingleBotRecord bot, int number) => new()
    {
        user = new User { userId = FirstId + number, name = bot.name, level = 1, mainHeroId = bot.hero_id },
        isBot = true,
        cpuLevel = bot.ai_lv,
        heroInfo = new HeroInfo { heroId = bot.hero_id, costumeNo = bot.variation_no },
        battleDeckInfo = Decks.ForBattle(
        [
            Card(bot.card1_id, bot.card1_lv),
            Card(bot.card2_id, bot.card2_lv),
            Card(bot.card3_id, bot.card3_lv),
            Card(bot.card4_id, bot.card4_lv),
        ]),
    };

    private CardInfo Card(int id, int level) =>
        new()
        {
            cardId = id,
            count = 1,
            exp = _levels.recordList.Find(row => row.level == level)?.Exp(_cards.GetRecordById(id)!.star_max) ?? 0,
        };
}
