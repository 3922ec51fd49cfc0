using battle;

namespace Vandrix;

/// <summary>
/// A place that the teams take from each other. It grows while its owners stand on it, and shrinks while others work at its key;
/// at its smallest it is theirs. Every client lets it grow and shrink, but only the host says who guards and who has taken it.
/// </summary>
public sealed partial class KyStageLand : KyStageLandBase
{
    private const int Free = (int)EGroupId.Free;

    /// <summary>Heroes that are so much farther than the capture area reaches are forgotten, after so many frames.</summary>
    private const float PruneMargin = 5;
    private const int PruneFrames = 30;

    /// <summary>The radius of its ground, freshly taken and fully grown.</summary>
    public float m_minAreaSize = 5, m_maxAreaSize = 20;
    public Animator? m_Animator;

    /// <summary>What heroes aim at.</summary>
    public SceneObject? m_goAlive;

    /// <summary>As large as its ground: the trigger, round or square, and what shows it.</summary>
    public CapsuleCollider? m_postAreaColliderCapsule;
    public BoxCollider? m_postAreaColliderBox;
    public Transform? m_postAreaTransform;
    public Graphic[] m_teamColorUI = [];
    public KyStageLandArea? m_captureArea;

    /// <summary>Somebody else stands on it; its owners do. The host decides both.</summary>
    internal bool m_isCapturing, m_isGuarding;

    /// <summary>It has shrunk in this frame.</summary>
    internal bool m_isCapturingLand;
    internal int m_capturingGroupId = Free;

    /// <summary>The owner, once the key has turned.</summary>
    public int m_completeGroupId = Free;
    public KyBattleHeroControl? m_lastCapturedHeroLink;

    private readonly List<KyBattleObject> m_enterObjectList = [];
    private readonly List<KyBattleHeroControl> m_enterCaptureObjectList = [];
    private bool m_isUpdateEnterList;
    private int m_enterListCheckingFrame;
    private int m_lastGroupId = Free;
    private float m_countDownTimer, m_areaSize = 1;
    private int m_guardingCount;

    public int LandId => m_Id;
    public new int GroupId { get => m_GroupId; set => m_GroupId = value; }
    public int LastGroupId => m_lastGroupId;
    public int CompleteGroupId => m_completeGroupId;
    public int CapturingGroupId => m_capturingGroupId;
    public KyBattleHeroControl? LastCapturedHeroLink => m_lastCapturedHeroLink;
    public Animator? AnimatorLink => animator;
    public SceneObject? Target { get => m_goAlive; set => m_goAlive = value; }
    public Graphic[] ColorUI { get => m_teamColorUI; set => m_teamColorUI = value; }
    public bool IsInitializeFx { get; set; }

    public bool IsCapturing => m_isCapturing;
    public bool IsGuarding => m_isGuarding;
    public bool IsCapturingLand => m_isCapturingLand;
    public bool IsCapturingArea => m_isCapturing && !m_isGuarding;
    public bool IsGuardingArea => m_isGuarding && KeyState == OnHash;
    public bool IsAlliesOnlyArea => IsGuardingArea && !m_isCapturing;
    public bool IsIncraseArea => IsAlliesOnlyArea && !IsAreaSizeSpreadLock;

    /// <summary>Its radius.</summary>
    public float AreaSize { get => m_areaSize; set => m_areaSize = value; }
    public float MinAreaSize => m_minAreaSize;
    public float MaxAreaSize => m_maxAreaSize * GetAreaSizeMaxRate(KyBattlePlayerManager.ConvertGroupIndex(m_GroupId));
    public bool IsAreaSizeMax => m_areaSize >= MaxAreaSize;

    /// <summary>Seconds for which its owners cannot guard it.</summary>
    public float CooldownTimer { get => m_countDownTimer; set => m_countDownTimer = value; }

    /// <summary>How often it has become guarded.</summary>
    public int GuardingCount { get => m_guardingCount; set => m_guardingCount = value; }

    protected override void onAwake()
    {
        base.onAwake();
        SetObjectInfo(TARGET_TYPE.LAND, m_Id, m_GroupId, 0);
        m_lastGroupId = m_completeGroupId = m_GroupId;
    }

    protected override void onStart()
    {
        base.onStart();
        if (m_Animator != null) animator = m_Animator;
        if (!KyBattleController.IsValid) return;
        m_areaSize = m_minAreaSize;
        UpdateAreaSize();
    }

