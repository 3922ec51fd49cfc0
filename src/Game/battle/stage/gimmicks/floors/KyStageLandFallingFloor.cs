using battle;

namespace Vandrix;

/// <summary>
/// A floor that falls away piece by piece when its time has come, stays open for a while, and comes back. It runs by itself on every
/// client; the host's word corrects it.
/// </summary>
public sealed partial class KyStageLandFallingFloor : KyStageLandFallingFloorBase
{
    private const int PARAM_FALLINGFLOOR_PT_RANDOM_ANIMATION = 625820325;

    /// <summary>What heroes stand on, and what keeps paths off the fallen part: the one shrinks as the other grows.</summary>
    public Transform? blueFloorCollider, redFloorCollider, blueFloorObstacle, redFloorObstacle;
    public ScaleDir colliderScaleDir;

    /// <summary>Where the pieces lie, in the order in which they fall.</summary>
    public Vector3[] fallingFloorBluePosList = [], fallingFloorRedPosList = [];

    /// <summary>Seconds: until the first fall, open, and closed from then on.</summary>
    public float startFallTime, fallingTime = 10, nextFallTime = 60;

    /// <summary>It rests when its next change would come after the end of the battle.</summary>
    public bool isGameFinalStopTimer;

    /// <summary>Below this height heroes fall to their death.</summary>
    public float fallingDeathHeight = -50;

    /// <summary>
    /// Computer players leave the floor so many seconds before it falls, and go round it unless that is so many times as far.
    /// </summary>
    private const float Foresight = 6, LooseToll = 5;

    private readonly List<NavCurrent> m_ways = [];
    private Vector3 blueFloorColliderScale = Vector3.One, redFloorColliderScale = Vector3.One;
    private float colliderScaleFactor = 1;
    private float fallTimer;
    private int syncFloorIndex, preStateHash;

    public enum ScaleDir { X = 0, Z = 1 }
    public enum EventType { Open = 0, Close = 1 }

    public float FallTimer => fallTimer;

    /// <summary>How many pieces have fallen.</summary>
    public int SyncFloorIndex
    {
        get => syncFloorIndex;
        set => FloorEvent(value, EventType.Open);
    }

    public int CurrentAnimatorStateHash => Reading.Hash;
    public float CurrentAnimatorNormalizedTime => Reading.NormalizedTime;
    public float CurrentAnimatorRestTime => Reading.Rest;
    public bool IsChangeState => preStateHash != CurrentAnimatorStateHash;

    public bool CanUpdate =>
        KyBattleController.IsValid && KyBattleController.IsGameStarted && !KyBattleController.IsGameEnded
        && (!isGameFinalStopTimer || fallTimer < KyBattleController.GameTimer);

    private bool IsGivingWay =>
        IsStableClosed(CurrentAnimatorStateHash) ? fallTimer < Foresight && CanUpdate : syncFloorIndex < fallingFloorBluePosList.Length;
    private AnimatorReading Reading => AnimatorReading.Of(animator);

    public void SetFallingFloorId(int index) => SetObjectInfo(TARGET_TYPE.FALLFLOOR, index, (int)EGroupId.Free, 0);

    /// <summary>The clips of the floor tell which piece falls, and which comes back.</summary>
    public void OpenEvent(int index) => FloorEvent(index, EventType.Open);
    public void CloseEvent(int index) => FloorEvent(Math.Max(0, index - 1), EventType.Close);

    public void FloorEvent(int index, EventType type)
    {
        syncFloorIndex = index;
        if (fallingFloorObject == null) return;
        AudioClip? sound = type == EventType.Close
            ? index % 2 == 0 ? closeFloorSe : null
            : openFloorSeList.Length == 0 ? null : openFloorSeList[Randoms.Range(0, openFloorSeList.Length)];
        ShowPiece(fallingFloorBluePosList, index, m_fallingBlue, sound);
        ShowPiece(fallingFloorRedPosList, index, m_fallingRed, sound);
        FloorEventAfter(index);
    }

    /// <summary>Whether the ground at a place is a part of this floor that will soon be gone.</summary>
    public bool IsGivingWayAt(Vector3 place) =>
        IsGivingWay && (IsOn(blueFloorCollider, place) || IsOn(redFloorCollider, place));

