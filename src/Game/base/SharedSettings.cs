using System.Text;
using System.Text.Json;

namespace Vandrix;

/// <summary>What client, servers and tools must agree on: "settings.json" beside the program.</summary>
public sealed class SharedSettings
{
    private static readonly Lazy<SharedSettings> s_current = new(static () => Read(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "settings.json"))));

    private SharedSettings(JsonElement file)
    {
        NetworkKey = Text(file, "networkKey");
        if (NetworkKey.Length != 16 || !NetworkKey.All(char.IsAsciiLetterOrDigit)) throw new InvalidDataException("settings.json: \"networkKey\" must have 16 letters or digits.");
        NetworkKeyBytes = Encoding.UTF8.GetBytes(NetworkKey);
        (GameHost, StageMakerHost) = (Host(file, "gameHost"), Host(file, "stageMakerHost"));
    }

    public static SharedSettings Current => s_current.Value;

    /// <summary>16 letters or digits.</summary>
    public string NetworkKey { get; }
    internal byte[] NetworkKeyBytes { get; }

    /// <summary>Names or addresses of the servers.</summary>
    public string GameHost { get; }
    public string StageMakerHost { get; }

    /// <exception cref="InvalidDataException">says what is wrong</exception>
    public static SharedSettings Read(string json)
    {
        using JsonDocument file = Parse(json);
        return new SharedSettings(file.RootElement);
    }

    private static string Text(JsonElement file, string name) => file.TryGetProperty(name, out JsonElement value) && value.ValueKind == JsonValueKind.String ? value.GetString()! : "";

    private static string Host(JsonElement file, string name) =>
        Text(file, name) is var host && Uri.CheckHostName(host) != UriHostNameType.Unknown ? host : throw new InvalidDataException($"settings.json: \"{name}\" must be the name or address of a server.");

    private static JsonDocument Parse(string json)
    {
        try { return JsonDocument.Parse(json, new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true }); }
        catch (JsonException e) { throw new InvalidDataException($"settings.json: {e.Message}", e); }
    }
}
