namespace Engine;

/// <summary>
/// Base of scene objects, components and assets. A destroyed object equals null by <c>==</c> and <c>!=</c>; equality of
/// two living ones is identity, so they serve as keys.
/// </summary>
public abstract class EngineObject
{
    private static int s_lastId;

    public virtual string Name { get; set; } = "";

    /// <summary>Unique while the program runs.</summary>
    public int InstanceId { get; } = Interlocked.Increment(ref s_lastId);

    public bool IsDestroyed { get; private protected set; }

    public static bool operator ==(EngineObject? a, EngineObject? b) =>
        ReferenceEquals(a, b) || (a is null ? b is null || b.IsDestroyed : b is null && a.IsDestroyed);

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);

    public sealed override bool Equals(object? obj) => ReferenceEquals(this, obj);
    public sealed override int GetHashCode() => InstanceId;
    public override string ToString() => IsDestroyed ? $"{GetType().Name} (destroyed)" : $"{GetType().Name} \"{Name}\"";

    /// <summary>Destroys at the end of the frame, or of the first frame after so many seconds of scaled time.</summary>
    public static void Destroy(EngineObject? o, float scaledSeconds = 0)
    {
        if (o is not null && !o.IsDestroyed) Graveyard.Add(o, scaledSeconds);
    }

    /// <summary>Destroys before the call returns.</summary>
    public static void DestroyNow(EngineObject? o)
    {
        if (o is not null && !o.IsDestroyed) o.Remove();
    }

    /// <summary>A deep copy of a template or a living object; its local placement stays, relative to the parent.</summary>
    public static T Copy<T>(T template, Transform? parent = null) where T : EngineObject => Copier.Copy(template, parent, null);

    /// <summary>The same, placed in the world.</summary>
    public static T Copy<T>(T template, Vector3 position, Quaternion rotation, Transform? parent = null) where T : EngineObject =>
        Copier.Copy(template, parent, (position, rotation));

    /// <summary>A copy that waits outside the world, and costs little when <see cref="UseSpare"/> brings it there.</summary>
    public static SceneObject MakeSpare(SceneObject template)
    {
        SceneObject copy = Copier.CopyTemplate(template);
        copy.Name += "(Clone)";
        return copy;
    }

    /// <summary>Takes a spare copy into the world.</summary>
    public static void UseSpare(SceneObject spare, Vector3 position, Quaternion rotation, Transform? parent = null) =>
        Copier.Place(spare, parent, (position, rotation));

    /// <summary>Takes the object out of the world at once.</summary>
    private protected virtual void Remove() => IsDestroyed = true;
}
