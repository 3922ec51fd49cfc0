using System.IO.Compression;
using System.Text.Json;
using httpmessage;
using Vandrix;

namespace Servers.Game.Stages;

/// <param name="Banner">as it was sent; none for what no list can show</param>
internal sealed record StageUpload(KyStageMakerStageSaveData Stage, byte[]? Banner);

/// <summary>
/// Reads the file of a stage that somebody wants to publish. A few kilobytes can unpack to millions of pieces: it counts while it unpacks, and
/// makes none before it knows that they are few enough.
/// </summary>
internal static class StageReader
{
    /// <summary>Above what the cheapest pieces come to. How many are allowed, the tables say.</summary>
    private const int MostPieces = 40_000;

    /// <summary>A piece is an object with another one, its place, in it. Names and values together are about 25 tokens.</summary>
    private const int MostObjects = 1 + (2 * MostPieces), MostTokens = 32 * MostPieces;

    /// <summary>No name or value of a stage is nearly as long.</summary>
    private const int LongestToken = 16 << 10;

    /// <returns>none for what is no stage, or a larger one than there can be</returns>
    public static StageUpload? Read(ReqPublishCustomStage request) =>
        Read(request.publishCustomStageData) is { } stage ? new StageUpload(stage, ReadBanner(request.publishCustomStageBanner)) : null;

    /// <returns>the same, or none for what no list can show: such a stage has the picture of those without one</returns>
    public static byte[]? ReadBanner(byte[]? file) =>
        KyStageMakerUtility.TryRead(file, KyStageMakerUtility.Decrypt) is { } jpg && KyStageMakerUtility.IsBanner(jpg) ? file : null;

    private static KyStageMakerStageSaveData? Read(byte[]? file)
    {
        if (KyStageMakerUtility.TryRead(file, KyStageMakerUtility.Decrypt) is not { } packed || !IsSmall(packed)) return null;
        return KyStageMakerUtility.ByteArrayToStageSaveData(KyStageMakerUtility.TryRead(file, KyStageMakerUtility.DecryptAndDecompress));
    }

    private static bool IsSmall(byte[] packed)
    {
        try
        {
            using var json = new GZipStream(new MemoryStream(packed), CompressionMode.Decompress);
            return IsSmall(json);
        }
        catch (Exception e) when (e is JsonException or InvalidDataException) { return false; }
    }

    private static bool IsSmall(Stream json)
    {
        byte[] buffer = new byte[LongestToken];
        JsonReaderState state = default;
        int kept = 0, objects = 0, tokens = 0;
        while (kept < buffer.Length)
        {
            int count = json.Read(buffer, kept, buffer.Length - kept);
            var reader = new Utf8JsonReader(buffer.AsSpan(0, kept + count), isFinalBlock: count == 0, state);
            while (reader.Read())
            {
                if (reader.TokenType == JsonTokenType.StartObject) objects++;
                if (++tokens > MostTokens || objects > MostObjects) return false;
            }
            if (count == 0) return true;

            // The beginning of a token stays for the next round.
            state = reader.CurrentState;
            int done = (int)reader.BytesConsumed;
            kept = kept + count - done;
            buffer.AsSpan(done, kept).CopyTo(buffer);
        }
        return false;
    }
}
