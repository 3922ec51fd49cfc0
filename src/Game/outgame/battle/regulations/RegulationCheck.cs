using common;
using static common.BattleRegulation;
using static common.BattleRegulation.RegulationType;

namespace Vandrix;

/// <summary>What regulations forbid to a player and to a team. The game and the server both go by it, each with its own tables.</summary>
public sealed class RegulationCheck(
    Func<int, KyMasterDataHeroRecord?> heroOf, Func<int, KyMasterDataCardRecord?> cardOf, Func<int, KyMasterDataCardSkillRecord?> skillOf)
{
    private static readonly RegulationType[] s_teamRules = [TEAM_SAME_ROLE_LIMITED, TEAM_SAME_CARD_LIMITED, TEAM_SAME_HERO_LIMITED];

    public static IReadOnlyDictionary<RegulationType, int> LimitedRarities { get; } = new Dictionary<RegulationType, int>
    {
        [CARD_UR_NUM] = KyMasterDataCard.RARITY_UR,
        [CARD_SR_NUM] = KyMasterDataCard.RARITY_SR,
        [CARD_R_NUM] = KyMasterDataCard.RARITY_R,
    };

    public static IReadOnlyDictionary<RegulationType, MASTER_CARD_ID> BarredKinds { get; } = new Dictionary<RegulationType, MASTER_CARD_ID>
    {
        [CARD_NORMAL_LIMITED] = MASTER_CARD_ID.EVENT_NONE,
        [CARD_COLLABORATION_LIMITED] = MASTER_CARD_ID.EVENT_COLLABO,
        [CARD_SEASON_LIMITED] = MASTER_CARD_ID.EVENT_SEASON,
        [CARD_EVENT_LIMITED] = MASTER_CARD_ID.EVENT_ONLY,
    };

    /// <summary>By the tables of the running game.</summary>
    public static RegulationCheck InGame { get; } = new(
        KyMasterDataHero.GetById,
        static id => KyMasterDataCard.Instance.GetRecordById(id),
        static id => KyMasterDataCardSkill.Instance.GetRecordById(id));

    public static bool Bars(BattleRegulation rule, KyMasterDataHeroRecord hero) => rule.type switch
    {
        HERO_LIMITED => rule.options.Contains(hero.id),
        HERO_ATTCKER_LIMITED => hero.hero_type == (int)MASTER_HERO_ID.HERO_ATTACKER,
        HERO_TANK_LIMITED => hero.hero_type == (int)MASTER_HERO_ID.HERO_DEFENDER,
        HERO_SPRINTER_LIMITED => hero.hero_type == (int)MASTER_HERO_ID.HERO_SPRINTER,
        HERO_GUNNER_LIMITED => hero.hero_type == (int)MASTER_HERO_ID.HERO_GUNNER,
        _ => false,
    };

    public bool Bars(BattleRegulation rule, KyMasterDataCardRecord card) => rule.type == CARD_TYPE
        ? skillOf(card.skill_id) is { } skill && rule.options.Contains(skill.skill_sort_type)
        : BarredKinds.TryGetValue(rule.type, out MASTER_CARD_ID kind) && card.is_event == (int)kind;

    /// <summary>The rules that a hero with these cards breaks.</summary>
    public List<RegulationType> Broken(List<BattleRegulation> rules, int heroId, IEnumerable<int> cardIds)
    {
        List<KyMasterDataCardRecord> cards = [.. cardIds.Select(cardOf).OfType<KyMasterDataCardRecord>()];
        KyMasterDataHeroRecord? hero = heroOf(heroId);
        return [.. rules.Where(rule => rule.enabled && IsBroken(rule)).Select(static rule => rule.type)];

        bool IsBroken(BattleRegulation rule)
        {
            if (LimitedRarities.TryGetValue(rule.type, out int rarity)) return cards.Count(card => card.star_max == rarity) > rule.valueInt;
            if (!rule.valueBool) return false;
            if (rule.type == CARD_COMPETITION_LIMITED) return cards.Exists(static card => card.ban == (int)MASTER_CARD_ID.BAN_COMPETITION);
            return cards.Exists(card => Bars(rule, card)) || (hero is not null && Bars(rule, hero));
        }
    }

    public List<RegulationType> Broken(BattleRegulationList rules, structure.Player player) =>
        Broken(rules.regulations, HeroIdOf(player), CardIdsOf(player));

    /// <summary>The rules that a member breaks by having a role, a card or a hero that stands twice in the team.</summary>
    /// <param name="team">with the member</param>
    public List<RegulationType> Clashes(BattleRegulationList rules, structure.Player member, IEnumerable<structure.Player> team) =>
        [.. s_teamRules.Where(rule => ThingsOf(member, rule).Intersect(Duplicates(rules, rule, team)).Any())];

    /// <summary>Whether nobody clashes with a member of the own team.</summary>
    public bool AreTeamsClean(BattleRegulationList rules, List<structure.Player> players) => players
        .GroupBy(static player => player.groupId)
        .All(team => Array.TrueForAll(s_teamRules, rule => Duplicates(rules, rule, team).Count == 0));

    /// <summary>The roles, cards or heroes that stand twice in a team; none where the rule does not forbid it.</summary>
    public List<int> Duplicates(BattleRegulationList rules, RegulationType rule, IEnumerable<structure.Player> team) => !rules.IsOn(rule)
        ? []
        : [.. team
            .SelectMany(player => ThingsOf(player, rule))
            .GroupBy(static thing => thing)
            .Where(static same => same.Count() > 1)
            .Select(static same => same.Key)];

    /// <summary>What the rule forbids a team to have twice.</summary>
    private IEnumerable<int> ThingsOf(structure.Player player, RegulationType rule) => rule switch
    {
        TEAM_SAME_ROLE_LIMITED => heroOf(HeroIdOf(player)) is { } hero ? [hero.hero_type] : [],
        TEAM_SAME_CARD_LIMITED => CardIdsOf(player),
        _ => player.heroInfo is { } hero ? [hero.heroId] : [],
    };

    private static int HeroIdOf(structure.Player player) => player.heroInfo?.heroId ?? 0;

    private static IEnumerable<int> CardIdsOf(structure.Player player) =>
        (player.battleDeckInfo?.ToArrayCards() ?? []).OfType<structure.CardInfo>().Select(static card => card.cardId);
}
