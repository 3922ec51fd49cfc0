/*
 * Fills a row with a computer opponent looked up by id, and turns its card list into CardInfo
 * objects, which the rows of possible team-mates use too.
 */
using Main.Common;
using structure;

namespace Main.Battle.Single;

/// <summary>An opponent with its hero and its cards. The item is its id.</summary>
public sealed class BotTeam : FixedListPanelComponent<int>
{
    public Image m_hero = null!;
    public TextLabel m_name = null!;
    public Common.DeckCardList m_cards = null!;

    public override void SetData(int item)
    {
        Item = item;
        // An unknown id leaves picture, name and cards as they were.
        if (KyMasterDataSingleBot.Instance.GetRecordById(item) is not { } bot) return;
        disposables.Add(m_hero.ShowLoaded(KyMasterDataHero.Instance.GetDeckIconFileById(bot.hero_id, bot.variation_no)));
        m_name.Text = bot.name();
        m_cards.SetData(CardsOf(bot));
    }

    /// <summary>
    /// The bot's cards come with a level, so experience and limit break are derived from it.
    /// </summary>
    internal static List<CardInfo?> CardsOf(KyMasterDataSingleBotRecord bot) => [.. bot.Cards().Select(static card => new CardInfo
    {
        cardId = card.Id,
        count = 1,
        exp = KyMasterDataCardExp.Instance.GetExpByLevel(card.Id, card.Level),
        limitBreak = KyMasterDataCardExp.Instance.GetLimitBreakLevel(card.Id, card.Level),
    })];
}
