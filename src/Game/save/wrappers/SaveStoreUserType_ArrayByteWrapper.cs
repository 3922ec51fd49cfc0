/*
 * Stores only the inner byte array, without the wrapper, so Write and Read must agree on that
 * single value.
 */
namespace Vandrix;

/// <summary>Saves an <see cref="ArrayByteWrapper"/> as just what it holds.</summary>
public sealed class SaveStoreUserType_ArrayByteWrapper() : SaveStoreUserType(typeof(ArrayByteWrapper))
{
    public override void Write(object obj, SaveWriter writer) => writer.Write(((ArrayByteWrapper)obj).array);

    /// <summary>
    /// The other overload does the reading, keeping the format in one place.
    /// </summary>
    public override object Read(SaveReader reader)
    {
        var wrapper = new ArrayByteWrapper();
        Read(reader, wrapper);
        return wrapper;
    }

    public override void Read(SaveReader reader, object c) => ((ArrayByteWrapper)c).array = reader.Read<byte[]?>();
}
