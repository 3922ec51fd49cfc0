using System.Collections;

namespace Vandrix;

/// <summary>A hero's body: its rigid body, model and animator. It moves only when asked to.</summary>
/// <remarks>It runs after the hero's control, which compares the animator's state with the one that the body noted a frame ago.</remarks>
[StepOrder(10)]
public sealed partial class KyBattleHero : WalkingBody
{
    public float m_shadowScale = 1;

    /// <summary>A hook that catches it in its action also takes the speed that the action has given it.</summary>
    public bool StopsWhenHooked;

    /// <summary>It is nowhere near its place during its special.</summary>
    public bool LeavesInSpecial;

    [NotInTemplate] public YbLinkModel m_Model = null!;

    private bool m_isHitStop, m_hitStopTimerCompletion;
    private float m_hitstopTimer, m_hitstopTime;

    public bool IsAway => LeavesInSpecial && IsSpecialAttaking();

    protected override SceneObject? ModelObject => m_Model.InstancedSceneObject;

    protected override void onAwake()
    {
        base.onAwake();
        m_Model = GetComponent<YbLinkModel>()!;
    }

    public void Init(KvBattleHeroAnimationEventReceiver? aReceiver, KvBattleHeroCustomEventReceiver? aCustomEventReceiver) =>
        StartRoutine(WaitInit(aReceiver, aCustomEventReceiver));

    public override bool CheckHeight(float aDistY)
    {
        float height = Height * Transform.LocalScale.Y;
        return aDistY <= 1.5f * height && aDistY + 0.05f >= -height;
    }

    /// <summary>Holds the animator for so many seconds of the body's own time.</summary>
    /// <param name="hitStopTimerCompletion">lengthens the stop that runs, and carries what it overshoots into the next one</param>
    public void HitStop(float aTime, bool hitStopTimerCompletion = false)
    {
        m_isHitStop = true;
        m_hitStopTimerCompletion = hitStopTimerCompletion;
        if (hitStopTimerCompletion)
        {
            m_hitstopTime += aTime;
            return;
        }
        Model.Speed = 0;
        m_hitstopTime = aTime;
        m_hitstopTimer = 0;
    }

    public bool IsInHitStop() => m_isHitStop;

    public void ResetHitStopTimer()
    {
        if (!m_isHitStop) m_hitstopTimer = 0;
    }

    public override void StopAnimationByFreezeDebuff()
    {
        if (bool_dead && (Model.IsInTransition(0) || IsName(GameStartWaitHash))) return;
        KyBattleHeroControl? player = KyBattleController.GetPlayerHero(Id);
        bool isLocal = player != null && player.IsLocalPlayer;
        if (Hp == 0 && isLocal) return;
        if (player != null && player.Rule.StopsTime && (IsSpecialAttaking() || IsSpecialAttackEnding())) return;
        if (!CheckPendingFreeze(isLocal)) base.StopAnimationByFreezeDebuff();
    }

    /// <summary>The copy of an invincible hero goes on moving until its owner has frozen it as well.</summary>
    public bool CheckPendingFreeze(bool isLocal) => m_remotePendingFreeze = IsMuteki(checkMutekiTimer: true) && !isLocal;

    protected override void onUpdate()
    {
        base.onUpdate();
        if (!IsReady()) return;
        float dt = deltaTime;
        UpdateMoveAmounts();
        UpdateHitStop(dt);
        if (!m_IsGrounded) HandleAirborneMovement();
        UpdateProbeOfHeroAction();
        UpdateAnimator(dt);
        NoteState();
        UpdateBuffDebuff();
        UpdateStash(dt);
    }

    private IEnumerator WaitInit(KvBattleHeroAnimationEventReceiver? aReceiver, KvBattleHeroCustomEventReceiver? aCustomEventReceiver)
    {
        while (m_Model.InstancedSceneObject == null) yield return null;
        BindModel(m_Model.InstancedSceneObject, aReceiver, aCustomEventReceiver);
    }

    private void UpdateHitStop(float dt)
    {
        if (Model.IsInTransition(0)) m_hitstopTimer = m_hitstopTime;
        if (!m_isHitStop) return;
        if (!m_hitStopTimerCompletion) m_hitstopTimer += dt;
        if (m_hitstopTimer >= m_hitstopTime)
        {
            Model.Speed = base.animSpeed;
            m_hitstopTimer = m_hitStopTimerCompletion ? m_hitstopTimer - m_hitstopTime : 0;
            m_hitstopTime = 0;
            m_isHitStop = false;
            return;
        }
        m_heroAnim.SetAnimatorStateLength();
        Model.Speed = 0;
        if (m_hitStopTimerCompletion) m_hitstopTimer += dt;
    }
}
