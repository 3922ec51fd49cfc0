namespace Main.Sns.Mission;

/// <summary>A mission at its place in the list.</summary>
public sealed class MissionItem : IItemHeight
{
    /// <summary>The first or the last of its group.</summary>
    public bool isTop, isLast;
    public required structure.Mission mission;

    /// <summary>The group.</summary>
    public MASTER_MISSION_ID missionId;

    public float Height { get; set; }
}
