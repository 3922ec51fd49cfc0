using System.Security.Cryptography;

namespace Servers.Storage;

/// <summary>The codes by which players find each other. Each player has one.</summary>
internal sealed class FriendCodes(Database database)
{
    /// <summary>Players read them to each other: no two of these sound or look alike.</summary>
    private const string Letters = "ACDEFGHJKLMNPQRTUVWXY34679";
    private const int Length = 10;

    public string? Of(int account) => database.Text($"SELECT code FROM friend_codes WHERE account = {account}");

    /// <summary>When the player has last asked for another one; 0 for never.</summary>
    public long ChangedAt(int account) => database.Number($"SELECT changed FROM friend_codes WHERE account = {account}") ?? 0;

    public int? Find(string typed) =>
        (int?)database.Number($"SELECT account FROM friend_codes WHERE code = {typed.Trim().ToUpperInvariant()}");

    /// <summary>In the place of the former one, by which nobody is found any more.</summary>
    public string Issue(int account, long changed)
    {
        string code = RandomNumberGenerator.GetString(Letters, Length);
        database.Run($"INSERT OR REPLACE INTO friend_codes VALUES ({account}, {code}, {changed})");
        return code;
    }
}
