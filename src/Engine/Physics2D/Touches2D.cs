namespace Engine;

/// <summary>For components beside a <see cref="BoxCollider2D"/> or its body: a trigger begins to meet another box.</summary>
public interface ITrigger2D
{
    void OnTriggerEnter2D(BoxCollider2D other);
}

/// <summary>The same for solid boxes, in every step in which they touch.</summary>
public interface IContact2D
{
    /// <param name="normal">points to the receiver</param>
    void OnContact2D(BoxCollider2D other, Vector2 normal);
}
