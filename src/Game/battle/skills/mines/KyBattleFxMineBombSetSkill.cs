namespace Vandrix;

/// <summary>The trap of a card on its way: it flies until it meets something and drops, and the card works where it lands.</summary>
public sealed class KyBattleFxMineBombSetSkill : Component
{
    /// <summary>How far around itself it feels, how far it stays from what it has met, and its speed as it drops.</summary>
    private const float Reach = 0.5f, ContactGap = 0.6f, DropSpeed = 6;

    /// <summary>A hero that has gone farther than this since the throw no longer tells what lies behind.</summary>
    private const float OwnerMoveLimit = 2;

    /// <summary>In seconds. Over a slow frame it flies in several steps, or it would leap through walls.</summary>
    private const float LongestStep = 1 / 30f;

    private const int LayerMaskStage = LayerFlag.DefaultAndStageCollider;

    /// <summary>A card's use, kept until its trap has landed.</summary>
    public sealed record cardCacheInfo(KyBattleHeroControl aFrom, KyCardReal aCard, int aObjectId, List<KyBattleObject>? aTargets,
        KyBattleObject? aSelectedTarget, List<HeroSkillTrig>? aSelectedSkill);

    /// <summary>Over the flight, from 0 to 1, in heights of the arc.</summary>
    public MinMaxCurve RelativeYOffsetCurve = 0;

    /// <summary>Seconds of the flight.</summary>
    public float deployTime = 0.5f;

    private readonly Collider[] collisionCheckHitColliders = new Collider[20];
    private KyBattleHeroControl? owner;
    private Vector3 initPos, ownerInitPos, targetPosition, lastFramePos, initForwardCache, m_speed;
    private float timer, moveMaxYOffset, downCheckMaxDistance;
    private bool isCollide, isFinish;

    public void Set(KyBattleHeroControl hc, int cardSlot)
    {
        owner = hc.Rule.ThrowsTraps ? hc : null;
        if (owner == null) return;
        KySkillParamGrowth passive = hc.HeroReal.HeroPassiveParamGrowth;
        initPos = lastFramePos = hc.IsLocalPlayer ? Transform.Position : hc.DizizoSetSkillObjSyncStartPosition;
        ownerInitPos = hc.Transform.Position;
        moveMaxYOffset = passive.Skill01Param01;
        downCheckMaxDistance = passive.Skill01Param03;
        initForwardCache = hc.Transform.Forward;
        targetPosition = ownerInitPos + (initForwardCache with { Y = 0 }) * passive.Skill01Param02;
        timer = 0;
        isCollide = isFinish = false;
        if (!hc.IsLocalPlayer) return;
        KyNetworkController.SendActionSyncDizizouSetSkill(
            hc.UserId, ownerInitPos, targetPosition, initPos.X, initPos.Y, initPos.Z, cardSlot);
    }

    protected override void FrameStep()
    {
        for (float left = KyGameTimer.Game.deltaTime; left > 0 && owner != null && !isFinish; left -= LongestStep)
            Move(owner, MathF.Min(left, LongestStep));
    }

    private static bool IsLand(Collider collider) => collider.SceneObject.Tag == "LandPoint";

    private void Move(KyBattleHeroControl hero, float dt)
    {
        timer += dt;
        if (isCollide) Drop(hero, dt);
        else
        {
            Fly(dt);
            isCollide = CheckCollision(hero);
        }
    }

    /// <summary>When the arc is over it goes on as it last went.</summary>
    private void Fly(float dt)
    {
        Vector3 here = lastFramePos = Transform.Position;
        float progress = timer / deployTime;
        if (progress <= 1)
        {
            float height = RelativeYOffsetCurve.Evaluate(progress, 0) * moveMaxYOffset;
            m_speed = (Maths.Lerp(initPos, targetPosition, progress) + Vector3.UnitY * height - here) / dt;
        }
        Transform.Position = here + m_speed * dt;
    }

    private bool CheckCollision(KyBattleHeroControl hero)
    {
        Vector3 here = Transform.Position;
        if (Physics.RayCast(here, Vector3.UnitY, out _, Reach, LayerMaskStage)) return true;
        if (Physics.RayCast(here, initForwardCache, out RayHit wall, Reach, LayerMaskStage))
        {
            Transform.Position = here - initForwardCache * (wall.Distance + 0.1f);
            return true;
        }
        if (Physics.OverlapSphere(here, Reach, collisionCheckHitColliders, LayerMaskStage) == 0) return false;

        Collider met = collisionCheckHitColliders[0];
        Vector3 contact = met.ClosestPoint(here), heroPlace = hero.Transform.Position;
        Vector3 reference = Vector3.Distance(heroPlace, ownerInitPos) > OwnerMoveLimit ? ownerInitPos : heroPlace;
        bool isBehind = Vector3.Dot((contact - reference) with { Y = 0 }, initForwardCache) < 0;
        if (isBehind || (timer > deployTime && IsLand(met))) return false;
        Transform.Position = (contact with { Y = here.Y }) - initForwardCache * ContactGap;
        return true;
    }

    private void Drop(KyBattleHeroControl hero, float dt)
    {
        Vector3 here = Transform.Position;
        float fallen = lastFramePos.Y - here.Y;
        if (fallen <= 0 || !Physics.RayCast(lastFramePos, -Vector3.UnitY, out RayHit floor, fallen, LayerMaskStage)
            || IsLand(floor.Collider))
        {
            lastFramePos = here;
            Transform.Position = here - Vector3.UnitY * (DropSpeed * dt);
        }
        else if (ownerInitPos.Y - floor.Point.Y <= downCheckMaxDistance) Land(hero, floor.Point);
    }

    private void Land(KyBattleHeroControl hero, Vector3 ground)
    {
        Transform.Position = hero.DizizoSetSkillPosition = ground;
        isFinish = true;
        SceneObject.EndAfter(0);
        if (hero.DizizouSetSkillCache is not { } use) return;
        hero.DizizouSetSkillCache = null;
        KyBattleController.NotifySkillAttack(
            use.aFrom, use.aCard, use.aObjectId, use.aTargets, use.aSelectedTarget, use.aSelectedSkill, isCatchDizizouSkill: false);
    }
}
