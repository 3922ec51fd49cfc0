using System.Collections;

namespace Vandrix;

/// <summary>A charged cast at the nearest target in sight, which a blow and a pull follow. The owner chooses the target.</summary>
public abstract class PullStrike(float chargeTime, float attackDelayTime, float pullDelayTime, KySkillParamGrowth skillParamGrowth)
    : ChargedHeroAction(chargeTime)
{
    protected readonly float m_AttackDelayTime = attackDelayTime, m_PullDelayTime = pullDelayTime;
    private readonly KySkillParamGrowth m_SkillParamGrowth = skillParamGrowth;
    private readonly List<float> m_AttackParamBuffer = [], m_PullParamBuffer = [];

    public enum TargetType { None = 0, Hero = 1, Stage = 2 }

    protected Vector3 HalfHeight => Vector3.UnitY * (Hero.Height / 2);

    public sealed override void SendSkillForSync(
        Vector3 position, Vector3 to, float attackRate, int attribute, int targetId, int targetType)
    {
        ExecuteHeroAction_Setup();
        ExecuteHeroAction(to, attackRate, attribute, targetId, targetType);
    }

    protected abstract void ExecuteHeroAction(Vector3 to, float attackRate, int attribute, int targetId, int targetType);

    /// <summary>Strikes on this client and on all others.</summary>
    protected void Cast(Vector3 point, KyBattleObject? chosen, int targetType, float attackRate, int attribute)
    {
        int targetId = chosen != null ? chosen.m_Id : -1;
        SendSkillForSync(Vector3.Zero, point, attackRate, attribute, targetId, targetType);
        TellCopies(Vector3.Zero, point, attackRate, attribute, targetId, targetType);
    }

    /// <param name="wallPoint">at the foot of the wall that hides a candidate; zero when none is hidden</param>
    protected TargetType FindTarget(bool takesHeroesOnly, out KyBattleObject? chosen, out Vector3 wallPoint)
    {
        var type = TargetType.None;
        float nearest = float.MaxValue;
        chosen = null;
        wallPoint = Vector3.Zero;
        foreach (KyBattleObject candidate in GetAffectObjects())
        {
            float squared = Vector3.DistanceSquared(Position, candidate.Transform.Position);
            if (squared > nearest || (takesHeroesOnly && candidate is not KyBattleHero)) continue;
            Vector3 eye = Position + HalfHeight, halfUp = Vector3.UnitY * (candidate.Height / 2);
            Vector3 direction = (candidate.Transform.Position + halfUp - eye).Normalized();
            if (Physics.RayCast(eye, direction, out RayHit wall, MathF.Sqrt(squared), LayerFlag.DefaultAndStageCollider))
            {
                wallPoint = wall.Point - halfUp;
                if (type == TargetType.None) type = TargetType.Stage;
                continue;
            }
            nearest = squared;
            chosen = candidate;
            type = TargetType.Hero;
        }
        return type;
    }

    protected bool FindWallAhead(out RayHit wall) => Physics.RayCast(
        Position + HalfHeight, Hero.Transform.Forward, out wall, m_SkillParamGrowth.AreaRange, LayerFlag.DefaultAndStageCollider);

    /// <summary>Sends what the hero has thrown after the target, else to a point if there is one; its line stays at a bone.</summary>
    protected void ExecuteHeroAction_SetupEffect(SceneObject? effect, KyBattleObject? target, Vector3 targetPosition, string bone)
    {
        if (effect == null) return;
        if (effect.TryGetComponent(out KyBattleFxMoveToTarget? mover))
        {
            if (target == null && targetPosition != Vector3.Zero) mover.SetTarget(targetPosition);
            else mover.SetTarget(target);
        }
        if (effect.TryGetComponent(out KyBattleFxChain? line)) line.SetPositions(Hero.HeroAnimation.FindTransform(bone), effect.Transform);
        effect.SendTeamColor((EGroupId)Hero.GroupColorId, heroControl.UserId);
    }

    protected void SendBlow(KyBattleObject target, Vector3 from, Vector3 to, float attackRate, int attribute)
    {
        if (target == null) return;
        AttackParam blow = NewAttack((ATK_ATTR)attribute | StrikeAttr, m_AttackParamBuffer);
        blow.power = SkillPower(attackRate, attribute);
        blow.from_pos = from;
        blow.to_pos = to;
        blow.hit_pos = GetHitPosition(target);
        Send(target, blow);
    }

    /// <summary>Draws one of the two to where the other has stood.</summary>
    protected void SendPull(KyBattleObject pulled, KyBattleObject anchor, Vector3 anchorPlace, Vector3 pulledPlace, int attribute)
    {
        if (pulled == null || anchor == null) return;
        AttackParam pull = NewAttack((ATK_ATTR)attribute | ATK_ATTR.HERO_ACTION, m_PullParamBuffer);
        pull.sender = anchor;
        pull.from_pos = anchorPlace;
        pull.to_pos = pulledPlace;
        Send(pulled, pull);
    }

    /// <summary>In the hero's own time, whatever becomes of the action meanwhile.</summary>
    protected void After(float delay, Action callback) => heroControl.StartRoutine(ExecuteHeroAction_WaitForSecond(delay, callback));

    private IEnumerator ExecuteHeroAction_WaitForSecond(float delay, Action callback)
    {
        for (float elapsed = 0; elapsed < delay; elapsed += Hero.deltaTime) yield return null;
        callback();
    }

    private void ExecuteHeroAction_Setup()
    {
        if (m_AttackParamBuffer.Count > 0) return;
        m_AttackParamBuffer.AddEffect(m_SkillParamGrowth.EffectAt(1));
        m_AttackParamBuffer.Add(Record.id);
        m_PullParamBuffer.AddEffect(m_SkillParamGrowth.EffectAt(2));
        m_PullParamBuffer.Add(Record.id);
    }
}
