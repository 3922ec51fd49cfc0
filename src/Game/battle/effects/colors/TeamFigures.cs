namespace Vandrix;

/// <summary>Lets all figures of an effect wear the colour of its owner's team.</summary>
public sealed class TeamFigures : Component, ITeamColorEffectHandler
{
    public Color Blue, Red;

    public int OwnerUserId { get; set; }

    public void SetTeamColor(EGroupId groupId)
    {
        if (groupId is not (EGroupId.Blue or EGroupId.Red)) return;
        foreach (SkinnedMeshRenderer figure in GetComponentsInChildren<SkinnedMeshRenderer>(includeInactive: true))
            figure.Tint = groupId == EGroupId.Blue ? Blue : Red;
    }
}
