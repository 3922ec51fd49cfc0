using static Vandrix.ORVCore;

namespace Zt.Orv.Local;

/// <summary>
/// The accounts that the local platform plays for Google and Facebook. Several data folders can share them, as several devices do.
/// </summary>
public sealed class LocalAccounts
{
    /// <summary>Every provider has an account of each name.</summary>
    internal static readonly string[] Names = ["Harbour", "Windmill"];

    /// <summary>The data folder whose accounts are used. Null: the game's own.</summary>
    public static string? SharedFolder { get; set; }

    /// <summary>The number of the member that an account is linked to, by provider and name.</summary>
    public required Dictionary<string, long> Members { get; init; }

    internal static string FilePath => Path.Combine(SharedFolder ?? Application.DataFolder, "platform", "accounts.json");

    internal long this[ORVLoginType provider, string name]
    {
        get => Members.GetValueOrDefault(KeyOf(provider, name));
        set => Members[KeyOf(provider, name)] = value;
    }

    internal void Forget(long memberNo)
    {
        foreach ((string key, long owner) in Members)
            if (owner == memberNo) Members.Remove(key);
    }

    private static string KeyOf(ORVLoginType provider, string name) => $"{provider} {name}";
}
