/*
 * Stores only the inner list, so Write and both Read overloads depend on the same single value.
 */
namespace Vandrix;

/// <summary>Saves a <see cref="ListIntWrapper"/> as just what it holds.</summary>
public sealed class SaveStoreUserType_ListIntWrapper() : SaveStoreUserType(typeof(ListIntWrapper))
{
    public override void Write(object obj, SaveWriter writer) => writer.Write(((ListIntWrapper)obj).Data);

    public override object Read(SaveReader reader)
    {
        var wrapper = new ListIntWrapper();
        Read(reader, wrapper);
        return wrapper;
    }

    /// <summary>
    /// Replaces the list instead of filling it, so earlier references to Data go stale.
    /// </summary>
    public override void Read(SaveReader reader, object c) => ((ListIntWrapper)c).Data = reader.Read<List<int>>();
}
