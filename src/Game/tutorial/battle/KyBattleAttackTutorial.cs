/*
 * Runs a lesson in which the hero walks up to a dummy until the attack starts, then has no stick
 * input while the dummy's health runs out. StateSetup locks the controls, places the player and
 * creates the dummy, which the later states reach through m_enemyHero and m_enemyPosition. The
 * steps then follow as StartAttack, WaitDestroy and EndTutorial, each passing its coroutine and
 * its own OneShot to Run.
 */
using System.Collections;
using System.Reactive;

namespace Vandrix;

/// <summary>The player walks up to a dummy, and the hero knocks it out by itself.</summary>
public sealed class KyBattleAttackTutorial : LessonWithDummy
{
    [TemplateField(Required = true)] public Transform m_transEnemyPosition = null!;
    public int[] m_enemyCardIds = [10, 20, 30, 40];

    private readonly OneShot<Unit> onCreateDummyEnemySubject = new(), onMoveCompleteSubject = new();
    private readonly OneShot<Unit> onWaitDestroySubject = new(), onTutorialEndSubject = new();

    protected override int[] EnemyCardIds => m_enemyCardIds;

    public IObservable<Unit> CreateDummyEnemy() => Run(StateCreateDummyEnemy(), onCreateDummyEnemySubject);

    public IObservable<Unit> StartAttack(KyTutorialProgressBar aProgress) => Run(StateAttack(aProgress), onMoveCompleteSubject);

    public IObservable<Unit> WaitDestroy(KyTutorialProgressBar aProgress) => Run(StateWaitDestroy(aProgress), onWaitDestroySubject);

    public IObservable<Unit> EndTutorial() => Run(StateEndTutorial(), onTutorialEndSubject);

    protected override IEnumerator StateSetup()
    {
        LockDown(hasLand: false);
        WarpPlayer(m_transPlayerPosition);
        KyBattleController.SetPlayerCameraFromTeamCamera(null);
        yield return StateCreateDummyEnemy();
    }

    private IEnumerator StateCreateDummyEnemy()
    {
        yield return CreateEnemy(m_transEnemyPosition);
        yield return new WaitSeconds(2);
    }

    private IEnumerator StateAttack(KyTutorialProgressBar aProgress)
    {
        AllowWalkingOnly();
        // The gap only moves the bar; the step ends when the hero is attacking, however large the
        // gap is then.
        yield return Approach(GapToEnemy, Player.Hero.IsAttacking, aProgress);
        ShowStickGuide(false);
    }

    /// <summary>
    /// Distance between the edges of the search range and the enemy's body. With centres 10 apart,
    /// a range of 6 and a body radius of 1 it is 3; it is negative once the two overlap.
    /// </summary>
    private float GapToEnemy()
    {
        KyBattleHeroTargetUI range = Player.m_targetUi!;
        float distance = Vector3.Distance(m_enemyHero.Transform.Position, range.Transform.Position);
        return distance - range.SearchRangeAreaUIRadius - m_enemyHero.Hero.Radius;
    }

    private IEnumerator StateWaitDestroy(KyTutorialProgressBar aProgress)
    {
        KyBattleController.DisableStickInput();
        Begin(aProgress, WholeFormat);
        KyBattleHero enemy = m_enemyHero.Hero;
        // The comparison in the loop amounts to asking whether the enemy's centre is outside the
        // search range. With a range of 6, a radius of 1 and a distance of 6.5 the gap is -0.5,
        // which is above -1, so the enemy comes to the player. At a distance of 5 it is given its
        // own position and stays.
        while (enemy.Hp > 0)
        {
            ShowWhole(aProgress, 1 - (float)enemy.Hp / enemy.MaxHp);

            // The player cannot follow an enemy that a blow has thrown out of reach, or one that was never within it.
            m_enemyPosition.TargetPosition = GapToEnemy() > -enemy.Radius ? Player.Transform.Position : enemy.Transform.Position;
            yield return null;
        }
        // Replaces the last target from the loop, which would otherwise remain set after the
        // knockout.
        m_enemyPosition.TargetPosition = KyBattleController.GetRespawnPoint((int)EGroupId.Red, m_enemyHero.RespawnPointId)!.Position;
        ShowWhole(aProgress, 1);
        KyBattleController.EnableStickInput();
    }

    private IEnumerator StateEndTutorial()
    {
        WarpPlayer(m_transPlayerPosition);
        yield return null;
        Battle.RemoveAllDummyPlayer();
    }
}
