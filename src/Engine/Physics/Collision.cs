namespace Engine;

/// <summary>The touch of two solid colliders, as one of them is told. It is good only during the step that gets it.</summary>
public sealed class Collision
{
    private readonly List<ContactPoint> _contacts = [];

    internal Collision() { }

    /// <summary>The other side.</summary>
    public Collider Collider { get; private set; } = null!;

    /// <summary>The receiver's own side.</summary>
    public Collider OwnCollider { get; private set; } = null!;

    /// <summary>The object of the other side's body, else that of its collider.</summary>
    public SceneObject SceneObject => Collider.AttachedBody is { } body ? body.SceneObject : Collider.SceneObject;

    /// <summary>None when the touch is over.</summary>
    public ReadOnlySpan<ContactPoint> Contacts => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_contacts);

    internal void Set(Collider own, Collider other, ReadOnlySpan<ContactPoint> contacts)
    {
        (OwnCollider, Collider) = (own, other);
        _contacts.Clear();
        _contacts.AddRange(contacts);
    }
}
