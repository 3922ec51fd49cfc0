namespace Vandrix;

/// <summary>An effect that takes the colour of its owner's team.</summary>
public interface ITeamColorEffectHandler
{
    void SetTeamColor(EGroupId groupId);
    int OwnerUserId { set; }
}
