/*
 * Lets the owner pick points on the stage and then bombs them in turn. Setup must run before Exec,
 * because all counts, times and distances come from the two skills it stores. Exec starts
 * ChooseAndAttack on the owner's client: LockOn fills attackPointList until m_timeLeft has run
 * out, then each point is sent over the network and handed to AttackAt. SyncAttack starts the same
 * AttackAt for a point that is passed in, without choosing.
 */
using System.Collections;

namespace Vandrix;

/// <summary>Strikes the places that its hero points at on the map, one after another and each after a warning.</summary>
public sealed partial class KyBattleSkillMapPointingAttack : Component
{
    private const string WorldAlertFxName = "fx_mc00_special_04_alert", WorldBombFxName = "fx_mc00_special_06_bombing";

    /// <summary>So many attacks there are when the player has not chosen all points in time.</summary>
    private const int AutoAttackCount = 5;

    /// <summary>The height from which points are looked for.</summary>
    private const float rayOriginY = 80;

    private readonly List<Vector3> attackPointList = new(AutoAttackCount);
    private readonly RayHit[] raycastHits = new RayHit[16];
    private KyBattleHeroControl heroControl = null!;
    private KySkillParamGrowth lockonSkillParamGrowth = null!, damageSkillParamGrowth = null!;
    private float m_timeLeft;

    public int DamageSkillId => (int)lockonSkillParamGrowth.Skill01Param01;
    public int MaxAttackPoint => (int)lockonSkillParamGrowth.Skill01Param02;
    public float TimeLimit => lockonSkillParamGrowth.Skill01Param03;
    public float AttackRate => damageSkillParamGrowth.Skill01Param01;
    public float AttackInterval => damageSkillParamGrowth.Skill01Param02;
    public float AutoAttackDistance => damageSkillParamGrowth.Skill01Param03;
    public float WaitForAlert => damageSkillParamGrowth.Skill02Param01;
    public float WaitForBomb => damageSkillParamGrowth.Skill02Param02;

    private bool HasTime => m_timeLeft >= 0 && !KyBattleController.IsGameEnded;

    public bool IsManualPlayer() => KyBattleController.IsManualPlayer(heroControl);
    public bool CanRayCheckCount() => attackPointList.Count < MaxAttackPoint;

    public void Setup(KyBattleHeroControl heroControl, KySkillParamGrowth skillParamGrowth)
    {
        this.heroControl = heroControl;
        lockonSkillParamGrowth = skillParamGrowth;
        // DamageSkillId reads the lock-on skill, so that one has to be assigned first.
        damageSkillParamGrowth = StrikeRow.Of(heroControl, DamageSkillId, type: KySkillParamGrowth.Type.HeroSkill).Growth;
    }

    /// <summary>Only the owner's client chooses; the others hear of each attack as it begins.</summary>
    public void Exec()
    {
        if (heroControl.IsLocalPlayer) StartRoutine(ChooseAndAttack());
    }

    public void SyncAttack(Vector3 pos)
    {
        // A position with an infinite or NaN coordinate is dropped before any effect is placed
        // there.
        if (float.IsFinite(pos.LengthSquared())) StartRoutine(AttackAt(pos));
    }

    private IEnumerator ChooseAndAttack()
    {
        if (IsManualPlayer()) OpenDisplay();
        yield return LockOn();
        CloseDisplay();

        // The points are copied and the list emptied before the first wait, so the next choosing
        // starts from none.
        Vector3[] points = [.. attackPointList];
        attackPointList.Clear();
        yield return new WaitSeconds(WaitForAlert);
        foreach (Vector3 point in points)
        {
            if (KyBattleController.IsGameEnded) yield break;

            KyNetworkControllerHub.SendSkillMapAttack(heroControl.UserId, point);
            // Each attack runs on its own, so AttackInterval counts from start to start. With an
            // interval of 0.5 and a WaitForBomb of 2, warnings begin at 0, 0.5 and 1 second, and
            // bombs fall at 2, 2.5 and 3.
            StartRoutine(AttackAt(point));
            yield return new WaitSeconds(AttackInterval);
        }
    }

