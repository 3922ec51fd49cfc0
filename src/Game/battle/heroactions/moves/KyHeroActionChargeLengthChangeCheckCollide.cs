namespace Vandrix;

/// <summary>Passes the contacts of its object on to whoever has asked for them.</summary>
public sealed class KyHeroActionChargeLengthChangeCheckCollide : Component
{
    public Action<Collision>? OnCollisionEnterCallback { get; set; }
    public Action<Collider>? OnTriggerEnterCallback { get; set; }
    public Action<Collider>? OnTriggerStayCallback { get; set; }

    protected override void CollisionEnterStep(Collision collision) => OnCollisionEnterCallback?.Invoke(collision);
    protected override void TriggerEnterStep(Collider other) => OnTriggerEnterCallback?.Invoke(other);
    protected override void TriggerStayStep(Collider other) => OnTriggerStayCallback?.Invoke(other);
}
