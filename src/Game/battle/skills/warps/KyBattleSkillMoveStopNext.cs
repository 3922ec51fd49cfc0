namespace Vandrix;

/// <summary>Ends the rolling part of a special, and the effect that strikes in it, when its hero has come to rest.</summary>
public sealed class KyBattleSkillMoveStopNext : KyBattleSkillMoveStopAction
{
    private const float LongestRoll = 5, RestingSpeed = 0.2f;

    public void StartTimer(KyBattleHeroControl owner, SceneObject stopDestroyObject) => StartTimer(owner, LongestRoll, RestingSpeed, () =>
    {
        Destroy(stopDestroyObject);
        owner.Hero.trg_hero_skill_loop_end();
        return true;
    });
}
