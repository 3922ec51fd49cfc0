using common;
using Main.CacheData;
using Main.Common;
using static common.BattleRegulation;
using static common.BattleRegulation.RegulationType;
using static Vandrix.RegulationCheck;

namespace Main;

// Which decks and heroes the rules of a room allow.
public static partial class MainUtility
{
    private const int DeckSize = 4;

    public static List<int> GetCardSortTypeList() => [10, 20, 30, 40, 50, 60, 70, 80, 90, 100, 110];

    /// <summary>The rules that the player's main deck and hero break.</summary>
    public static List<RegulationType> CheckRegulation(List<BattleRegulation> regulations)
    {
        structure.User user = ObservableUserData.User!;
        structure.DeckInfo deck = ObservableUserData.Deck.Get(user.mainDeckNo) ?? new();
        return InGame.Broken(regulations, user.mainHeroId, [deck.card1, deck.card2, deck.card3, deck.card4]);
    }

    /// <summary>Empty for an arena that the table does not know.</summary>
    public static BattleRegulationList RegulationsOfArena(int arenaId) => KyMasterDataArenaEnjoyMatch.Instance.GetById(arenaId) is { } arena
        ? new BattleRegulationList().FromCustomRuleList(KyMasterDataArenaCustomRule.Instance.GetRuleListById(arena.rule_list))
        : new();

    /// <summary>Whether the player may enter an arena. If not, a window tells why.</summary>
    public static bool CheckBattleRegulation(RankMatchMode mode, int arenaId)
    {
        if (mode != RankMatchMode.ENJOY) return true;
        BattleRegulationList rules = RegulationsOfArena(arenaId);
        List<RegulationType> broken = CheckRegulation(rules.regulations);
        if (broken.Count > 0) Windows.BattleRegulationConfirm.Show(rules, broken, isCompe: false);
        return broken.Count == 0;
    }

    public static bool HasAvailableHero(List<BattleRegulation> regulations) =>
        AllowsOneOf(
            regulations,
            ObservableUserData.Hero.List().Select(static owned => KyMasterDataHero.GetById(owned.heroId)).OfType<KyMasterDataHeroRecord>());

    /// <summary>Whether the player owns four cards that make a deck under the rules.</summary>
    public static bool HasAvailableCard(List<BattleRegulation> regulations)
    {
        List<BattleRegulation> rules = regulations.FindAll(static rule => rule.enabled);
        if (!rules.Exists(static rule => rule.type == CARD_TYPE || BarredKinds.ContainsKey(rule.type))) return true;
        int LimitOf(int rarity) => rules.Find(rule => LimitedRarities.GetValueOrDefault(rule.type) == rarity)?.valueInt ?? DeckSize;
        return CardsOf(ObservableUserData.Card.List().Select(static owned => owned.cardId))
            .Where(card => !rules.Exists(rule => InGame.Bars(rule, card)))
            .CountBy(static card => card.star_max)
            .Sum(owned => Math.Clamp(LimitOf(owned.Key), 0, owned.Value)) >= DeckSize;
    }

    /// <summary>Whether the rules leave any deck and any hero at all.</summary>
    public static bool CanStartBattleRule(List<BattleRegulation> regulations)
    {
        List<BattleRegulation> rules = regulations.FindAll(static rule => rule.enabled);
        if (rules.Exists(static rule => rule.type == CARD_TYPE && rule.options.Count >= GetCardSortTypeList().Count)) return false;
        if (BarredKinds.Keys.All(kind => rules.Exists(rule => rule.type == kind))) return false;
        return AllowsOneOf(rules, KyMasterDataHero.GetRecordListForDisplay());
    }

    private static List<KyMasterDataCardRecord> CardsOf(IEnumerable<int> ids) =>
        [.. ids.Select(KyMasterDataCard.Instance.GetRecordById).OfType<KyMasterDataCardRecord>()];

    private static bool AllowsOneOf(List<BattleRegulation> rules, IEnumerable<KyMasterDataHeroRecord> heroes) =>
        heroes.Any(hero => !rules.Exists(rule => rule.enabled && Bars(rule, hero)));
}
