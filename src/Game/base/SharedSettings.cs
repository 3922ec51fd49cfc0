using System.Text;
using System.Text.Json;

namespace Vandrix;

/// <summary>What client, servers and tools must agree on: "settings.json" beside the program.</summary>
public sealed class SharedSettings
{
    private static readonly Lazy<SharedSettings> s_current = new(static () => Read(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "settings.json"))));

    private SharedSettings(string networkKey) => (NetworkKey, NetworkKeyBytes) = (networkKey, Encoding.UTF8.GetBytes(networkKey));

    public static SharedSettings Current => s_current.Value;

    /// <summary>16 letters or digits.</summary>
    public string NetworkKey { get; }
    internal byte[] NetworkKeyBytes { get; }

    /// <exception cref="InvalidDataException">says what is wrong</exception>
    public static SharedSettings Read(string json)
    {
        using JsonDocument file = Parse(json);
        string key = file.RootElement.TryGetProperty("networkKey", out JsonElement value) && value.ValueKind == JsonValueKind.String ? value.GetString()! : "";
        if (key.Length != 16 || !key.All(char.IsAsciiLetterOrDigit)) throw new InvalidDataException("settings.json: \"networkKey\" must have 16 letters or digits.");
        return new SharedSettings(key);
    }

    private static JsonDocument Parse(string json)
    {
        try { return JsonDocument.Parse(json, new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true }); }
        catch (JsonException e) { throw new InvalidDataException($"settings.json: {e.Message}", e); }
    }
}
