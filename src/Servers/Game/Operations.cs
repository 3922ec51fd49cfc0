using System.Text.Json;
using Engine;

namespace Servers.Game;

/// <summary>What whoever runs the servers has ordered in a file beside the accounts. A change holds from the next request on.</summary>
internal sealed record Operations
{
    public const string FileName = "operations.json";

    private static readonly JsonSerializerOptions s_format = new(JsonSerializerDefaults.Web)
    {
        AllowTrailingCommas = true,
        RespectNullableAnnotations = true,
    };

    public bool Maintenance { get; init; }
    public EmergencyMessage? Emergency { get; init; }

    /// <summary>The restriction status by user id.</summary>
    public Dictionary<int, int> Restrictions { get; init; } = [];

    /// <summary>The user ids of those who may hold official competitions.</summary>
    public HashSet<int> Operators { get; init; } = [];

    /// <summary>The next maintenance, so that no competition falls into it.</summary>
    public Term? Planned { get; init; }

    /// <summary>A file that is missing or broken orders nothing.</summary>
    public static Operations Read(string dataFolder)
    {
        string file = Path.Combine(dataFolder, FileName);
        try { return (File.Exists(file) ? JsonSerializer.Deserialize<Operations>(File.ReadAllText(file), s_format) : null) ?? new(); }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{FileName} is ignored: {e.Message}");
            return new();
        }
    }

    /// <summary>Status 10 is a restriction that has been lifted.</summary>
    public bool IsRestricted(int userId) => Restrictions.GetValueOrDefault(userId) is > 0 and not 10;

    public bool IsOperator(int userId) => Operators.Contains(userId);

    public sealed record Term(DateTimeOffset Start, DateTimeOffset End);

    /// <param name="Contents">HTML</param>
    public sealed record EmergencyMessage(int Id, string Subject = "", string Contents = "", bool Repeat = false);
}
