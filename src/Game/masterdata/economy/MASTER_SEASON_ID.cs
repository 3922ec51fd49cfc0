namespace Vandrix;

/// <summary>Up to which phase of a season strong players cannot build teams.</summary>
public enum MASTER_SEASON_ID
{
    TEAM_MATCHING_LIMIT_NONE = 0, TEAM_MATCHING_LIMIT_BOOST = 1, TEAM_MATCHING_LIMIT_END = 2, TEAM_MATCHING_LIMIT_RANKED = 3,
    TEAM_MATCHING_LIMIT_END_SEASON = 4,
}
