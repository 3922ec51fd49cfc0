namespace Vandrix;

/// <summary>Changes the effects of a hero's clips, by their ids.</summary>
public sealed class KyBattleTimelineEffectOverride : Component
{
    public void Apply(int overrideId, SceneObject effect) => throw new NotSupportedException();
}
