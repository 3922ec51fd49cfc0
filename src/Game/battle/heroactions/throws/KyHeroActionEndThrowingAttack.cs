using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>Lobs a missile that bursts where it comes down. Two heroes have one; the tables give this action to no other.</summary>
public sealed class KyHeroActionEndThrowingAttack(float chargeTime, float maxChargeTime, float force)
    : GrowingThrow(chargeTime, maxChargeTime)
{
    private const float DamageDelay = 0.1f, ShotAngle = 45;

    /// <summary>No throw goes farther than its greatest distance and this.</summary>
    private const float DistanceTolerance = 5;

    private readonly List<float> skillParamBuffer = [];

    /// <summary>With a target, only once the burst would reach it.</summary>
    public override bool IsChargeComplete => base.IsChargeComplete && ReachesTarget;

    private bool IsPiping => heroControl.Is(MASTER_HERO_ID.NH00);

    public override void Initialize()
    {
        base.Initialize();
        skillParamBuffer.AddEffect(IsPiping ? SKILL_DAMAGE : SKILL_LARGE_DAMAGE, p2: force);
        for (int index = 1; IsPiping && index < KyGameDefine.SKILL_TYPE_MAX; index++) skillParamBuffer.AddEffect(Growth.EffectAt(index));
        skillParamBuffer.Add(Record.id);
    }

    public Vector3 GetInitialPositionForMissile(string boneName) =>
        Hero.HeroAnimation.TryGetBoneTransform(boneName, out Transform? bone)
            ? bone.Position
            : Position + Vector3.UnitY * (Hero.Height / 2);

    /// <param name="position">where the missile starts</param>
    /// <param name="to">where it comes down</param>
    public override void SendSkillForSync(Vector3 position, Vector3 to, float attackRate, int attribute, int targetId, int targetType)
    {
        if (!(Vector3.Distance(position, to) <= Record.area_param3 + DistanceTolerance)) return;
        (string missile, string burst) = IsPiping ? ("fx_nh00_action_02", "fx_nh00_action_01") : ("fx_fg00_action_02", "fx_fg00_action_01");
        KyHeroActionMissileObject.Create(missile, position, to, heroControl, SkillPower(1, attribute), attribute, range, DamageDelay,
            skillParamBuffer, burst, ShotAngle, 0);
        CountUse();
    }

    protected override void StartInternal()
    {
        base.StartInternal();
        if (heroControl.SceneObject.TryGetComponent(out WeaponOfMode? weapons)) weapons.PutAway();
    }

    protected override void RunAttack(Vector3 fromPosition, Vector3 targetPosition) => Hero.HeroActionAfter();

    protected override void SendSkillInternal(float attackRate, int attribute)
    {
        if (!heroControl.IsLocalPlayer) return;
        Vector3 start = GetInitialPositionForMissile("weapon1"), target = Ahead(currentDistanceToTarget);
        SendSkillForSync(start, target, attackRate, attribute, 0, 0);
        TellCopies(start, target, attackRate, attribute);
    }
}
