namespace Vandrix;

// What is seen and heard of a floor that falls.
public sealed partial class KyStageLandFallingFloor
{
    /// <summary>Appears where a piece falls or comes back, in one of so many ways.</summary>
    public SceneObject? fallingFloorObject;
    public int fallingFloorAnimRandomMax;

    /// <summary>Warn on every piece that the floor is about to open, or to close.</summary>
    public SceneObject? countdownFloorObjectToOpen, countdownFloorObjectToClose;

    /// <summary>Its seconds are theirs.</summary>
    public KyStageLandFallingFloorSignalBase? countDownRefSignal;
    public KyStageLandFallingFloorSignalBase?[] fallingFloorSignals = [];

    public AudioClip[] openFloorSeList = [];
    public AudioClip? closeFloorSe;

    /// <summary>Heard at these places when the floor begins to close.</summary>
    public AudioClip[] closeFloorSeList = [];
    public Vector3[] closeFloorSePosList = [];

    /// <summary>Shown while the floor does not lie still.</summary>
    public SceneObject?[] visibleObjectsWhenFalling = [];

    private readonly List<(SceneObject Object, Animator? Animator)> m_fallingBlue = [], m_fallingRed = [];
    private readonly List<(SceneObject Object, Animator? Animator)> m_openWarningBlue = [], m_openWarningRed = [];
    private readonly List<(SceneObject Object, Animator? Animator)> m_closeWarningBlue = [], m_closeWarningRed = [];
    private bool isCountdownStarted;

    private void UpdateSignals(int state)
    {
        bool isClosed = IsStableClosed(state);
        foreach (KyStageLandFallingFloorSignalBase? signal in fallingFloorSignals)
        {
            if (signal == null) continue;
            signal.SetPassableState(isClosed && fallTimer > signal.CountDownSeconds);
            signal.SetFallingTimer(isClosed ? fallTimer : 0);
        }
    }

    private void ShowOpening(int state) => YbUtility.SetIsSceneObjectActiveArray(visibleObjectsWhenFalling, !IsStableClosed(state));

    /// <summary>Once for each countdown.</summary>
    private void PlayCountDownFloorObject(int state)
    {
        if (countDownRefSignal == null) return;
        bool counts = fallTimer <= countDownRefSignal.CountDownSeconds;
        if (counts && !isCountdownStarted)
        {
            bool closes = !IsStableClosed(state);
            SceneObject? warning = closes ? countdownFloorObjectToClose : countdownFloorObjectToOpen;
            foreach (Vector3 place in fallingFloorBluePosList)
                SetFloorObject(place, closes ? m_closeWarningBlue : m_openWarningBlue, warning);
            foreach (Vector3 place in fallingFloorRedPosList)
                SetFloorObject(place, closes ? m_closeWarningRed : m_openWarningRed, warning);
        }
        isCountdownStarted = counts;
    }

    private void ShowPiece(Vector3[] places, int index, List<(SceneObject, Animator?)> pool, AudioClip? sound)
    {
        if (index >= places.Length) return;
        SetFloorObject(places[index], pool, fallingFloorObject);
        if (sound != null) KyAudioManager.PlaySe3DGlobal(sound, places[index]);
    }

    /// <summary>They switch themselves off when they are done, and are then used again.</summary>
    private void SetFloorObject(Vector3 place, List<(SceneObject Object, Animator? Animator)> pool, SceneObject? template)
    {
        if (template == null) return;
        int free = pool.FindIndex(static made => made.Object != null && !made.Object.ActiveSelf);
        if (free < 0)
        {
            SceneObject made = Copy(template, Transform);
            made.Transform.Rotation = Quaternion.Identity;
            free = pool.Count;
            pool.Add((made, made.GetComponent<Animator>()));
        }
        (SceneObject piece, Animator? pieceAnimator) = pool[free];
        piece.Transform.Position = place;
        piece.SetActive(true);
        if (pieceAnimator != null)
            pieceAnimator.SetInteger(PARAM_FALLINGFLOOR_PT_RANDOM_ANIMATION, Randoms.Range(1, Math.Max(1, fallingFloorAnimRandomMax) + 1));
    }
}
