using System.IO.Compression;
using System.Security.Cryptography;
using System.Text.Json;
using Network.WebSocket;

namespace Vandrix;

// How stages are stored, sent and published.
public static partial class KyStageMakerUtility
{
    /// <summary>Above what any stage comes to: whoever publishes one could have it unpack without end.</summary>
    private const int MostBytes = 32 << 20;

    /// <summary>Above the pictures that the workshop takes, of 900 x 180 points in 30 KB. A small file can unpack to a gigabyte.</summary>
    private const int WidestBanner = 1024, HighestBanner = 256, LargestBanner = 128 << 10;
    private const int ChunkSize = 131072, IdsInFolder = 1000, IdsInGroup = 1000 * IdsInFolder;

    public static byte[] StageSaveDataToByteArray(KyStageMakerStageSaveData aSaveData) =>
        JsonSerializer.SerializeToUtf8Bytes(aSaveData, StageSaveJson.Default.KyStageMakerStageSaveData);

    /// <returns>null for what is no stage</returns>
    public static KyStageMakerStageSaveData? ByteArrayToStageSaveData(byte[]? aBytes)
    {
        if (aBytes is not { Length: > 0 }) return null;
        try
        {
            KyStageMakerStageSaveData? data = JsonSerializer.Deserialize(aBytes, StageSaveJson.Default.KyStageMakerStageSaveData);
            return data is not null && IsWhole(data) ? data : null;
        }
        catch (JsonException) { return null; }
    }

    public static byte[]? EncryptAndCompress(byte[]? aBytes) => aBytes is { Length: > 0 } ? Encrypt(compressZip(aBytes)) : null;

    public static byte[]? Encrypt(byte[]? aBytes) =>
        aBytes is { Length: > 0 } ? YbAes.EncryptWithIV(aBytes, KyStageMakerDefine.ENCRYPT_KEY, PaddingMode.PKCS7) : null;

    /// <exception cref="ArgumentException">there are too few bytes</exception>
    public static byte[]? Decrypt(byte[]? aBytes) =>
        aBytes is { Length: > 0 } ? YbAes.DecryptWithIV(aBytes, KyStageMakerDefine.ENCRYPT_KEY, PaddingMode.PKCS7) : null;

    /// <summary>Also reads what was encrypted first and compressed afterwards, as it once was.</summary>
    /// <exception cref="InvalidDataException">it is neither</exception>
    public static byte[]? DecryptAndDecompress(byte[]? aBytes)
    {
        if (aBytes is not { Length: > 0 }) return null;
        try
        {
            if (Decrypt(aBytes) is { } packed) return decompressZip(packed);
        }
        catch (Exception e) when (e is InvalidDataException or ArgumentException) { }
        return Decrypt(decompress(aBytes));
    }

    /// <summary>For what a disk or a stranger hands out: null for what can't be read.</summary>
    /// <param name="aDecoder"><see cref="Decrypt"/> or <see cref="DecryptAndDecompress"/></param>
    public static byte[]? TryRead(byte[]? aBytes, Func<byte[]?, byte[]?> aDecoder)
    {
        try { return aDecoder(aBytes); }
        catch (Exception e) when (e is InvalidDataException or ArgumentException) { return null; }
    }

#pragma warning disable CA5351 // It tells whether a stage has arrived whole, and servers compare it.
    public static string ByteArrayToMd5String(byte[] aBytes) => Convert.ToHexStringLower(MD5.HashData(aBytes));
#pragma warning restore CA5351

    public static string GetStageDataUrl(int publishStageId) => $"{stageIdToUrl(publishStageId)}{publishStageId}.data";
    public static string GetStageBannerUrl(int publishStageId) => $"{stageIdToUrl(publishStageId)}{publishStageId}.banner";

    /// <returns>whether lists can show it as the picture of a stage</returns>
    public static bool IsBanner(byte[] aJpg) =>
        aJpg.Length <= LargestBanner && Texture2D.SizeOf(aJpg) is { Width: <= WidestBanner, Height: <= HighestBanner };

    /// <summary>Tells which device has changed the player's drafts last.</summary>
    public static string GenerateAndSaveEditDeviceId()
    {
        string id = Guid.NewGuid().ToString("N");
        KySave.SaveStageMakerEditDeviceId(id);
        return id;
    }

    /// <param name="timestamp">in milliseconds</param>
    public static string GetLastModifiedText(long timestamp) =>
        KyMasterDataText.GetText(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_EDIT_STAGE_UPDATE_DATE)
        + ServerDateTime.FromUnixTimeMilliseconds(timestamp).ToString("yyyy/MM/dd HH:mm");

    private static string stageIdToUrl(int id) =>
        KyMasterDataText.GetText(TEXT_ID_NETWORK.TX_NETWORK_STAGEMAKER_URL_CDN)
        + $"{id / IdsInGroup * IdsInGroup:D8}/{id / IdsInFolder * IdsInFolder:D8}/{id:D8}/";

    /// <summary>Null can stand in the JSON where code counts on a value, and a piece that is turned as none can be.</summary>
    private static bool IsWhole(KyStageMakerStageSaveData data)
    {
        if (data.stageItem is null) return false;
        return Array.TrueForAll(data.stageItem, static item => item is { dir: >= 0 and <= 3 });
    }

    private static byte[] compressZip(byte[] bytes) => GZipHelper.CompressBuffer(bytes, CompressionLevel.Fastest);
    private static byte[] decompressZip(byte[] bytes) => GZipHelper.UncompressBuffer(bytes, MostBytes);

    private static byte[] decompress(byte[] bytes)
    {
        using var source = new DeflateStream(new MemoryStream(bytes), CompressionMode.Decompress);
        var result = new MemoryStream();
        byte[] chunk = new byte[ChunkSize];
        for (int count; (count = source.Read(chunk)) > 0;)
        {
            if (result.Length + count > MostBytes) throw new InvalidDataException("The stage is too large.");
            result.Write(chunk, 0, count);
        }
        return result.ToArray();
    }
}