    protected override void onUpdate()
    {
        base.onUpdate();
        float dt = KyGameTimer.Game.deltaTime;
        TellKey();
        UpdateLandBuffDebuff();
        ApplyLandBuffDebuff();
        UpdateSpreadLock(dt);
        UpdateKeyColor(dt);
        m_areaSubSpeed = 0;
        if (!KyBattleController.IsValid) return;

        if (m_isUpdateEnterList || m_enterObjectList.Count > 0) CheckCapture();
        m_isUpdateEnterList = false;
        UpdateSync(dt);
        m_countDownTimer = MathF.Max(0, m_countDownTimer - dt);
        if (KyBattleController.IsGameRunning) PruneCaptureArea();
        UpdateCaptureAnimation();
        if (KyBattleController.IsGameEnded || KyBattleController.IsGameExit)
        {
            StopGrowthSound();
            AllRemoveLandBuffDebuff();
        }
        else UpdateSize(dt);
    }

    protected override void DisablingStep() => StopGrowthSound();

    public void SetCapturable(bool isCapturable)
    {
        if (m_captureArea != null) m_captureArea.SceneObject.SetActive(isCapturable);
    }

    public void OnEnter(KyBattleObject aObj)
    {
        if (!IsIn(aObj)) m_enterObjectList.Add(aObj);
        m_isUpdateEnterList = true;
    }

    public void OnLeave(KyBattleObject aObj)
    {
        m_enterObjectList.Remove(aObj);
        m_isUpdateEnterList = true;
    }

    public bool IsIn(KyBattleObject? aObj) => aObj != null && m_enterObjectList.Contains(aObj);

    public void OnEnterCaptureArea(KyBattleHeroControl aHero)
    {
        if (!IsInCaptureArea(aHero)) m_enterCaptureObjectList.Add(aHero);
        m_enterListCheckingFrame = 0;
    }

    public void OnLeaveCaptureArea(KyBattleHeroControl aHero)
    {
        m_enterCaptureObjectList.Remove(aHero);
        m_enterListCheckingFrame = 0;
    }

    public bool IsInCaptureArea(KyBattleHeroControl aHero) => m_enterCaptureObjectList.Contains(aHero);
    public bool IsMaxAreaSize() => IsAreaSizeMax;

    /// <summary>The gauges of this group's heroes fill here.</summary>
    public bool CanAddSkillGauge(int aGroupId) => m_GroupId == aGroupId && IsAlliesOnlyArea;

    /// <summary>Trigger and picture follow the size.</summary>
    public void UpdateAreaSize()
    {
        float reach = MathF.Max(m_areaSize, Radius + KyBattleParam.Instance.CAPTURE_GUARD_AREA_SIZE_MIN);
        if (m_postAreaColliderCapsule != null) m_postAreaColliderCapsule.Radius = reach;
        if (m_postAreaColliderBox != null) m_postAreaColliderBox.Size = new Vector3(2 * reach, m_postAreaColliderBox.Size.Y, 2 * reach);
        if (m_postAreaTransform != null) m_postAreaTransform.LocalScale = new Vector3(2 * m_areaSize, 1, 2 * m_areaSize);
    }

    /// <summary>Turns the key without a capture, as the lobby does.</summary>
    public void StartKeyInAnimation()
    {
        if (animator == null) return;
        m_isGuarding = true;
        trg_capture();
    }

    public void StartKeyOutAnimation()
    {
        if (animator == null) return;
        m_isGuarding = false;
        Resettrg_capture();
    }

    /// <summary>Without effect: the stage's scene tells these.</summary>
    public static void SetLandInfo(int aId, float aMinSize, float aMaxSize) { }

    private void TellKey()
    {
        if (animator == null) return;
        bool_on = m_isGuarding && !m_isCaptureAnimationDelay;
        bool_cooldown = m_countDownTimer > 0;
        bool_capturing = IsCapturingArea && m_enterCaptureObjectList.Count > 0;
    }

    /// <summary>A hero that is switched off or warped away leaves a trigger without a word.</summary>
    private void PruneCaptureArea()
    {
        if (++m_enterListCheckingFrame < PruneFrames) return;
        m_enterListCheckingFrame = 0;
        float reach = (m_captureArea == null ? 0 : m_captureArea.Radius) + PruneMargin;
        for (int i = m_enterCaptureObjectList.Count - 1; i >= 0; i--)
        {
            KyBattleHeroControl hero = m_enterCaptureObjectList[i];
            if (hero != null && (hero.IsInCapturing || hero.IsPrepareCapturing)) continue;
            if (hero == null || Vector3.Distance(hero.Transform.Position, Transform.Position) >= reach)
                m_enterCaptureObjectList.RemoveAt(i);
        }
    }

    private void UpdateSize(float dt)
    {
        UpdateSizeChange(dt);
        m_isCapturingLand = false;
        if (IsIncraseArea && !IsAreaSizeMax) Grow(dt);
        else StopGrowthSound();
        if (m_isGuarding) m_capturingHeroList.Clear();
        else Shrink(dt);
    }

    /// <summary>The host's last word changes along, so that only a drift shows against it.</summary>
    private void AddSize(float metres)
    {
        m_areaSize += metres;
        m_syncParam?.areaSize += metres;
    }
}
