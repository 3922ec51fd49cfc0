using static battle.ATK_ATTR_2;

namespace Vandrix;

/// <summary>A small wall that heroes walk round; who touches it is hurt and pushed back, again and again.</summary>
public sealed class KyBattleSkillMiniWallField : KyBattleSkillFieldBase<KyBattleHeroControl, object>
{
    private const float damageInterval = 0.1f;

    /// <summary>By user id: the side from which a hero has rushed in.</summary>
    private readonly Dictionary<int, float> dotCash = [];

    private KySkillParamGrowth skillParamGrowth = null!;
    private KyBattleHeroControl owner = null!;
    private float pushPower;
    private ATK_ATTR attribute;
    private int damage;

    /// <param name="skillParam">its second value is the height, its fourth the force</param>
    public void Setup(KyBattleHeroControl owner, ref AttackParam attackParam, KySkillParamGrowth skillParamGrowth,
        KySkillParamGrowth.Parameter skillParam)
    {
        this.skillParamGrowth = skillParamGrowth;
        this.owner = owner;
        pushPower = skillParam.param4;
        attribute = attackParam.attr;
        List<float>? paramBuffer = [];
        damage = KyBattleUtility.CalcSkillPower(owner.BattlePlayer, skillParamGrowth.SkillParamLink, skillParamGrowth, 1, ref paramBuffer,
            attribute);
        dotCash.Clear();
        if (!SceneObject.TryGetComponent(out BoxCollider? box)) return;
        box.Size = box.Size with { Y = skillParam.param2 };
        box.Center = Vector3.UnitY * (skillParam.param2 / 2);
        var obstacle = SceneObject.AddComponent<NavObstacle>();
        (obstacle.Size, obstacle.Center, obstacle.Carving) = (box.Size, box.Center, true);
    }

    public static bool IsDamageIgnorableTarget(KyBattleHeroControl target) =>
        target.Is(MASTER_HERO_ID.NH00) && target.Hero.IsHeroActionAfter();

    public void SendDamage(KyBattleHeroControl targetHeroControl)
    {
        KyBattleHero target = targetHeroControl.Hero;
        if (!KyBattleUtility.IsBattleRunning() || target.Hp < 1 || target.IsDeading() || IsDamageIgnorableTarget(targetHeroControl)) return;
        targetHeroControl.CancelPull(false);
        Vector3 direction = GetPushDirection(targetHeroControl), origin = owner.Transform.Position;
        var attack = new AttackParam { owner = owner.Hero, sender = owner.Hero, attr = attribute, power = damage, param = [] };
        attack.attr2 = IGNORE_STATE_FOR_PUSH | IGNORE_GUARD_FOR_PUSH | IGNORE_MUTEKI_FOR_PUSH;
        (attack.hit_pos, attack.from_pos, attack.to_pos) = (target.GetHitPosition(), origin, origin + direction);
        attack.param.AddEffect(MASTER_CARD_ID.SKILL_PUSH_TESLA_COIL, pushPower + MathF.Max(0, -Vector3.Dot(direction, target.Velocity)));
        for (int slot = 1; slot < KyGameDefine.SKILL_TYPE_MAX; slot++)
            if (skillParamGrowth.GetSkillId(slot) > 0) attack.param.AddEffect(skillParamGrowth.EffectAt(slot));
        attack.param.Add(skillParamGrowth.SkillParamLink!.id);
        KyBattleController.NotifyAttack(owner, target, ref attack, null);
    }

    /// <summary>To the side on which the hero stands; who rushes may be through already, and goes back to where it came from.</summary>
    public Vector3 GetPushDirection(KyBattleHeroControl targetBattleObject)
    {
        KyBattleHero hero = targetBattleObject.Hero;
        Vector3 forward = Transform.Forward;
        if (dotCash.TryGetValue(targetBattleObject.UserId, out float side)) return side >= 0 ? forward : -forward;
        side = Vector3.Dot(hero.Transform.Position - Transform.Position, forward);
        if (hero.IsHeroActionAfter() || (targetBattleObject.Is(MASTER_HERO_ID.LV00) && hero.IsSpecialAttaking()))
        {
            Vector3 slide = targetBattleObject.m_MoveSlideInfos.Aggregate(Vector3.Zero, static (sum, each) => sum + each.speed);
            side = dotCash[targetBattleObject.UserId] = -Vector3.Dot(hero.Velocity + slide * KyGameTimer.Game.deltaTime, forward);
        }
        return side >= 0 ? forward : -forward;
    }

    protected override bool IsValidTarget(KyBattleHeroControl targetObject) => !targetObject.IsDead
        && (skillParamGrowth.SkillParamLink!.target != (int)MASTER_CARD_ID.TARGET_ENEMY || targetObject.Hero.GroupId != owner.Hero.GroupId);

    protected override void OnObjectEnter(ObjectWrapper targetObjectWrapper) => SendDamage(targetObjectWrapper.TargetObject);

    protected override void FrameStep()
    {
        base.FrameStep();
        for (int i = 0; i < Wrappers.Count; i++)
        {
            ObjectWrapper inside = Wrappers[i];
            for (; inside.Time >= damageInterval && inside.TargetObject != null; inside.Time -= damageInterval)
                SendDamage(inside.TargetObject);
        }
    }

    protected override void AfterFrameStep()
    {
        foreach (ObjectWrapper inside in Wrappers)
        {
            KyBattleHeroControl hero = inside.TargetObject;
            if (hero != null && hero.Is(MASTER_HERO_ID.SK00) && hero.Hero.IsSpecialAttaking()) hero.CancelBeltConveyor();
        }
    }
}
