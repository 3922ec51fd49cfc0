namespace Vandrix;

/// <summary>Hears of the contacts of a body that lies on another object.</summary>
public interface IColliderHitListner
{
    void _collisionStay(Collision aOther);
}
