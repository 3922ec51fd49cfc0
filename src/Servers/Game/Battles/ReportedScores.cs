using common;

namespace Servers.Game.Battles;

/// <summary>Only clients know what happens in a battle. What they tell of it counts up to what a battle can hold.</summary>
internal static class ReportedScores
{
    private const int MostDeeds = 200, MostScore = 50_000, MostAmount = 10_000_000;
    private const float MostSeconds = 3600, MostMetres = 50_000;

    public static BattleScore Limited(BattleScore? told, int heroId) => told is null ? new BattleScore { heroId = heroId } : new BattleScore
    {
        heroId = heroId,
        battleScore = Math.Clamp(told.battleScore, 0, MostScore),
        killCount = Deeds(told.killCount),
        deathCount = Deeds(told.deathCount),
        assistCount = Deeds(told.assistCount),
        killAssistCount = Deeds(told.killAssistCount),
        continuousKillMax = Deeds(told.continuousKillMax),
        captureCount = Deeds(told.captureCount),
        cardSkillCount = Deeds(told.cardSkillCount),
        specialSkillCount = Deeds(told.specialSkillCount),
        heroActionCount = Deeds(told.heroActionCount),
        changeAttrCount = Deeds(told.changeAttrCount),
        cardHealCount = Amount(told.cardHealCount),
        actionHealCount = Amount(told.actionHealCount),
        heroSkillHealCount = Amount(told.heroSkillHealCount),
        heal = Amount(told.heal),
        sentDamage = Amount(told.sentDamage),
        sentDamageRaw = Amount(told.sentDamageRaw),
        receivedDamage = Amount(told.receivedDamage),
        receivedDamageRaw = Amount(told.receivedDamageRaw),
        movingDistance = UpTo(told.movingDistance, MostMetres),
        movingDistanceRaw = UpTo(told.movingDistanceRaw, MostMetres),
        expandingAreaTimeSeconds = UpTo(told.expandingAreaTimeSeconds, MostSeconds),
        stayLandAreaTime = UpTo(told.stayLandAreaTime, MostSeconds),
        stayRespawnAreaTime = UpTo(told.stayRespawnAreaTime, MostSeconds),
    };

    private static int Deeds(int count) => Math.Clamp(count, 0, MostDeeds);

    private static int Amount(int amount) => Math.Clamp(amount, 0, MostAmount);

    private static float UpTo(float value, float most) => value > 0 ? MathF.Min(value, most) : 0;
}
