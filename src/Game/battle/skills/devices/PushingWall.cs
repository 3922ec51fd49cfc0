/*
 * Hits heroes that touch a wall and pushes them off the side they came from. A subclass calls
 * SetUpWall first, since owner, skill, damage and interval are read from then on. OnObjectEnter
 * sends the first hit, and FrameStep sends more for each interval that a hero's wrapper has
 * gathered. Both go through SendDamage, which asks the subclass whether to spare the hero, lets it
 * prepare him and then builds the attack with GetPushDirection.
 */
using battle;
using static battle.ATK_ATTR_2;

namespace Vandrix;

/// <summary>A wall of a skill: who touches it is hurt and pushed back, at once and then at every interval.</summary>
public abstract class PushingWall : KyBattleSkillFieldBase<KyBattleHeroControl, object>
{
    /// <summary>By user id: the side from which a hero has rushed in.</summary>
    private readonly Dictionary<int, float> m_dotCash = [];
    private KySkillParamGrowth m_skill = null!;
    private float m_damageInterval, m_pushPower;
    private ATK_ATTR m_attribute;
    private int m_damage;

    protected KyBattleHeroControl Owner { get; private set; } = null!;
    protected MASTER_CARD_ID Target => (MASTER_CARD_ID)m_skill.SkillParamLink!.target;

    /// <summary>Out of one of its two faces.</summary>
    protected abstract Vector3 Normal { get; }

    public void SendDamage(KyBattleHeroControl target)
    {
        KyBattleHero body = target.Hero;
        if (!KyBattleUtility.IsBattleRunning() || body.Hp < 1 || body.IsDeading() || IsDamageIgnorableTarget(target)) return;
        // Comes before direction and velocity are read, so what a subclass cancels here can still
        // affect the push.
        BeforeDamage(target);
        Vector3 direction = GetPushDirection(target), origin = Owner.Transform.Position;
        var attack = new AttackParam { owner = Owner.Hero, sender = Owner.Hero, attr = m_attribute, power = m_damage, param = [] };
        attack.attr2 = IGNORE_STATE_FOR_PUSH | IGNORE_GUARD_FOR_PUSH | IGNORE_MUTEKI_FOR_PUSH;
        attack.hit_pos = body.GetHitPosition();
        (attack.from_pos, attack.to_pos) = (origin, origin + direction);
        // Speed against the push is added to it: a power of 10 and a hero running in at 6 give 16.
        // Speed along the push adds nothing.
        attack.param.AddEffect(MASTER_CARD_ID.SKILL_PUSH_TESLA_COIL, m_pushPower + MathF.Max(0, -Vector3.Dot(direction, body.Velocity)));
        for (int slot = 1; slot < KyGameDefine.SKILL_TYPE_MAX; slot++)
            if (m_skill.GetSkillId(slot) > 0) attack.param.AddEffect(m_skill.EffectAt(slot));
        attack.param.Add(m_skill.SkillParamLink!.id);
        KyBattleController.NotifyAttack(Owner, body, ref attack, null);
    }

    /// <summary>To the side on which the hero stands; who rushes may be through already, and goes back to where it came from.</summary>
    public Vector3 GetPushDirection(KyBattleHeroControl target)
    {
        KyBattleHero hero = target.Hero;
        if (m_dotCash.TryGetValue(target.UserId, out float side)) return side >= 0 ? Normal : -Normal;
        side = Vector3.Dot(hero.Transform.Position - Transform.Position, Normal);
        if (hero.IsHeroActionAfter() || (target.Rule.SpecialFlies && hero.IsSpecialAttaking()))
        {
            // Takes the sign opposite to the movement: a hero moving along Normal at 8 gets -8 and
            // is pushed along -Normal, back where it came from. The side is kept until SetUpWall
            // clears it, so later hits do not flip it once the hero is through.
            side = m_dotCash[target.UserId] = -Vector3.Dot(hero.Velocity + target.Pushes.SlideSpeed * KyGameTimer.Game.deltaTime, Normal);
        }
        return side >= 0 ? Normal : -Normal;
    }

    public abstract bool IsDamageIgnorableTarget(KyBattleHeroControl target);

    protected void SetUpWall(KyBattleHeroControl owner, KySkillParamGrowth skill, ATK_ATTR attribute, float pushPower, float damageInterval)
    {
        Owner = owner;
        m_skill = skill;
        m_attribute = attribute;
        m_pushPower = pushPower;
        m_damageInterval = SkillInterval.Of(damageInterval);
        m_dotCash.Clear();
        List<float>? effects = [];
        // Worked out once, so later changes to the owner's power do not reach a standing wall.
        m_damage = KyBattleUtility.CalcSkillPower(owner.BattlePlayer, skill.SkillParamLink, skill, 1, ref effects, attribute);
    }

    protected virtual void BeforeDamage(KyBattleHeroControl target) { }

    protected override void OnObjectEnter(ObjectWrapper targetObjectWrapper) => SendDamage(targetObjectWrapper.TargetObject);

    protected override void FrameStep()
    {
        base.FrameStep();
        for (int i = 0; i < Wrappers.Count; i++)
        {
            ObjectWrapper inside = Wrappers[i];
            // A long frame is made up for: with an interval of 0.1 and a time of 0.25 two hits go
            // out and 0.05 is carried over. The interval must be above zero, since the loop ends
            // by using up the time.
            for (; inside.Time >= m_damageInterval && inside.TargetObject != null; inside.Time -= m_damageInterval)
                SendDamage(inside.TargetObject);
        }
    }

    protected override void AfterFrameStep()
    {
        foreach (ObjectWrapper inside in Wrappers)
        {
            KyBattleHeroControl hero = inside.TargetObject;
            if (hero != null && hero.Rule.IsIn(hero.Rule.PassesStatues)) hero.CancelBeltConveyor();
        }
    }
}
