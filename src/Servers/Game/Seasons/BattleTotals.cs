/*
 * Keeps two views of a player's battles: a lasting total for each hero, and the latest battles
 * singly in a ring of numbered places. Count turns a finished seat into a total of one battle,
 * merges it into the hero's lasting total and then puts it into the ring. Latest adds up the ring
 * by hero only when asked. Both views add with the same Sum, so they agree on how fields combine
 * and where they are capped.
 */
using common;
using Servers.Storage;
using structure;

namespace Servers.Game.Seasons;

/// <summary>What a player has done in rank and casual matches, hero by hero: in all of them, and in the latest.</summary>
internal static class BattleTotals
{
    /// <summary>
    /// The size of the ring, shared by all heroes: a hero not played in the last 30 counted battles
    /// is missing from Latest.
    /// </summary>
    private const int LatestBattles = 30;
    private const string Counted = "battles in the totals";

    /// <summary>
    /// Must run once per finished battle and player, since a second call would add the same battle
    /// again.
    /// </summary>
    public static void Count(Account owner, BattleSeat finished)
    {
        BattleScoreTotal battle = TotalOf(finished.HeroId, finished.Result, finished.IsBestPlayer, finished.Score);
        // A hero without a total yet starts with this battle as it is.
        owner.BattleTotals.Put(owner.BattleTotals.Find(battle.heroId) is { } before ? Sum(before, battle) : battle);
        // The count before the increment picks the place: 0 to 29 give places 0 to 29, and 30
        // gives 0 again, where the oldest battle was put.
        int place = (int)(owner.Counters[Counted]++ % LatestBattles);
        owner.LatestBattles(place).Put(battle);
    }

    /// <summary>
    /// A group has at least one battle, so Aggregate needs no seed; a single battle comes back
    /// unchanged.
    /// </summary>
    public static IEnumerable<BattleScoreTotal> Latest(Account owner) =>
        owner.LatestBattles().All().GroupBy(static battle => battle.heroId).Select(static battles => battles.Aggregate(Sum));

    /// <summary>
    /// A result that is neither win nor loss raises only battleCount, so wins and losses need not
    /// add up to it.
    /// </summary>
    private static BattleScoreTotal TotalOf(int heroId, BattleResult result, bool isBestOfTeam, BattleScore score) => new()
    {
        heroId = heroId,
        battleCount = 1,
        winCount = result == BattleResult.BATTLE_RESULT_WIN ? 1 : 0,
        loseCount = result == BattleResult.BATTLE_RESULT_LOSE ? 1 : 0,
        bestPlayerCount = isBestOfTeam ? 1 : 0,
        killCount = score.killCount,
        deathCount = score.deathCount,
        assistCount = score.assistCount,
        battleScore = score.battleScore,
        captureCount = score.captureCount,
        sentDamage = score.sentDamage,
        receivedDamage = score.receivedDamage,
        heal = score.heal,
        movingDistance = score.movingDistance,
        cardSkillCount = score.cardSkillCount,
        specialSkillCount = score.specialSkillCount,
        expandingAreaTimeSeconds = score.expandingAreaTimeSeconds,
        killAssistCount = score.killAssistCount,
        cardHealCount = score.cardHealCount,
        actionHealCount = score.actionHealCount,
        heroSkillHealCount = score.heroSkillHealCount,
        sentDamageRaw = score.sentDamageRaw,
        receivedDamageRaw = score.receivedDamageRaw,
    };

    /// <summary>
    /// Adds as long and caps the result: 2,147,483,000 + 1,000 gives 2,147,483,647 instead of
    /// wrapping to a negative number.
    /// </summary>
    private static int Sum(int a, int b) => (int)Math.Min((long)a + b, int.MaxValue);

    /// <summary>
    /// Both sides must be of the same hero, as the id is taken from the first. A field set in
    /// TotalOf but left out here would be lost at the hero's second battle.
    /// </summary>
    private static BattleScoreTotal Sum(BattleScoreTotal a, BattleScoreTotal b) => new()
    {
        heroId = a.heroId,
        battleCount = a.battleCount + b.battleCount,
        winCount = a.winCount + b.winCount,
        loseCount = a.loseCount + b.loseCount,
        bestPlayerCount = a.bestPlayerCount + b.bestPlayerCount,
        killCount = Sum(a.killCount, b.killCount),
        deathCount = Sum(a.deathCount, b.deathCount),
        assistCount = Sum(a.assistCount, b.assistCount),
        battleScore = Sum(a.battleScore, b.battleScore),
        captureCount = Sum(a.captureCount, b.captureCount),
        sentDamage = a.sentDamage + b.sentDamage,
        receivedDamage = a.receivedDamage + b.receivedDamage,
        heal = a.heal + b.heal,
        movingDistance = a.movingDistance + b.movingDistance,
        cardSkillCount = Sum(a.cardSkillCount, b.cardSkillCount),
        specialSkillCount = Sum(a.specialSkillCount, b.specialSkillCount),
        expandingAreaTimeSeconds = a.expandingAreaTimeSeconds + b.expandingAreaTimeSeconds,
        killAssistCount = Sum(a.killAssistCount, b.killAssistCount),
        cardHealCount = Sum(a.cardHealCount, b.cardHealCount),
        actionHealCount = Sum(a.actionHealCount, b.actionHealCount),
        heroSkillHealCount = Sum(a.heroSkillHealCount, b.heroSkillHealCount),
        sentDamageRaw = a.sentDamageRaw + b.sentDamageRaw,
        receivedDamageRaw = a.receivedDamageRaw + b.receivedDamageRaw,
    };
}
