using System.Text.Json;
using Vandrix;

namespace Servers.Game.Stages;

/// <summary>
/// Reads the file of a stage that somebody wants to publish. A few kilobytes can unpack to millions of pieces: it counts before it makes any.
/// </summary>
internal static class StageReader
{
    /// <summary>Above what the cheapest pieces come to. How many are allowed, the tables say.</summary>
    private const int MostPieces = 40_000;

    /// <summary>A piece is an object with another one, its place, in it. Names and values together are about 25 tokens.</summary>
    private const int MostObjects = 1 + (2 * MostPieces), MostTokens = 32 * MostPieces;

    /// <returns>none for what is no stage, or a larger one than there can be</returns>
    public static KyStageMakerStageSaveData? Read(byte[]? file)
    {
        byte[]? plain = KyStageMakerUtility.TryRead(file, KyStageMakerUtility.DecryptAndDecompress);
        return plain is not null && IsSmall(plain) ? KyStageMakerUtility.ByteArrayToStageSaveData(plain) : null;
    }

    private static bool IsSmall(byte[] json)
    {
        int objects = 0, tokens = 0;
        var reader = new Utf8JsonReader(json);
        try
        {
            while (reader.Read())
            {
                if (reader.TokenType == JsonTokenType.StartObject) objects++;
                if (++tokens > MostTokens || objects > MostObjects) return false;
            }
            return true;
        }
        catch (JsonException) { return false; }
    }
}
