using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Serialization;
using static Vandrix.ORVCore;
using static Vandrix.ORVResult.ORVResultCode;

namespace Zt.Orv.Local;

/// <summary>
/// The members that the local platform knows: a file in the data folder, so that the same player comes back. Tickets are not in it.
/// </summary>
internal sealed class LocalMembers
{
    private const int NumberLength = 12;
    private static readonly JsonSerializerOptions s_json = new()
    {
        WriteIndented = true,
        RespectNullableAnnotations = true,
        Converters = { new JsonStringEnumConverter() },
    };

    /// <summary>The number of the member that each way of signing in leads to.</summary>
    public required Dictionary<ORVLoginType, long> Numbers { get; init; }

    /// <summary>The way that a renewal takes.</summary>
    public ORVLoginType? Last { get; set; }

    private static string FilePath => Path.Combine(LocalPlatform.Folder, "members.json");

    /// <summary>Reads the file, and writes what has changed.</summary>
    /// <returns>the result's code: a member who cannot be kept is not handed out</returns>
    public static int Use(Action<LocalMembers> change)
    {
        int failure = ORV_RESULT_CODE_NOT_EXIST_AUTH_DATA;
        try
        {
            if (!File.Exists(FilePath)) LocalLocation.WriteFirst();
            LocalMembers members = Read();
            byte[] before = members.ToBytes();
            change(members);
            failure = ORV_RESULT_CODE_WRITE_AUTH_DATA_FAIL;
            if (members.ToBytes() is var after && !after.SequenceEqual(before)) SafeFile.Write(FilePath, after);
            return ORV_RESULT_CODE_SUCCESS;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The local platform cannot use {FilePath}: {e.Message}");
            return failure;
        }
    }

    /// <summary>A way that leads to nobody yet gets a new member.</summary>
    /// <param name="wanted">null: as the last time, or else as a guest</param>
    public (ORVLoginType Type, long No) SignIn(ORVLoginType? wanted)
    {
        ORVLoginType type = wanted ?? Last ?? ORVLoginType.GUEST;
        Last = type;
        if (Numbers.GetValueOrDefault(type) <= 0)
            Numbers[type] = long.Parse("1" + RandomNumberGenerator.GetString("0123456789", NumberLength - 1));
        return (type, Numbers[type]);
    }

    /// <summary>A member who is linked is a guest no more.</summary>
    /// <returns>the other member who had the identity, or 0; that one keeps it unless it is overwritten</returns>
    public long Link(ORVLoginType type, long memberNo, bool overwrite)
    {
        long other = Numbers.TryGetValue(type, out long owner) && owner != memberNo ? owner : 0;
        if (other != 0 && !overwrite) return other;
        if (Numbers.GetValueOrDefault(ORVLoginType.GUEST) == memberNo) Numbers.Remove(ORVLoginType.GUEST);
        (Numbers[type], Last) = (memberNo, type);
        return other;
    }

    public void Remove(long memberNo)
    {
        foreach ((ORVLoginType type, long owner) in Numbers)
            if (owner == memberNo) Numbers.Remove(type);
        Last = null;
    }

    /// <summary>A damaged file is put aside, not overwritten: the number in it is all that leads to the player's account.</summary>
    private static LocalMembers Read()
    {
        try
        {
            if (File.Exists(FilePath))
                return JsonSerializer.Deserialize<LocalMembers>(File.ReadAllBytes(FilePath), s_json) ?? throw new JsonException();
        }
        catch (JsonException)
        {
            string aside = $"{FilePath}.{DateTime.UtcNow.Ticks}.damaged";
            File.Move(FilePath, aside);
            Log.Warning($"The local platform's members are damaged and start anew. The old file is now {aside}.");
        }
        return new LocalMembers { Numbers = [] };
    }

    private byte[] ToBytes() => JsonSerializer.SerializeToUtf8Bytes(this, s_json);
}
