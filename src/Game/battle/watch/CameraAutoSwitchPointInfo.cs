namespace Vandrix;

/// <summary>How much there was to see around a player at the last scan.</summary>
public sealed class CameraAutoSwitchPointInfo
{
    /// <summary>Points for being near an enemy, taking a land, being aimed at, standing on enemy land, and not leading.</summary>
    public int dist, captureArea, targeted, inEnemyArea, unfavorable;
    public bool isHeroSkill;

    public int total => dist + captureArea + targeted + inEnemyArea + unfavorable;
}