    /// <summary>
    /// A manual player chooses until the points or the time are used up; for other heroes aiming is
    /// automatic at once. Either way the rest of the time limit is waited out, so choosing quickly
    /// does not bring the attack forward.
    /// </summary>
    private IEnumerator LockOn()
    {
        m_timeLeft = TimeLimit;
        while (IsManualPlayer() && HasTime && CanRayCheckCount())
        {
            CheckTap();
            // CheckTap is passed on so that points can still be chosen while time is frozen.
            yield return PassFrame(CheckTap);
        }
        bool isComplete = !CanRayCheckCount();
        if (!isComplete) AimAutomatically();
        if (IsManualPlayer()) ShowOutcome(isComplete);
        while (HasTime) yield return PassFrame(null);
    }

    /// <summary>While somebody has stopped time, the player's time does not run either.</summary>
    private IEnumerator PassFrame(Action? whileFrozen)
    {
        if (KyBattleTimeScaleManager.IsFreezeTime())
        {
            SetFrozen(true);
            while (KyBattleTimeScaleManager.IsFreezeTime())
            {
                yield return null;
                whileFrozen?.Invoke();
            }
            SetFrozen(false);
        }
        m_timeLeft -= KyGameTimer.Game.deltaTime;
        yield return null;
    }

    private void CheckTap()
    {
        Camera? camera = KyBattleController.GetPlayerCamera();
        if (camera == null || !CanRayCheckCount()) return;

        // The pointer moves first, because ChosenSpot may return its position.
        MovePointer(camera);
        if (ChosenSpot() is not { } spot) return;

        (Vector3 origin, Vector3 direction) = camera.ScreenPointToRay(spot);
        // A camera above rayOriginY starts its ray farther along, nearer that height. From (0,
        // 100, 0) straight down, the step is (1 - 80 / 100) * 100 = 20, which gives a start at
        // height 80.
        Vector3 start = origin.Y > rayOriginY ? origin + direction * ((1 - rayOriginY / origin.Y) * origin.Length()) : origin;
        if (FindStagePoint(start, direction) is not { } point) return;

        // This has to come before the point is added, since the count so far is the index of the
        // icon to hide.
        ShowChoice(attackPointList.Count, camera.Transform, origin + direction * MarkerDistance);
        attackPointList.Add(point);
    }

    /// <summary>
    /// Fills the list up to AutoAttackCount with one point, found below the last chosen place or,
    /// without one, ahead of the hero. After two choices, three more attacks go to the second
    /// place. If no ground is found, the list stays as it is, and an empty one means no attack.
    /// </summary>
    private void AimAutomatically()
    {
        Vector3 aim = attackPointList.Count > 0 ? attackPointList[^1] : Transform.Position + Transform.Forward * AutoAttackDistance;

        // Before a brink there is no ground ahead, and the hero's own place has to do.
        if ((FindStagePoint(aim with { Y = rayOriginY }, -Vector3.UnitY)
            ?? FindStagePoint(Transform.Position with { Y = rayOriginY }, -Vector3.UnitY)) is not { } point) return;
        while (attackPointList.Count < AutoAttackCount) attackPointList.Add(point);
    }

    /// <summary>The highest, other than on lamps and roofs.</summary>
    private Vector3? FindStagePoint(Vector3 origin, Vector3 direction)
    {
        // The hits are compared by height, so their order in the buffer does not matter. While
        // highest is null the comparison is false, and the first hit that is allowed gets taken.
        int count = Physics.RayCastAll(origin, direction, raycastHits, mask: LayerFlag.Default, triggers: TriggerHits.Ignore);
        Vector3? highest = null;
        foreach (RayHit hit in raycastHits.AsSpan(0, count))
            if (hit.SceneObject.Tag is not ("LandPoint" or "Roof") && !(highest?.Y >= hit.Point.Y)) highest = hit.Point;
        return highest;
    }

    /// <summary>
    /// The warning and the bomb are effects at the same place, WaitForBomb apart. The bullet inside
    /// the bomb gets the damage skill, not the lock-on skill.
    /// </summary>
    private IEnumerator AttackAt(Vector3 pos)
    {
        SkillFx.At(pos, Quaternion.Identity, WorldAlertFxName).DressFor(heroControl);
        yield return new WaitSeconds(WaitForBomb);

        SceneObject? bomb = SkillFx.At(pos, Quaternion.Identity, WorldBombFxName);
        bomb.DressFor(heroControl);
        if (bomb != null && bomb.TryGetComponentInChildren(out KyBattleSkillBullet? bullet))
            bullet.Setup(heroControl, damageSkillParamGrowth, null, 0, 0);
    }
}
