namespace Vandrix;

/// <summary>Hands the lasting contacts of its object's body to one listener.</summary>
public sealed class KyColliderHitSensor : Component
{
    private IColliderHitListner? m_listner;

    public void SetListner(IColliderHitListner? listner) => m_listner = listner;

    protected override void CollisionStayStep(Collision collision) => m_listner?._collisionStay(collision);
}
