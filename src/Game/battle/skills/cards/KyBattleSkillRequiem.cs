namespace Vandrix;

/// <summary>The procession that takes the place of the usual burst when a requiem knocks a hero out.</summary>
public sealed class KyBattleSkillRequiem : Component
{
    public void PlayRequiem(KyBattleHeroControl? owner, int value) => throw new NotSupportedException();
}