    protected override void onStart()
    {
        base.onStart();
        if (blueFloorCollider != null) blueFloorColliderScale = blueFloorCollider.LocalScale;
        if (redFloorCollider != null) redFloorColliderScale = redFloorCollider.LocalScale;
        colliderScaleFactor = 1f / Math.Max(1, fallingFloorBluePosList.Length);
        if (KyBattleParam.IsValid)
            KyBattleParam.Instance.RESTRICTED_PARAM = KyBattleParam.Instance.RESTRICTED_PARAM with { Y = fallingDeathHeight };
        fallTimer = bool_fallingFloor_close ? startFallTime : fallingTime;
        preStateHash = CurrentAnimatorStateHash;
        ShowOpening(preStateHash);
        FloorEventAfter(IsStableClosed(preStateHash) ? 0 : fallingFloorBluePosList.Length);
        foreach (Transform? side in (ReadOnlySpan<Transform?>)[blueFloorCollider, redFloorCollider])
            if (side != null && side.SceneObject.TryGetComponent(out NavCurrent? ways)) m_ways.Add(ways);
        StartRoutine(Register());
    }

    protected override void onUpdate()
    {
        base.onUpdate();
        if (!CanUpdate) return;
        int state = CurrentAnimatorStateHash;
        if (state == CloseLoopHash && syncFloorIndex != 0 && KyBattleController.IsHost()) CloseEvent(0);
        UpdateSignals(state);
        if (fallTimer <= 0) Turn();
        ShowOpening(state);
        PlayCountDownFloorObject(state);
        foreach (NavCurrent ways in m_ways) ways.Toll = IsGivingWay ? LooseToll : 1;
    }

    protected override void AfterFrameStep()
    {
        if (!CanUpdate) return;
        fallTimer = MathF.Max(0, fallTimer - KyGameTimer.Game.deltaTime);
        preStateHash = CurrentAnimatorStateHash;
    }

    private static bool IsOn(Transform? side, Vector3 place)
    {
        const float Above = 2;
        if (side == null || !side.SceneObject.TryGetComponent(out BoxCollider? box)) return false;
        Vector3 inside = side.InverseTransformPoint(place) - box.Center;
        return MathF.Abs(inside.X) * 2 < box.Size.X && MathF.Abs(inside.Z) * 2 < box.Size.Z && inside.Y > 0 && inside.Y < Above;
    }

    private static void ScaleFloorCollider(Transform collider, Transform? obstacle, Vector3 saved, ScaleDir direction, float left)
    {
        Vector3 Scaled(float share) => direction == ScaleDir.X ? saved with { X = saved.X * share } : saved with { Z = saved.Z * share };
        collider.LocalScale = Scaled(left);
        if (obstacle != null) obstacle.LocalScale = Scaled(MathF.Max(0, 1 - left));
    }

    /// <summary>It lies there, and nothing says that it is to fall.</summary>
    private bool IsStableClosed(int state) => state == CloseLoopHash && !bool_fallingFloor_open;

    private System.Collections.IEnumerator Register()
    {
        while (!KyBattleController.IsReadyStage()) yield return null;
        KyBattleController.RegistStageSyncObject(this);
    }

    /// <summary>Its time is up: it opens, or closes again.</summary>
    private void Turn()
    {
        bool opens = bool_fallingFloor_close;
        SetFlags(opens);
        fallTimer = opens ? fallingTime : nextFallTime;
        if (opens) return;
        for (int i = 0; i < Math.Min(closeFloorSeList.Length, closeFloorSePosList.Length); i++)
            KyAudioManager.PlaySe3DGlobal(closeFloorSeList[i], closeFloorSePosList[i]);
    }

    private void SetFlags(bool opens)
    {
        bool_fallingFloor_close = !opens;
        bool_fallingFloor_open = opens;
    }

    private void FloorEventAfter(int index)
    {
        float left = 1 - colliderScaleFactor * index;
        if (blueFloorCollider != null)
            ScaleFloorCollider(blueFloorCollider, blueFloorObstacle, blueFloorColliderScale, colliderScaleDir, left);
        if (redFloorCollider != null)
            ScaleFloorCollider(redFloorCollider, redFloorObstacle, redFloorColliderScale, colliderScaleDir, left);
        SetActive(blueFloorCollider, index < fallingFloorBluePosList.Length);
        SetActive(redFloorCollider, index < fallingFloorRedPosList.Length);
        SetActive(blueFloorObstacle, index != 0);
        SetActive(redFloorObstacle, index != 0);
    }

    private static void SetActive(Transform? part, bool isActive)
    {
        if (part != null) part.SceneObject.SetActive(isActive);
    }
}
