using System.Globalization;

namespace Vandrix;

/// <summary>
/// Small pieces of the game's state that stay on the machine. None of them is worth an error: a write answers whether it went well, and
/// what is absent or cannot be read gives a default. A damaged entry is deleted by the read that finds it; one that the disk only does not
/// hand out at the moment stays.
/// </summary>
public static partial class KySave
{
    private static readonly SaveStoreUserType[] s_userTypes =
        [new SaveStoreUserType_ArrayByteWrapper(), new SaveStoreUserType_ArrayIntWrapper(), new SaveStoreUserType_ListIntWrapper()];

    private enum Found { Value, Nothing, Damage, DiskError }

    /// <summary>The store itself, without the rules of this class: it throws.</summary>
    public static SaveStore Store => new(Path.Combine(Application.DataFolder, "save"), s_userTypes);

    public static bool SaveHomeValue<T>(ESaveId aId, T aValue) => Write(KeyOf(aId), aValue);
    public static T? LoadHomeValue<T>(ESaveId aId) => LoadHomeValue<T?>(aId, default);
    public static T LoadHomeValue<T>(ESaveId aId, T defaultValue) => Read(KeyOf(aId), defaultValue, defaultValue);

    /// <summary>Tells an entry that cannot be read from one that is absent.</summary>
    public static T LoadHomeValue<T>(ESaveId aId, T defaultValue, T errorValue) => Read(KeyOf(aId), defaultValue, errorValue);

    public static bool ExistsHome(ESaveId aId)
    {
        try { return Store.Exists(KeyOf(aId)); }
        catch (IOException) { return false; }
    }

    public static void DeleteHomeValue(ESaveId id) => Delete(KeyOf(id));

    public static bool SaveHomeValues<T>(ESaveId aId, List<T> aValues) => SaveHomeValue(aId, aValues);
    public static List<T> LoadHomeValues<T>(ESaveId aId) => LoadHomeValue<List<T>>(aId) ?? [];

    public static bool SaveHomeMap<K, V>(ESaveId aId, Dictionary<K, V> aValues) where K : notnull => SaveHomeValue(aId, aValues);
    public static Dictionary<K, V> LoadHomeMap<K, V>(ESaveId aId) where K : notnull => LoadHomeValue<Dictionary<K, V>>(aId) ?? [];

    public static bool SaveHomeArray<T>(ESaveId aId, T[] aValues) => SaveHomeValue(aId, aValues);
    public static T[] LoadHomeArray<T>(ESaveId aId) => LoadHomeValue<T[]>(aId) ?? [];

    public static bool SaveHome2DArray<T>(ESaveId aId, Array aValues) => aValues is T[,] grid && SaveHomeValue(aId, grid);
    public static T[,] LoadHome2DArray<T>(ESaveId aId) => LoadHomeValue<T[,]>(aId) ?? new T[0, 0];

    /// <summary>Writes into the group that is named after the value's enumeration.</summary>
    public static bool Save<V>(Enum aEnum, V aValue) => Write(TagKeyOf(aEnum), aValue);

    /// <summary>The same for one of a numbered row of entries.</summary>
    public static bool Save<K, V>(Enum aEnum, K aKey, V aValue) => Write(TagKeyOf(aEnum, aKey), aValue);

    /// <summary>Has no default, and throws as <see cref="SaveStore.Load"/> does.</summary>
    public static V Load<V>(Enum aEnum) => Store.Load<V>(TagKeyOf(aEnum));

    /// <inheritdoc cref="Load{V}(Enum)"/>
    public static V Load<V, K>(Enum aEnum, K aKey) => Store.Load<V>(TagKeyOf(aEnum, aKey));

    /// <exception cref="IOException">the disk does not answer</exception>
    public static bool Exists(Enum aEnum) => Store.Exists(TagKeyOf(aEnum));

    private static string KeyOf(ESaveId id) => id.ToString();

    private static string TagKeyOf(Enum tag, object? index = null) =>
        string.Create(CultureInfo.InvariantCulture, $"{tag.GetType().Name}{SaveStore.TagMark}{tag}{index}");

    private static bool Write<T>(string key, T value)
    {
        try
        {
            Store.Save(key, value);
            return true;
        }
        catch (IOException) { return false; }
    }

    private static T Read<T>(string key, T absent, T unreadable)
    {
        Found found = Find(key, out T value);
        if (found == Found.Damage) Delete(key);
        return found switch { Found.Value => value, Found.Nothing => absent, _ => unreadable };
    }

    /// <summary>Deletes nothing.</summary>
    private static T Peek<T>(string key, T fallback) => Find(key, out T value) == Found.Value ? value : fallback;

    private static Found Find<T>(string key, out T value)
    {
        value = default!;
        try
        {
            SaveStore store = Store;
            if (!store.Exists(key)) return Found.Nothing;
            value = store.Load<T>(key);
            return Found.Value;
        }
        catch (KeyNotFoundException) { return Found.Nothing; }
        catch (InvalidDataException) { return Found.Damage; }
        catch (IOException) { return Found.DiskError; }
    }

    /// <summary>Writes a new value made from the old one, but never over one that the disk only did not hand out.</summary>
    private static bool Change<T>(ESaveId id, Func<T?, T> change) =>
        Find(KeyOf(id), out T old) != Found.DiskError && SaveHomeValue(id, change(old));

    /// <returns>whether the entry is gone</returns>
    private static bool Delete(string key)
    {
        try
        {
            Store.Delete(key);
            return true;
        }
        catch (IOException) { return false; }
    }

    private static bool WriteRecord(string key, object record) => Write(key, ObjectJson.Write(record));

    /// <summary>For records that would mislead when they are out of date.</summary>
    private static bool WriteOrDropRecord(string key, object record)
    {
        if (WriteRecord(key, record)) return true;
        Delete(key);
        return false;
    }

    private static T ReadRecord<T>(string key, T fresh, bool keepsDamaged)
    {
        if ((keepsDamaged ? Peek<string?>(key, null) : Read<string?>(key, null, null)) is not { } text) return fresh;
        try { return ObjectJson.Read<T>(text); }
        catch (FormatException)
        {
            if (!keepsDamaged) Delete(key);
            return fresh;
        }
    }
}
