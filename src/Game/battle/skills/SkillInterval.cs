namespace Vandrix;

/// <summary>The time between two applications of a skill.</summary>
public static class SkillInterval
{
    private const float Shortest = 0.1f;

    /// <summary>A row's value, made safe for loops that catch up: with 0 they would never end.</summary>
    public static float Of(float seconds) => MathF.Max(seconds, Shortest);

    /// <summary>That of continuous skills which name none of their own.</summary>
    public static float Usual => KyMasterDataAll.GetById(vdx_Param_All_ID.HR_SKILL_PARAM)?.param1 ?? 1;
}
