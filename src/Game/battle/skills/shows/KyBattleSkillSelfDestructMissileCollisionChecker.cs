/*
 * StartStep turns on collision reports for the particle system beside it, and each report with
 * hits then calls OnCollide once, with the first point, however many particles struck that object
 * in the step.
 */
namespace Vandrix;

/// <summary>Tells where the particles of its object hit something.</summary>
public sealed class KyBattleSkillSelfDestructMissileCollisionChecker : Component
{
    private readonly List<ParticleHit> collisionEventList = [];
    private ParticleSystem particle = null!;

    public Action<Vector3>? OnCollide { get; set; }

    protected override void StartStep()
    {
        particle = GetComponent<ParticleSystem>()!;
        particle.SendsCollisions = true;
    }

    protected override void ParticleCollisionStep(SceneObject other)
    {
        collisionEventList.Clear();
        particle.GetCollisions(other, collisionEventList);
        if (collisionEventList.Count > 0) OnCollide?.Invoke(collisionEventList[0].Point);
    }
}
