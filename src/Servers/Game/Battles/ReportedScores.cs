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

    private readonly float _seconds;

    private ReportedScores(TimeSpan played) => _seconds = (float)(played.TotalSeconds + Margin);

    /// <summary>By the longest time that a rule gives.</summary>
    public static TimeSpan LongestBattle { get; } = TimeSpan.FromMinutes(5);

    public static int MostPoints(TimeSpan played) => new ReportedScores(played).Count(int.MaxValue, PointsInSecond);

    public static BattleScore Limited(BattleScore? told, int heroId, TimeSpan played) =>
        told is null ? new BattleScore { heroId = heroId } : new ReportedScores(played).Limited(told, heroId);

    private BattleScore Limited(BattleScore told, int heroId) => new()
    {
        heroId = heroId,
        battleScore = Count(told.battleScore, PointsInSecond),
        killCount = Count(told.killCount, KillsInSecond),
        deathCount = Count(told.deathCount, KillsInSecond),
        assistCount = Count(told.assistCount, KillsInSecond),
        killAssistCount = Count(told.killAssistCount, KillsInSecond),
        continuousKillMax = Count(told.continuousKillMax, KillsInSecond),
        captureCount = Count(told.captureCount, KillsInSecond),
        cardSkillCount = Count(told.cardSkillCount, UsesInSecond),
        specialSkillCount = Count(told.specialSkillCount, UsesInSecond),
        heroActionCount = Count(told.heroActionCount, UsesInSecond),
        changeAttrCount = Count(told.changeAttrCount, UsesInSecond),
        cardHealCount = Count(told.cardHealCount, UsesInSecond),
        actionHealCount = Count(told.actionHealCount, UsesInSecond),
        heroSkillHealCount = Count(told.heroSkillHealCount, UsesInSecond),
        heal = Count(told.heal, HitPointsInSecond),
        sentDamage = Count(told.sentDamage, HitPointsInSecond),
        sentDamageRaw = Count(told.sentDamageRaw, HitPointsInSecond),
        receivedDamage = Count(told.receivedDamage, HitPointsInSecond),
        receivedDamageRaw = Count(told.receivedDamageRaw, HitPointsInSecond),
        movingDistance = Amount(told.movingDistance, MetresInSecond),
        movingDistanceRaw = Amount(told.movingDistanceRaw, MetresInSecond),
        expandingAreaTimeSeconds = Amount(told.expandingAreaTimeSeconds, 1),
        stayLandAreaTime = Amount(told.stayLandAreaTime, 1),
        stayRespawnAreaTime = Amount(told.stayRespawnAreaTime, 1),
    };

    private int Count(int told, float inSecond) => Math.Clamp(told, 0, (int)(inSecond * _seconds));

    /// <summary>Nothing for what is no number.</summary>
    private float Amount(float told, float inSecond) => told > 0 ? MathF.Min(told, inSecond * _seconds) : 0;
}
