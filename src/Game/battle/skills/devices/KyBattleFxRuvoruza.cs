/*
 * Runs a state machine, one step a frame. FrameStep does nothing until SetUp has given it an
 * owner; then it advances the timers, lets Think choose the next state and lets Place turn state
 * and timer into a position. The loop is idle, leap up, leap down, wallow, idle. When no free land
 * is left it goes to GS_BUG_COMPLETE, which does not lead back into the loop but on to the two
 * GS_NORMAL states. PrepareSync and ApplySync carry target and place between clients, while each
 * client keeps its own m_state.
 */
using static Vandrix.KyBattleFxRuvoruza.RuvoruzaState;

namespace Vandrix;

/// <summary>
/// A strayed calf that leaps from free land to free land and muddies each. With none left it circles, and is clean again once all
/// lands have an owner. Every client runs it; the owner's corrects the others.
/// </summary>
public sealed class KyBattleFxRuvoruza : Component, ISynchronizableSkillRangeComponent
{
    private const float ShortOfLand = 2;

    /// <summary>
    /// m_moveTime covers both halves of a leap. The mud is thrown halfway through m_captureTime:
    /// with 3, after 1.5 seconds.
    /// </summary>
    public float m_idleInterval = 2, m_moveTime = 2, m_captureTime = 3, m_normalIdleInterval = 2, m_normalMoveTime = 2;

    /// <summary>How high it bobs, in how many radians a second; how high it leaps.</summary>
    public float m_randomYPos = 1, m_randomYSpeed = 1, m_warpYPos = 10;

    /// <summary>How fast it sinks, and how far, to wallow or to circle.</summary>
    public float m_captuerYPosSpeed = 2, m_captuerYPos = -1;

    /// <summary>Degrees a second; metres.</summary>
    public float m_normalLoopSpeed = 5, m_normalLoopRadius = 4;

    public SceneObject? m_bugCaptureRuvoruza, m_bugMoveRuvoruza, m_normalRuvoruza;

    private KyBattleHeroControl? m_owner;
    private KySkillParamGrowth m_skillParamGrowth = null!;
    private List<float> m_param = [];
    private KyStageLand? m_target;
    private RuvoruzaState m_state;
    /// <summary>
    /// m_syncPosition is the goal and m_referencePos follows it; bobbing, leap and circle are added
    /// on top in Place and not written back to either.
    /// </summary>
    private Vector3 m_syncPosition, m_referencePos;
    private float m_stateTimer, m_elapsedTime, m_adjustYPos, m_normalRuvoruzaRadius, m_normalRuvoruzaDegree;
    private int m_cardId;

    /// <summary>Counts the steps of its owner's calf, whichever client runs that.</summary>
    private int m_stateCnt;

    public enum RuvoruzaState
    {
        /// <summary>
        /// The order matters: Place takes every state from GS_BUG_CAPTURE on as a sunken one, and
        /// PrepareSync sends the number.
        /// </summary>
        GS_BUG_IDLE, GS_BUG_MOVE_BEF, GS_BUG_MOVE_AFT, GS_BUG_CAPTURE, GS_BUG_COMPLETE, GS_NORMAL_IDLE, GS_NORMAL_MOVE,
    }

    private bool IsClean => m_state is GS_NORMAL_IDLE or GS_NORMAL_MOVE;

    /// <summary>
    /// A land that is muddied already does not count although nobody owns it; otherwise the calf
    /// would choose the same nearest land again and again.
    /// </summary>
    public static bool IsFreeLand(KyStageLand land)
    {
        foreach (KyBattleLandBuffDebuff entry in land.GetLandBuffDebuffList())
            if (entry.EffectId == (int)MASTER_CARD_ID.SKILL_FREELAND_PURPLE) return false;
        return land.GroupId == (int)EGroupId.Free;
    }

    public void SetUp(KyBattleHeroControl owner, KySkillParamGrowth skillParamGrowth, float purpleDuration, float dotDamageTime,
        float dotDamageRate, int cardId)
    {
        (m_owner, m_skillParamGrowth, m_cardId, m_elapsedTime) = (owner, skillParamGrowth, cardId, 0);
        m_param = [];
        m_param.AddEffect(MASTER_CARD_ID.SKILL_FREELAND_PURPLE, purpleDuration);
        m_param.AddRange(EffectList.Of(
            MASTER_CARD_ID.SKILL_FREELAND_DAMAGE_OVER_TIME, skillParamGrowth.SkillParamLink!.id, dotDamageTime, dotDamageRate));
        ShowModel(m_bugCaptureRuvoruza);
        Transform.LocalRotation = ShowFx.AboutTurn;
        // Place puts the calf at m_referencePos in each frame, so both start where it stands; left
        // at zero they would take it to the origin.
        m_referencePos = m_syncPosition = Transform.Position;
    }

