using common;

namespace Main.Competition;

/// <summary>Somebody whose battles can be watched, or anybody's.</summary>
public sealed class CompeWatchPlayerItem : IItemHeight
{
    /// <param name="congestion">0 to 2, the more watch already</param>
    public CompeWatchPlayerItem(structure.Profile profile, CompetitionTeam team, bool isSelect, int congestion)
    {
        Profile = profile;
        Team = team;
        IsPlayer = true;
        IsSelect = isSelect;
        CongestionIndex = congestion;
    }

    /// <summary>For anybody.</summary>
    public CompeWatchPlayerItem(bool isSelect) => IsSelect = isSelect;

    public float Height { get; set; }

    /// <summary>None for anybody.</summary>
    public structure.Profile? Profile { get; }
    public CompetitionTeam Team { get; }
    public bool IsPlayer { get; }
    public bool IsSelect { get; set; }
    public int CongestionIndex { get; }
}
