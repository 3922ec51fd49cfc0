namespace Vandrix;

/// <summary>A meal that the hero carries on its head.</summary>
public sealed class KyBattleSkillShowRuradev : Component
{
    public void Init(KyBattleHero hero, float duration) => throw new NotSupportedException();
}
