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

    public static int MostPoints(TimeSpan played) => new ReportedScores(played).Count(int.MaxValue, int.MaxValue, PointsInSecond);

    /// <param name="heard">what all have heard of it during the battle; none for one without others</param>
    public static BattleScore Limited(BattleScore? told, int heroId, TimeSpan played, BattleScore? heard = null) =>
        told is null ? new BattleScore { heroId = heroId } : new ReportedScores(played).Limited(told, heard ?? told, heroId);

    private BattleScore Limited(BattleScore told, BattleScore heard, int heroId) => new()
    {
        heroId = heroId,
        battleScore = Count(told.battleScore, heard.battleScore, PointsInSecond),
        killCount = Count(told.killCount, heard.killCount, KillsInSecond),
        deathCount = Count(told.deathCount, heard.deathCount, KillsInSecond),
        assistCount = Count(told.assistCount, heard.assistCount, KillsInSecond),
        killAssistCount = Count(told.killAssistCount, heard.killAssistCount, KillsInSecond),
        continuousKillMax = Count(told.continuousKillMax, heard.continuousKillMax, KillsInSecond),
        captureCount = Count(told.captureCount, heard.captureCount, KillsInSecond),
        cardSkillCount = Count(told.cardSkillCount, heard.cardSkillCount, UsesInSecond),
        specialSkillCount = Count(told.specialSkillCount, heard.specialSkillCount, UsesInSecond),
        heroActionCount = Count(told.heroActionCount, heard.heroActionCount, UsesInSecond),
        changeAttrCount = Count(told.changeAttrCount, heard.changeAttrCount, UsesInSecond),
        cardHealCount = Count(told.cardHealCount, heard.cardHealCount, UsesInSecond),
        actionHealCount = Count(told.actionHealCount, heard.actionHealCount, UsesInSecond),
        heroSkillHealCount = Count(told.heroSkillHealCount, heard.heroSkillHealCount, UsesInSecond),
        heal = Count(told.heal, heard.heal, HitPointsInSecond),
        sentDamage = Count(told.sentDamage, heard.sentDamage, HitPointsInSecond),
        sentDamageRaw = Count(told.sentDamageRaw, heard.sentDamageRaw, HitPointsInSecond),
        receivedDamage = Count(told.receivedDamage, heard.receivedDamage, HitPointsInSecond),
        receivedDamageRaw = Count(told.receivedDamageRaw, heard.receivedDamageRaw, HitPointsInSecond),
        movingDistance = Amount(told.movingDistance, heard.movingDistance, MetresInSecond),
        movingDistanceRaw = Amount(told.movingDistanceRaw, heard.movingDistanceRaw, MetresInSecond),
        expandingAreaTimeSeconds = Amount(told.expandingAreaTimeSeconds, heard.expandingAreaTimeSeconds, 1),
        stayLandAreaTime = Amount(told.stayLandAreaTime, heard.stayLandAreaTime, 1),
        stayRespawnAreaTime = Amount(told.stayRespawnAreaTime, heard.stayRespawnAreaTime, 1),
    };

    private int Count(int told, int heard, float inSecond) => Math.Clamp(Math.Min(told, heard), 0, (int)(inSecond * _seconds));

    /// <summary>Nothing for what is no number.</summary>
    private float Amount(float told, float heard, float inSecond) =>
        told > 0 && heard > 0 ? MathF.Min(MathF.Min(told, heard), inSecond * _seconds) : 0;
}
