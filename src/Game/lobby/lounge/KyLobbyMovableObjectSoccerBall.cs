using common;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>The lounge's football. The host's ball decides what a goal is.</summary>
public sealed class KyLobbyMovableObjectSoccerBall : KyLobbyMovableObject
{
    private const float SecondsAfterGoal = 3;

    public float m_upPushRate = 1.2f, m_pullPowerRate = 0.06f;

    private readonly List<PushWork> m_pushList = [];
    private SphereCollider? m_collider;
    private bool m_isWaitRePop;

    /// <summary>The goal that the next sync tells of.</summary>
    private EGroupId m_goalGroupId;

    /// <summary>None has been heard of yet: those of before have been celebrated by others.</summary>
    private bool m_isScoreKnown;

    /// <summary>How often each team has scored since the lounge was opened.</summary>
    public int BlueScore { get; private set; }

    /// <inheritdoc cref="BlueScore"/>
    public int RedScore { get; private set; }

    /// <summary>A push that works for a while; without a timer it works at once.</summary>
    private record struct PushWork(Vector3 push_vec, float timer);

    protected override void onAwake()
    {
        base.onAwake();
        m_collider = GetComponent<SphereCollider>();
        m_radius = m_dischargeRadius = m_collider != null ? m_collider.Radius : 0.5f;
        m_height = m_radius * 2;
    }

    protected override void playReaction(ref AttackParam attack, ref KySkillParamGrowth.Parameter parameter)
    {
        if (parameter.skillType == (int)SKILL_PULL)
        {
            Vector3 way = attack.from_pos - attack.to_pos;
            float distance = MathF.Max(0, way.Length() - (attack.owner != null ? attack.owner.Radius : 0) - Radius);
            m_pushList.Add(new PushWork(way.Normalized() * (distance * m_pullPowerRate / Time.FixedStep), 0));
            return;
        }
        Vector3 push = default;
        float rate = 1, time = 0;
        KyBattleUtility.CalcPushParam(this, ref attack, ref parameter, ref push, ref rate, ref time);
        push.Y *= m_upPushRate;
        m_pushList.Add(new PushWork(push * rate, time));
    }

    protected override void FixedStep()
    {
        base.FixedStep();
        float dt = Time.FixedStep * timeScale;
        Vector3 sum = default;
        for (int i = m_pushList.Count - 1; i >= 0; i--)
        {
            (Vector3 push, float timer) = m_pushList[i];
            sum += timer > 0 ? push * dt : push;
            if (timer - dt > 0) m_pushList[i] = new PushWork(push, timer - dt);
            else m_pushList.RemoveAt(i);
        }
        if (sum != Vector3.Zero) AddForce(sum);
    }

    protected override void onRePop() => m_pushList.Clear();

    // Goals

    protected override void TriggerStayStep(Collider other)
    {
        base.TriggerStayStep(other);

        // A client that has just become the host may find the ball in a goal already.
        if (!m_isWaitRePop && IsHost && other.SceneObject.Tag == KyLobbySoccerGoal.GoalTag)
            Score(other.GetComponentInParent<KyLobbySoccerGoal>());
    }

    private void Score(KyLobbySoccerGoal? goal)
    {
        if (goal == null) return;
        m_goalGroupId = goal.GroupId;
        if (goal.GroupId == EGroupId.Red) BlueScore++;
        else RedScore++;
        goal.OnGoal();
        RePopLater();
    }

    private void RePopLater()
    {
        m_isWaitRePop = true;
        this.CallAfterTime(SecondsAfterGoal, () =>
        {
            RePop();
            m_isWaitRePop = false;
        });
    }

    public override MovableObjectInfo GetInfo()
    {
        MovableObjectInfo info = GetInfoDontClearGoalGroupId();
        info.goalGroupId = (int)m_goalGroupId;
        m_goalGroupId = EGroupId.None;
        return info;
    }

    public MovableObjectInfo GetInfoDontClearGoalGroupId()
    {
        MovableObjectInfo info = base.GetInfo();
        (info.blueScore, info.redScore) = (BlueScore, RedScore);
        return info;
    }

    public override void SetInfo(MovableObjectInfo info)
    {
        base.SetInfo(info);
        if (IsHost) return;

        // Where the word of a goal was lost, the score tells of it.
        var scored = (EGroupId)info.goalGroupId;
        if (m_isScoreKnown && scored is not (EGroupId.Blue or EGroupId.Red))
            scored = info.blueScore > BlueScore ? EGroupId.Red : info.redScore > RedScore ? EGroupId.Blue : EGroupId.None;
        BlueScore = info.blueScore;
        RedScore = info.redScore;
        m_isScoreKnown = true;
        if (m_isWaitRePop || scored is not (EGroupId.Blue or EGroupId.Red)) return;

        KyLobbySoccerGoalManager.OnGoal((int)scored);
        RePopLater();
    }
}
