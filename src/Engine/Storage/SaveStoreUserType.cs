namespace Engine;

/// <summary>Teaches a <see cref="SaveStore"/> to keep objects of one class, as values of the kinds that it knows.</summary>
public abstract class SaveStoreUserType(Type type)
{
    public Type Type => type;

    public abstract void Write(object obj, SaveWriter writer);

    /// <summary>Reads a new object.</summary>
    public abstract object Read(SaveReader reader);

    /// <summary>Reads into one that is there.</summary>
    public abstract void Read(SaveReader reader, object c);

    internal static SaveStoreUserType? Find(SaveStoreUserType[] all, Type type) => Array.Find(all, one => one.Type == type);
}
