using common;

namespace Servers.Game.Battles;

/// <summary>
/// Only clients know what happens in a battle. What they tell of it counts up to what can be reached in the time: in each second
/// several times what the best computer players do.
/// </summary>
internal readonly struct ReportedScores
{
    private const float PointsInSecond = 25, KillsInSecond = 0.3f, UsesInSecond = 3, HitPointsInSecond = 2000, MetresInSecond = 25;

    /// <summary>The relay's clock and a client's may differ a little.</summary>
    private const double Margin = 5;

    private readonly BattleScore _told, _heard;
    private readonly float _seconds;

    private ReportedScores(BattleScore told, BattleScore heard, TimeSpan played) =>
        (_told, _heard, _seconds) = (told, heard, (float)(played.TotalSeconds + Margin));

    /// <summary>By the longest time that a rule gives.</summary>
    public static TimeSpan LongestBattle { get; } = TimeSpan.FromMinutes(5);

    public static int MostPoints(TimeSpan played) => (int)(PointsInSecond * (played.TotalSeconds + Margin));

    /// <param name="heard">what all have heard of it during the battle; none for one without others</param>
    public static BattleScore Limited(BattleScore? told, int heroId, TimeSpan played, BattleScore? heard = null) =>
        told is null ? new BattleScore { heroId = heroId } : new ReportedScores(told, heard ?? told, played).Limited(heroId);

    private BattleScore Limited(int heroId) => new()
    {
        heroId = heroId,
        battleScore = Count(static score => score.battleScore, PointsInSecond),
        killCount = Count(static score => score.killCount, KillsInSecond),
        deathCount = Count(static score => score.deathCount, KillsInSecond),
        assistCount = Count(static score => score.assistCount, KillsInSecond),
        killAssistCount = Count(static score => score.killAssistCount, KillsInSecond),
        continuousKillMax = Count(static score => score.continuousKillMax, KillsInSecond),
        captureCount = Count(static score => score.captureCount, KillsInSecond),
        cardSkillCount = Count(static score => score.cardSkillCount, UsesInSecond),
        specialSkillCount = Count(static score => score.specialSkillCount, UsesInSecond),
        heroActionCount = Count(static score => score.heroActionCount, UsesInSecond),
        changeAttrCount = Count(static score => score.changeAttrCount, UsesInSecond),
        cardHealCount = Count(static score => score.cardHealCount, UsesInSecond),
        actionHealCount = Count(static score => score.actionHealCount, UsesInSecond),
        heroSkillHealCount = Count(static score => score.heroSkillHealCount, UsesInSecond),
        heal = Count(static score => score.heal, HitPointsInSecond),
        sentDamage = Count(static score => score.sentDamage, HitPointsInSecond),
        sentDamageRaw = Count(static score => score.sentDamageRaw, HitPointsInSecond),
        receivedDamage = Count(static score => score.receivedDamage, HitPointsInSecond),
        receivedDamageRaw = Count(static score => score.receivedDamageRaw, HitPointsInSecond),
        movingDistance = Amount(static score => score.movingDistance, MetresInSecond),
        movingDistanceRaw = Amount(static score => score.movingDistanceRaw, MetresInSecond),
        expandingAreaTimeSeconds = Amount(static score => score.expandingAreaTimeSeconds, 1),
        stayLandAreaTime = Amount(static score => score.stayLandAreaTime, 1),
        stayRespawnAreaTime = Amount(static score => score.stayRespawnAreaTime, 1),
    };

    private int Count(Func<BattleScore, int> part, float inSecond) =>
        Math.Clamp(Math.Min(part(_told), part(_heard)), 0, (int)(inSecond * _seconds));

    /// <summary>Nothing for what is no number.</summary>
    private float Amount(Func<BattleScore, float> part, float inSecond)
    {
        float least = MathF.Min(part(_told), part(_heard));
        return least > 0 ? MathF.Min(least, inSecond * _seconds) : 0;
    }
}
