namespace Vandrix;

/// <summary>An effect that adapts to how far its hero's target is away; 0 without one.</summary>
public interface ITargetDistanceHandler
{
    void SetDistance(float distance);
}
