/*
 * Stores only the inner int array, so a change to what Write emits needs the same change in Read.
 */
namespace Vandrix;

/// <summary>Saves an <see cref="ArrayIntWrapper"/> as just what it holds.</summary>
public sealed class SaveStoreUserType_ArrayIntWrapper() : SaveStoreUserType(typeof(ArrayIntWrapper))
{
    /// <summary>
    /// A null array is passed on as null, and Read accepts null back.
    /// </summary>
    public override void Write(object obj, SaveWriter writer) => writer.Write(((ArrayIntWrapper)obj).array);

    public override object Read(SaveReader reader)
    {
        var wrapper = new ArrayIntWrapper();
        Read(reader, wrapper);
        return wrapper;
    }

    public override void Read(SaveReader reader, object c) => ((ArrayIntWrapper)c).array = reader.Read<int[]?>();
}
