using System.Text;
using System.Text.Json;

namespace Vandrix;

/// <summary>What client, servers and tools must agree on: "settings.json" beside the program.</summary>
public sealed class SharedSettings
{
    private const int KeyLength = 16;
    private static readonly Lazy<SharedSettings> s_current =
        new(static () => ReadFile(Path.Combine(AppContext.BaseDirectory, "settings.json")));

    private SharedSettings(JsonElement file)
    {
        NetworkKey = Text(
            file,
            "networkKey",
            "must have 16 letters or digits",
            static key => key.Length == KeyLength && key.All(char.IsAsciiLetterOrDigit));
        NetworkKeyBytes = Encoding.UTF8.GetBytes(NetworkKey);
        AssetKey = Key(file, "assetKey");
        StageMakerKey = Key(file, "stageMakerKey");
        GameHost = Host(file, "gameHost");
        StageMakerHost = Host(file, "stageMakerHost");
        ContentHost = Host(file, "contentHost");
        PlatformGameId = Text(file, "platformGameId", "must not be empty", static id => id.Length > 0);
        PlatformGameNo = file.TryGetProperty("platformGameNo", out JsonElement number)
            && number.ValueKind == JsonValueKind.Number
            && number.TryGetInt32(out int gameNo)
            ? gameNo : throw new InvalidDataException("settings.json: \"platformGameNo\" must be a whole number.");
        ServerPresets = Texts(file, "serverPresets");
        if (file.TryGetProperty("language", out _))
            Language = KyLanguageDefine.Read(
                Text(file, "language", "must be en or zh", static name => KyLanguageDefine.Read(name) is not null))!.Value;
    }

    /// <exception cref="InvalidDataException">names the file and says what is wrong with it</exception>
    public static SharedSettings Current => s_current.Value;

    /// <summary>16 letters or digits.</summary>
    public string NetworkKey { get; }
    internal byte[] NetworkKeyBytes { get; }

    /// <summary>Of what the content server holds: 16 characters.</summary>
    public string AssetKey { get; }

    /// <summary>Of the stages that players build: 16 characters. Whoever has another one can't read them.</summary>
    public string StageMakerKey { get; }

    /// <summary>Names or addresses of the servers.</summary>
    public string GameHost { get; }
    public string StageMakerHost { get; }

    /// <summary>The content server before the game server has named one.</summary>
    public string ContentHost { get; }

    /// <summary>Who the game is at the platform.</summary>
    public int PlatformGameNo { get; }
    public string PlatformGameId { get; }

    /// <summary>The game servers that the boot scene offers, each "label:host:port".</summary>
    public IReadOnlyList<string> ServerPresets { get; }

    /// <summary>Unless the command line names another.</summary>
    public KyLanguageDefine.LanguageId Language { get; } = KyLanguageDefine.LanguageId.CN_T;

    /// <exception cref="InvalidDataException">says what is wrong</exception>
    public static SharedSettings Read(string json)
    {
        using JsonDocument file = Parse(json);
        return new SharedSettings(file.RootElement);
    }

    private static SharedSettings ReadFile(string path)
    {
        try { return Read(File.ReadAllText(path)); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            throw new InvalidDataException($"The game cannot start without its settings, {path}. {e.Message}", e);
        }
    }

    private static string Host(JsonElement file, string name) =>
        Text(file, name, "must be the name or address of a server", static host => Uri.CheckHostName(host) != UriHostNameType.Unknown);

    private static string Key(JsonElement file, string name) => Text(
        file,
        name,
        "must have 16 letters, digits or signs of ASCII",
        static key => key.Length == KeyLength && key.All(static c => c is > ' ' and <= '~'));

    private static string Text(JsonElement file, string name, string rule, Func<string, bool> isGood)
    {
        string text = file.ValueKind == JsonValueKind.Object
            && file.TryGetProperty(name, out JsonElement value)
            && value.ValueKind == JsonValueKind.String
            ? value.GetString()!
            : "";
        return isGood(text) ? text : throw new InvalidDataException($"settings.json: \"{name}\" {rule}.");
    }

    /// <summary>Empty where the file does not name it.</summary>
    private static string[] Texts(JsonElement file, string name)
    {
        if (!file.TryGetProperty(name, out JsonElement list)) return [];
        bool isGood = list.ValueKind == JsonValueKind.Array
            && list.EnumerateArray().All(static item => item.ValueKind == JsonValueKind.String);
        return isGood
            ? [.. list.EnumerateArray().Select(static item => item.GetString()!)]
            : throw new InvalidDataException($"settings.json: \"{name}\" must be a list of texts.");
    }

    private static JsonDocument Parse(string json)
    {
        try
        {
            return JsonDocument.Parse(
            json, new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
        }
        catch (JsonException e) { throw new InvalidDataException($"settings.json: {e.Message}", e); }
    }
}
