/*
 * Names what a hero can ask of its pod: its target, set-up, a change of mode and the heroes that
 * entered. Each member throws NotSupportedException when reached.
 */
namespace Vandrix;

/// <summary>Leads the pod that fights beside its hero.</summary>
public sealed class KyBattleHeroPdControl : Component
{
    public KyBattleObject? GatlingTarget => throw new NotSupportedException();
    public void Initialize(KyBattleHeroControl heroControl, KyBattleSkillN9PodSetting setting, int heroVariation) =>
        throw new NotSupportedException();

    public void ModeChange() => throw new NotSupportedException();
    public void AddEnteredHero(KyBattleHeroControl heroControl) => throw new NotSupportedException();
}
