using common;
using static common.BattleRegulation;
using static common.BattleRegulation.RegulationType;

namespace Vandrix;

/// <summary>What regulations forbid to a player and to a team. The game and the server both go by it, each with its own tables.</summary>
public sealed class RegulationCheck(
    Func<int, KyMasterDataHeroRecord?> heroOf, Func<int, KyMasterDataCardRecord?> cardOf, Func<int, KyMasterDataCardSkillRecord?> skillOf)
{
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
    public List<RegulationType> Clashes(BattleRegulationList rules, structure.Player member, IEnumerable<structure.Player> team)
    {
        List<RegulationType> clashes = [];
        Check(TEAM_SAME_ROLE_LIMITED, player => heroOf(HeroIdOf(player)) is { } hero ? [hero.hero_type] : []);
        Check(TEAM_SAME_CARD_LIMITED, CardIdsOf);
        Check(TEAM_SAME_HERO_LIMITED, static player => [HeroIdOf(player)]);
        return clashes;

        void Check(RegulationType rule, Func<structure.Player, IEnumerable<int>> thingsOf)
        {
            if (rules.IsOn(rule) && thingsOf(member).Any(own => team.SelectMany(thingsOf).Count(thing => thing == own) > 1))
                clashes.Add(rule);
        }
    }

    /// <summary>Whether nobody clashes with a member of the own team.</summary>
    public bool AreTeamsClean(BattleRegulationList rules, List<structure.Player> players) =>
        players.GroupBy(static player => player.groupId).All(team => team.All(member => Clashes(rules, member, team).Count == 0));

    private static int HeroIdOf(structure.Player player) => player.heroInfo?.heroId ?? 0;

    private static IEnumerable<int> CardIdsOf(structure.Player player) =>
        (player.battleDeckInfo?.ToArrayCards() ?? []).OfType<structure.CardInfo>().Select(static card => card.cardId);
}
