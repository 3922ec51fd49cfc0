using common;
using Main.CacheData;
using Main.Common;
using static common.BattleRegulation;
using static common.BattleRegulation.RegulationType;

namespace Main;

// Which decks and heroes the rules of a room allow.
public static partial class MainUtility
{
    private const int DeckSize = 4;

    private static readonly Dictionary<RegulationType, int> s_limitedRarities = new()
    {
        [CARD_UR_NUM] = KyMasterDataCard.RARITY_UR,
        [CARD_SR_NUM] = KyMasterDataCard.RARITY_SR,
        [CARD_R_NUM] = KyMasterDataCard.RARITY_R,
    };

    private static readonly Dictionary<RegulationType, MASTER_CARD_ID> s_barredKinds = new()
    {
        [CARD_NORMAL_LIMITED] = MASTER_CARD_ID.EVENT_NONE,
        [CARD_COLLABORATION_LIMITED] = MASTER_CARD_ID.EVENT_COLLABO,
        [CARD_SEASON_LIMITED] = MASTER_CARD_ID.EVENT_SEASON,
        [CARD_EVENT_LIMITED] = MASTER_CARD_ID.EVENT_ONLY,
    };

    private static readonly Dictionary<RegulationType, MASTER_HERO_ID> s_barredRoles = new()
    {
        [HERO_ATTCKER_LIMITED] = MASTER_HERO_ID.HERO_ATTACKER,
        [HERO_TANK_LIMITED] = MASTER_HERO_ID.HERO_DEFENDER,
        [HERO_SPRINTER_LIMITED] = MASTER_HERO_ID.HERO_SPRINTER,
        [HERO_GUNNER_LIMITED] = MASTER_HERO_ID.HERO_GUNNER,
    };

    public static List<int> GetCardSortTypeList() => [10, 20, 30, 40, 50, 60, 70, 80, 90, 100, 110];

    /// <summary>The rules that the player's main deck and hero break.</summary>
    public static List<RegulationType> CheckRegulation(List<BattleRegulation> regulations)
    {
        structure.User user = ObservableUserData.User!;
        structure.DeckInfo deck = ObservableUserData.Deck.Get(user.mainDeckNo) ?? new();
        List<KyMasterDataCardRecord> cards = CardsOf([deck.card1, deck.card2, deck.card3, deck.card4]);
        KyMasterDataHeroRecord? hero = KyMasterDataHero.GetById(user.mainHeroId);

        bool IsBroken(BattleRegulation rule)
        {
            if (s_limitedRarities.TryGetValue(rule.type, out int rarity))
                return cards.Count(card => card.star_max == rarity) > rule.valueInt;
            if (!rule.valueBool) return false;
            if (rule.type == CARD_COMPETITION_LIMITED) return cards.Exists(static card => card.ban == (int)MASTER_CARD_ID.BAN_COMPETITION);
            return cards.Exists(card => Bars(rule, card)) || (hero is not null && Bars(rule, hero));
        }

        return [.. regulations.Where(rule => rule.enabled && IsBroken(rule)).Select(static rule => rule.type)];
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
        if (!rules.Exists(static rule => rule.type == CARD_TYPE || s_barredKinds.ContainsKey(rule.type))) return true;
        int LimitOf(int rarity) => rules.Find(rule => s_limitedRarities.GetValueOrDefault(rule.type) == rarity)?.valueInt ?? DeckSize;
        return CardsOf(ObservableUserData.Card.List().Select(static owned => owned.cardId))
            .Where(card => !rules.Exists(rule => Bars(rule, card)))
            .CountBy(static card => card.star_max)
            .Sum(owned => Math.Clamp(LimitOf(owned.Key), 0, owned.Value)) >= DeckSize;
    }

    /// <summary>Whether the rules leave any deck and any hero at all.</summary>
    public static bool CanStartBattleRule(List<BattleRegulation> regulations)
    {
        List<BattleRegulation> rules = regulations.FindAll(static rule => rule.enabled);
        if (rules.Exists(static rule => rule.type == CARD_TYPE && rule.options.Count >= GetCardSortTypeList().Count)) return false;
        if (s_barredKinds.Keys.All(kind => rules.Exists(rule => rule.type == kind))) return false;
        return AllowsOneOf(rules, KyMasterDataHero.GetRecordListForDisplay());
    }

    private static List<KyMasterDataCardRecord> CardsOf(IEnumerable<int> ids) =>
        [.. ids.Select(KyMasterDataCard.Instance.GetRecordById).OfType<KyMasterDataCardRecord>()];

    private static bool AllowsOneOf(List<BattleRegulation> rules, IEnumerable<KyMasterDataHeroRecord> heroes) =>
        heroes.Any(hero => !rules.Exists(rule => rule.enabled && Bars(rule, hero)));

    private static bool Bars(BattleRegulation rule, KyMasterDataHeroRecord hero) => rule.type == HERO_LIMITED
        ? rule.options.Contains(hero.id)
        : s_barredRoles.TryGetValue(rule.type, out MASTER_HERO_ID role) && hero.hero_type == (int)role;

    private static bool Bars(BattleRegulation rule, KyMasterDataCardRecord card) => rule.type == CARD_TYPE
        ? KyMasterDataCardSkill.Instance.GetRecordById(card.skill_id) is { } skill && rule.options.Contains(skill.skill_sort_type)
        : s_barredKinds.TryGetValue(rule.type, out MASTER_CARD_ID kind) && card.is_event == (int)kind;
}
