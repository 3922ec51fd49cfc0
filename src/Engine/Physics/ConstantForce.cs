namespace Engine;

/// <summary>Pulls the object's body in every physics step, such as a gravity of its own.</summary>
[Requires(typeof(RigidBody))]
public sealed class ConstantForce : Component
{
    private Vector3 _acting;

    [TemplateField]
    public Vector3 Force
    {
        get;
        set
        {
            field = value;
            Act();
        }
    }

    protected internal override void EnablingStep() => Act();
    protected internal override void DisablingStep() => Act();

    private void Act()
    {
        Vector3 now = IsRunning ? Force : default;
        if (now == _acting || GetComponent<RigidBody>() is not { } body) return;
        body.Body.SteadyForce += now - _acting;
        _acting = now;
    }
}