    public int ChatStartId() => (int)m_skillParamGrowth.Skill02Param01;
    public int ChatEndId() => (int)m_skillParamGrowth.Skill02Param02;

    /// <summary>Of two as near, the first of the stage.</summary>
    public KyStageLand? GetNearFreeLand()
    {
        KyStageLand? nearest = null;
        float least = float.MaxValue;
        foreach (KyStageLand land in KyBattleController.GetAllLandPoint() ?? [])
        {
            float distance = Vector3.DistanceSquared(land.Transform.Position, Transform.Position);
            if (distance < least && IsFreeLand(land)) (nearest, least) = (land, distance);
        }
        return nearest;
    }

    /// <summary>
    /// Stops 2 short on the level but takes the land's height: from (0, 0, 0) to a land at (10, 1,
    /// 0) it gives (8, 1, 0).
    /// </summary>
    public Vector3 GetMovePosition(Vector3 targetPos) =>
        targetPos - ShortOfLand * ((targetPos - Transform.Position) with { Y = 0 }).Normalized();

    public void StartMove(Vector3 targetPos)
    {
        // Sets both, so the calf is at the new place at once, at the top of its leap. ApplySync
        // sets only m_syncPosition, and the calf glides there.
        m_referencePos = m_syncPosition = targetPos;
        Transform.Rotation = Maths.LookRotation((targetPos - Transform.Position) with { Y = 0 });
    }

    public void SendLandPurple()
    {
        if (m_owner == null || m_target == null) return;
        var mud =
            new AttackParam { owner = m_owner.Hero, sender = m_owner.Hero, attr = ATK_ATTR.SKILL, attr_ratio = 1, card_id = m_cardId };
        (mud.from_pos, mud.to_pos) = (m_owner.Transform.Position, m_target.Transform.Position);
        (mud.id, mud.param) = (m_owner.BattlePlayer.GetRoleType(), m_param);
        KyBattleController.NotifySkillAttack(m_owner, ref mud, m_skillParamGrowth, [m_target], m_target);
    }

    public void EndEffect()
    {
        string name = IsClean ? "fx_skill_ruvoruza_break_team" : "fx_skill_ruvoruza_break_purple";
        SceneObject? effect = SkillFx.At(Transform.Position, Transform.Rotation, name);
        if (!IsClean || m_owner == null) return;
        KyBattleUtility.AdaptTeamColor(effect, m_owner.Hero.GroupColorId);
        if (ChatStartId() > 0 && KyBattleController.IsManualPlayer(m_owner) && !KyBattleController.IsReplayOrSpectate())
            KyBattleGuiChatManager.Remark(Randoms.Range(ChatStartId(), ChatEndId() + 1), true, m_owner.UserId, false);
    }

    public void PrepareSync(structure.SyncSkillObjInfo record) => record.ruvoruzaState = new structure.RuvoruzaState
    {
        state = (int)m_state,
        referencePos = m_referencePos.ToPosition(),
        target = m_target != null ? new structure.Target { type = (int)m_target.m_Type, id = m_target.m_Id } : null,
        stateCnt = m_stateCnt,
    };

    public void ApplySync(structure.SyncSkillObjInfo record)
    {
        // Drops records no newer than the own count, and all of them during the wallow, so that
        // the target cannot change under it. As the count is not raised then, a later record with
        // the same number still gets through.
        if (record.ruvoruzaState is not { } told || told.stateCnt <= m_stateCnt || m_state == GS_BUG_CAPTURE) return;
        m_stateCnt = told.stateCnt;
        m_target = KyBattleController.GetTargetObject(told.target) as KyStageLand;
        if (told.referencePos is { } place) m_syncPosition = place.ToVector3();
    }

