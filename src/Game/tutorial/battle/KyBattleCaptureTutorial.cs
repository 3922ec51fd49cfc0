/*
 * Runs a lesson in which a land is lost, dashing is practised and the land is retaken.
 * LookEnemyCapture films the dummy capturing and then removes it, InputDash has capturing switched
 * off, WaitCaptureBegin switches it on again and lasts until the hero captures, and
 * WaitCaptureComplete follows the shrinking area to the end. The order matters, because each step
 * starts from the input and land settings the one before has left. StateSetup has to come first,
 * since it creates the dummy and resets the lands.
 */
using System.Collections;
using System.Reactive;

namespace Vandrix;

/// <summary>An enemy captures the land; the player learns to dash, and takes it back.</summary>
public sealed class KyBattleCaptureTutorial : LessonWithDummy
{
    public Transform m_transEnemyFirstPosition = null!, m_transEnemyCapturePosition = null!, m_transEnemyAwayPosition = null!;
    public CameraParam m_enemyLookParam = new();
    /// <summary>
    /// Compared with the path covered, not with the distance from the start: 10 out and 10 back are
    /// enough for 20.
    /// </summary>
    public float m_needDashDistance = 20;
    public int[] m_enemyCardIds = [100001, 100002, 120001, 120002];

    private readonly OneShot<Unit> onLookEnemyCaptureSubject = new(), onInputDashSubject = new();
    private readonly OneShot<Unit> onWaitCaptureBeginSubject = new(), onWaitCaptureCompleteSubject = new();

    protected override int[] EnemyCardIds => m_enemyCardIds;

    public static void SetEnableCaptureAreaAllLand(bool aIsEnable)
    {
        foreach (KyStageLand land in Lands) land.SetCapturable(aIsEnable);
    }

    public IObservable<Unit> LookEnemyCapture() => Run(StateLookEnemyCapture(), onLookEnemyCaptureSubject);

    public IObservable<Unit> InputDash(KyTutorialProgressBar aProgress) => Run(StateInputDash(aProgress), onInputDashSubject);

    public IObservable<Unit> WaitCaptureBegin(KyTutorialProgressBar aProgress) =>
        Run(StateWaitCaptureBegin(aProgress), onWaitCaptureBeginSubject);

    public IObservable<Unit> WaitCaptureComplete(KyTutorialProgressBar aProgress) =>
        Run(StateWaitCaptureComplete(aProgress), onWaitCaptureCompleteSubject);

    protected override IEnumerator StateSetup()
    {
        LockDown(hasLand: true);
        yield return CreateEnemy(m_transEnemyFirstPosition);
        WarpPlayer(m_transPlayerPosition);
        KyBattleController.SetPlayerCameraFromTeamCamera(null);
        // Has to follow the warp, because the reset waits for the triggers to notice that move.
        yield return ResetLands();
    }

    private static void Follow(KyBattleHeroControl hero) => KyBattleController.SetPlayerCameraParam(hero, hero.GetCurrentCameraParam());

    private static IEnumerator StateWaitCaptureComplete(KyTutorialProgressBar aProgress)
    {
        Begin(aProgress, RoundedFormat);
        KyBattleHero hero = Player.Hero;
        // Without a land as target the first of Lands is used, so there must be at least one.
        KyStageLand land = Player.TargetObj is KyStageLand aimed ? aimed : Lands[0];
        // The area still to be lost at the start, which is the bar's whole span. The lower bound
        // avoids a division by 0 when the area is already at its minimum.
        float startSize = MathF.Max(land.AreaSize - land.MinAreaSize, float.Epsilon);
        // With an area of 10 and a minimum of 2 the span is 8, so at an area of 6 the bar shows 1
        // - 4 / 8, or 50. Once the land belongs to the hero's group the bar is full, whatever the
        // area is then.
        while (hero.IsLandCapturing())
        {
            ShowRounded(aProgress, land.GroupId == hero.GroupId ? 1 : 1 - (land.AreaSize - land.MinAreaSize) / startSize);
            yield return null;
        }
        ShowRounded(aProgress, 1);
        // Gives back the movement that StateWaitCaptureBegin took away when the capture began.
        KyBattleController.EnableMoveInput();
        yield return new WaitSeconds(2);
    }

    private IEnumerator StateLookEnemyCapture()
    {
        SetTutorialCamera(m_enemyLookParam);
        yield return new WaitSeconds(2);
        KyBattleController.SetPlayerCamera(m_enemyHero);
        Follow(m_enemyHero);
        // The first loop below waits for the capture to begin, the second for its end. The second
        // alone would be over before the enemy had arrived.
        m_enemyPosition.TargetPosition = m_transEnemyCapturePosition.Position;
        while (!m_enemyHero.Hero.IsLandCapturing()) yield return null;
        while (m_enemyHero.Hero.IsLandCapturing()) yield return null;
        yield return new WaitSeconds(3);

        m_enemyPosition.TargetPosition = m_transEnemyAwayPosition.Position;
        KyBattleController.SetPlayerCamera(null);
        Follow(Player);
        KyBattleController.SetBattleCameraTargetRotation(Player.Transform.Rotation);
        yield return new WaitSeconds(3);

        // Comes before the removal, while the enemy still exists to be taken out of the area it
        // has entered.
        KyBattleController.LeaveEnteredBattleObjectArea(m_enemyHero);
        Battle.RemoveAllDummyPlayer();
        yield return new WaitSeconds(2);
    }

    private IEnumerator StateInputDash(KyTutorialProgressBar aProgress)
    {
        KyBattleController.EnableStickInput();
        KyBattleController.EnableDashInput();
        KyBattleController.DisableMoveInput();
        // Dashing across a land must not start a capture during the exercise; the next step turns
        // capturing on again.
        SetEnableCaptureAreaAllLand(false);
        yield return Cover(m_needDashDistance, aProgress);
        KyBattleController.DisableDashInput();
    }

    private IEnumerator StateWaitCaptureBegin(KyTutorialProgressBar aProgress)
    {
        KyBattleController.EnableDashInput();
        KyBattleController.EnableMoveInput();
        SetEnableCaptureAreaAllLand(true);
        yield return Approach(GapToNearestKey, Player.Hero.IsLandCapturing, aProgress);
        // Keeps the hero from walking out of the area, since the next step ends as soon as the
        // capturing stops.
        KyBattleController.DisableMoveInput();
    }
}
