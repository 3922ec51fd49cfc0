namespace Vandrix;

/// <summary>On a hero's model: its camera clips, which hold over those of the model's events.</summary>
public sealed class KyBattleHeroCameraAnimationReplacer : Component
{
    public HeroCameraAnimationReplacer? heroCameraAnimationReplacer;
}
