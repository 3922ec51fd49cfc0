namespace Vandrix;

/// <summary>Reads the lens that a camera clip carries in the scale of what it moves: near, far and field of view.</summary>
public sealed class MayaCameraConverter : Component
{
    public float NearClip = 0.3f, FarClip = 10000, Fov = 60;

    /// <summary>Near and far count too.</summary>
    public bool IsEnableNearFarClip { get; set; }

    /// <summary>A clip has written a lens.</summary>
    public bool IsConverted() => Transform.LocalScale != Vector3.One;

    public void UpdateParam()
    {
        Vector3 lens = Transform.LocalScale;
        (NearClip, FarClip, Fov) = (lens.X, lens.Y, lens.Z);
    }

    public void Reset()
    {
        Transform.LocalPosition = Vector3.Zero;
        Transform.LocalRotation = Quaternion.Identity;
        Transform.LocalScale = Vector3.One;
    }
}