    protected override void FrameStep()
    {
        if (!KyBattleController.IsValid || m_owner == null) return;
        float dt = KyGameTimer.Game.deltaTime;
        m_elapsedTime += dt;
        m_stateTimer += dt;
        ShowModel(IsClean ? m_normalRuvoruza : m_state == GS_BUG_CAPTURE ? m_bugCaptureRuvoruza : m_bugMoveRuvoruza);
        RuvoruzaState next = Think();
        if (next != m_state)
        {
            (m_state, m_stateTimer) = (next, 0);
            // Only the owner's client counts; the others take the number from ApplySync.
            if (m_owner.IsLocalPlayer) m_stateCnt++;
        }
        Place(dt);
    }

    private void ShowModel(SceneObject? shown)
    {
        foreach (SceneObject? model in (ReadOnlySpan<SceneObject?>)[m_bugCaptureRuvoruza, m_bugMoveRuvoruza, m_normalRuvoruza])
            if (model != null) model.SetActive(model == shown);
    }

    private RuvoruzaState Think()
    {
        switch (m_state)
        {
            case GS_BUG_IDLE:
                KyStageLand? land = GetNearFreeLand();
                // Asked before the wait is over, so the calf does not idle on when nothing is
                // left.
                if (land == null) return GS_BUG_COMPLETE;
                if (m_stateTimer <= m_idleInterval) break;
                m_target = land;
                return GS_BUG_MOVE_BEF;
            case GS_BUG_MOVE_BEF when m_stateTimer > m_moveTime / 2:
                // A record from before the owner's choice takes the target away.
                if (m_target == null) m_target = GetNearFreeLand();
                if (m_target != null) StartMove(GetMovePosition(m_target.Transform.Position));
                return GS_BUG_MOVE_AFT;
            case GS_BUG_MOVE_AFT when m_stateTimer > m_moveTime / 2: return GS_BUG_CAPTURE;
            case GS_BUG_CAPTURE when m_stateTimer > m_captureTime / 2:
                if (m_target != null && IsFreeLand(m_target)) SendLandPurple();
                // Clearing the target makes the throw happen once; the second half of the wallow
                // finds none and only waits.
                m_target = null;
                return m_stateTimer > m_captureTime ? GS_BUG_IDLE : m_state;
            case GS_BUG_COMPLETE when KyBattleController.GetCapturedLandNum((int)EGroupId.Free) == 0: return GS_NORMAL_MOVE;
            case GS_NORMAL_IDLE when m_stateTimer > m_normalIdleInterval: return GS_NORMAL_MOVE;
            case GS_NORMAL_MOVE when m_stateTimer > m_normalMoveTime: return GS_NORMAL_IDLE;
        }
        return m_state;
    }

    private void Place(float dt)
    {
        m_referencePos = Maths.Lerp(m_referencePos, m_syncPosition, dt);
        // Runs from 0 to 1 in each half. With m_moveTime 2 and m_warpYPos 10, half a second up
        // gives 5, the turn 10, half a second down 5 again.
        float leap = m_stateTimer / (m_moveTime / 2);
        float height = m_adjustYPos + m_state switch
        {
            GS_BUG_MOVE_BEF => m_warpYPos * leap,
            GS_BUG_MOVE_AFT => m_warpYPos * (1 - leap),
            _ => MathF.Sin(m_elapsedTime * m_randomYSpeed) * m_randomYPos,
        };
        if (m_state != GS_NORMAL_IDLE)
            m_adjustYPos = Maths.Lerp(m_adjustYPos, m_state >= GS_BUG_CAPTURE ? m_captuerYPos : 0, m_captuerYPosSpeed * dt);
        if (m_state is GS_BUG_COMPLETE or GS_NORMAL_MOVE)
        {
            // Grows by 1 a second, so the calf spirals out from its place and reaches a radius of
            // 4 after 4 seconds. It is still 0 in the earlier states, which keeps onCircle out of
            // their position.
            m_normalRuvoruzaRadius = MathF.Min(m_normalRuvoruzaRadius + dt, m_normalLoopRadius);
            m_normalRuvoruzaDegree += m_normalLoopSpeed * dt;
            // The added 90 turns it along the circle: at degree 0 it stands on the Z side and
            // faces X, the way the angle grows.
            Transform.Rotation = Maths.Euler(0, m_normalRuvoruzaDegree + 90, 0);
        }
        Vector3 onCircle = Vector3.Transform(Vector3.UnitZ * m_normalRuvoruzaRadius, Maths.Euler(0, m_normalRuvoruzaDegree, 0));
        Transform.Position = m_referencePos + onCircle + Vector3.UnitY * height;
    }
}
