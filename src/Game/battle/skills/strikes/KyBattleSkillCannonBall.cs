using battle;

namespace Vandrix;

/// <summary>A lobbed ball that strikes on its way, and leaves its skill's second effect where it meets the stage.</summary>
public sealed class KyBattleSkillCannonBall : KyHeroActionDetonatableObject
{
    /// <summary>The slots of the skill: what is left on the ground, from 0, and what the ball strikes with, from 1.</summary>
    private const int AreaIndex = 1, BulletNumber = 3;

    public SphereCollider? m_sphereCollider;
    public CapsuleCollider? m_capsuleCollider;

    /// <summary>It flies through what is tagged as a land.</summary>
    public bool m_ignoreCaptureLand = true;

    /// <summary>Seconds after which it stops in the air.</summary>
    public float Life = 30;

    /// <summary>It faces the way that it flies.</summary>
    public bool isNaturalRotation;

    private readonly RayHit[] m_hits = new RayHit[16];
    private RigidBody rigidiBodyCache = null!;
    private ConstantForce constantForceCache = null!;
    private KyBattleHeroControl? heroControl;
    private KySkillParamGrowth skillParamGrowth = null!;
    private Vector3 startPosition, targetPosition, collisionPosition, fixUpdatePosition, preFixUpdatePosition;
    private float gravityOverride = 20, targetPositionYOffset, totalElapsedTime;
    private bool isCollided;

    public bool IsNaturalRotation { get => isNaturalRotation; set => isNaturalRotation = value; }

    protected override int Cover => LayerFlag.BG;

    public void Setup(Vector3 startPosition, Vector3 targetPosition, KyBattleHeroControl parentHeroControl,
        KySkillParamGrowth skillParamGrowth)
    {
        this.startPosition = startPosition;
        this.targetPosition = targetPosition;
        this.skillParamGrowth = skillParamGrowth;
        heroControl = parentHeroControl;
        gravityOverride = skillParamGrowth.Skill01Param02;
        SetInitialPositionAndVelocity(skillParamGrowth.Skill01Param01);
        rigidiBodyCache.UseGravity = false;
        rigidiBodyCache.Detection = BodyDetection.Continuous;
        constantForceCache.Force = new Vector3(0, -gravityOverride, 0);
        isCollided = false;
        totalElapsedTime = 0;
        foreach (KyBattleSkillBullet bullet in GetComponentsInChildren<KyBattleSkillBullet>())
            bullet.Setup(parentHeroControl, skillParamGrowth, [new HeroSkillTrig(BulletNumber, 1, 0)], 0, 0);
    }

    public void SetInitialPositionAndVelocity(float height)
    {
        Transform.Position = fixUpdatePosition = preFixUpdatePosition = startPosition;
        Vector3 aim = targetPosition + Vector3.UnitY * targetPositionYOffset;
        rigidiBodyCache.Velocity = PhysicsEx.GetBallisticVelocityByFixedHeight3D(startPosition, aim, height, gravityOverride);
        FaceFlight();
    }

    /// <summary>A trigger is noticed when it is inside already, so the ball goes back to where it first touched.</summary>
    public void Collide()
    {
        if (isCollided) return;
        Vector3 direction = rigidiBodyCache.Velocity.Normalized();
        float nearest = float.PositiveInfinity;
        foreach (RayHit hit in CastOwnShape(direction, rigidiBodyCache.Velocity.Length()))
            if (!IsIgnored(hit.Collider)) nearest = MathF.Min(nearest, hit.Distance);
        if (float.IsFinite(nearest)) Transform.Position = preFixUpdatePosition + direction * nearest;
        collisionPosition = Transform.Position;
        isCollided = true;
    }

    public void SetArea(Vector3 position)
    {
        var attack = new AttackParam
        {
            owner = heroControl!.Hero,
            sender = heroControl.Hero,
            attr = ATK_ATTR.SPECIAL | ATK_ATTR.DAMAGE_SKILL,
            param = [],
        };
        var place = new SceneObject("HeroSkill");
        place.Transform.Position = position;
        place.Transform.Rotation = Transform.Rotation;
        var spot = place.AddComponent<KyBattleObject>();
        var area = place.AddComponent<KyBattleSkillRange>();
        area.Setup(heroControl, ref attack, skillParamGrowth, skillParamGrowth.EffectAt(AreaIndex), 0, 0, spot);
        switch (Name.Split('(')[0])
        {
            case "fx_lr00_special_06": area.SetEffectObject("fx_lr00_special_04"); break;
            case "fx_lr00_special_06r": area.SetEffectObject("fx_lr00_special_04r"); break;
        }
    }

    protected override void onAwake()
    {
        base.onAwake();
        rigidiBodyCache = SceneObject.GetOrAddComponent<RigidBody>();
        constantForceCache = SceneObject.GetOrAddComponent<ConstantForce>();
        if (m_sphereCollider != null) targetPositionYOffset = m_sphereCollider.Radius;
        if (m_capsuleCollider != null) targetPositionYOffset = m_capsuleCollider.Height / 2;
    }

    protected override void FixedStep()
    {
        preFixUpdatePosition = fixUpdatePosition;
        fixUpdatePosition = Transform.Position;
    }

    protected override void onUpdate()
    {
        base.onUpdate();
        FaceFlight();
        if (heroControl == null) return;
        totalElapsedTime += heroControl.Hero.deltaTime;
        if (isCollided)
        {
            SetArea(collisionPosition);
            Destroy(SceneObject);
        }
        else if (totalElapsedTime >= Life) Collide();
    }

    /// <summary>The bullets' larger volumes report here too, and do not stop the ball.</summary>
    protected override void TriggerEnterStep(Collider other)
    {
        bool isOwnShape = Physics.OwnCollider != null && Physics.OwnCollider.SceneObject == SceneObject;
        if (isOwnShape && (Cover & 1 << other.SceneObject.Layer) != 0 && !IsIgnored(other)) Collide();
    }

    private bool IsIgnored(Collider other) => m_ignoreCaptureLand && other.SceneObject.Tag == "LandPoint";

    private void FaceFlight()
    {
        if (isNaturalRotation && rigidiBodyCache.Velocity != Vector3.Zero)
            Transform.Rotation = Maths.LookRotation(rigidiBodyCache.Velocity);
    }

    private ReadOnlySpan<RayHit> CastOwnShape(Vector3 direction, float length)
    {
        int count = 0;
        if (m_sphereCollider != null)
        {
            count = Physics.SphereCastAll(preFixUpdatePosition + m_sphereCollider.Center, m_sphereCollider.Radius, direction, m_hits,
                length, Cover, TriggerHits.Ignore);
        }
        else if (m_capsuleCollider != null)
        {
            Vector3 middle = preFixUpdatePosition + m_capsuleCollider.Center;
            Vector3 half = Vector3.UnitY * MathF.Max(0, m_capsuleCollider.Height / 2 - m_capsuleCollider.Radius);
            count = Physics.CapsuleCastAll(middle - half, middle + half, m_capsuleCollider.Radius, direction, m_hits,
                length, Cover, TriggerHits.Ignore);
        }
        return m_hits.AsSpan(0, count);
    }
}
