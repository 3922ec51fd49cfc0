using System.Security.Cryptography;
using System.Text.Json.Serialization;
using static Vandrix.ORVCore;
using static Vandrix.ORVResult.ORVResultCode;

namespace Zt.Orv.Local;

/// <summary>
/// Who has signed in on this device: a file in the data folder, so that the same player comes back. Tickets are not in it.
/// </summary>
internal sealed class LocalMembers
{
    private const int NumberLength = 12;

    /// <summary>The guest's number, while there is one.</summary>
    public required Dictionary<ORVLoginType, long> Numbers { get; init; }

    /// <summary>The account that the player has chosen at each provider.</summary>
    public Dictionary<ORVLoginType, string> Chosen { get; init; } = [];

    /// <summary>The way that a renewal takes.</summary>
    public ORVLoginType? Last { get; set; }

    [JsonIgnore] public LocalAccounts Accounts { get; private set; } = null!;

    /// <summary>Nothing is known of who has signed in here: nobody has, or the file is lost.</summary>
    [JsonIgnore] public bool IsNew { get; private set; }

    private static string FilePath => Path.Combine(LocalPlatform.Folder, "members.json");

    private long Guest
    {
        get => Numbers.GetValueOrDefault(ORVLoginType.GUEST);
        set
        {
            if (value == 0) Numbers.Remove(ORVLoginType.GUEST);
            else Numbers[ORVLoginType.GUEST] = value;
        }
    }

    /// <summary>Reads the files, and writes what has changed.</summary>
    /// <returns>the result's code: a member who cannot be kept is not handed out</returns>
    public static int Use(Action<LocalMembers> change)
    {
        int failure = ORV_RESULT_CODE_NOT_EXIST_AUTH_DATA;
        try
        {
            if (!File.Exists(FilePath)) LocalLocation.WriteFirst();
            var members = new LocalFile<LocalMembers>(FilePath, new LocalMembers { Numbers = [] });
            var accounts = new LocalFile<LocalAccounts>(LocalAccounts.FilePath, new LocalAccounts { Members = [] });
            members.Content.Accounts = accounts.Content;
            members.Content.IsNew = members.IsNew;
            change(members.Content);
            failure = ORV_RESULT_CODE_WRITE_AUTH_DATA_FAIL;
            accounts.Save();
            members.Save();
            return ORV_RESULT_CODE_SUCCESS;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The local platform cannot keep its members: {e.Message}");
            return failure;
        }
    }

    /// <summary>
    /// A login would lead to a new account, though a player may have been here: no file tells of anybody, the last one was linked to an account
    /// of which nothing is left, or the servers do not know the number.
    /// </summary>
    /// <param name="players">those whom the servers know</param>
    public bool MayHaveLost(ORVLoginType? wanted, IReadOnlyList<KnownPlayer> players)
    {
        ORVLoginType type = TypeOf(wanted);
        long known = type == ORVLoginType.GUEST ? Guest : Accounts[type, ChosenAt(type)];
        return known > 0 ? players.All(player => player.MemberNo != known) : IsNew || Last is not (null or ORVLoginType.GUEST);
    }

    /// <summary>From now on this way leads to a member who was here before.</summary>
    public void Find(ORVLoginType? wanted, long memberNo)
    {
        ORVLoginType type = TypeOf(wanted);
        if (type == ORVLoginType.GUEST) Guest = memberNo;
        else Accounts[type, ChosenAt(type)] = memberNo;
    }

    /// <summary>A way that leads to nobody yet gets a new member.</summary>
    /// <param name="wanted">null: as the last time, or else as a guest</param>
    public (ORVLoginType Type, long No) SignIn(ORVLoginType? wanted)
    {
        ORVLoginType type = TypeOf(wanted);
        Last = type;
        if (type == ORVLoginType.GUEST) return (type, Guest = Guest > 0 ? Guest : NewNumber());
        string name = ChosenAt(type);
        if (Accounts[type, name] <= 0) Accounts[type, name] = NewNumber();
        return (type, Accounts[type, name]);
    }

    /// <summary>A member who is linked is a guest no more.</summary>
    /// <returns>the other member who had the identity, or 0; that one keeps it unless it is overwritten</returns>
    public long Link(ORVLoginType type, long memberNo, bool overwrite)
    {
        string name = ChosenAt(type);
        long owner = Accounts[type, name];
        long other = owner != memberNo ? owner : 0;
        if (other != 0 && !overwrite) return other;
        if (Guest == memberNo) Guest = 0;
        (Accounts[type, name], Last) = (memberNo, type);
        return other;
    }

    public void Remove(long memberNo)
    {
        if (Guest == memberNo) Guest = 0;
        Accounts.Forget(memberNo);
        Last = null;
    }

    private ORVLoginType TypeOf(ORVLoginType? wanted) => wanted ?? Last ?? ORVLoginType.GUEST;

    private static long NewNumber() => long.Parse("1" + RandomNumberGenerator.GetString("0123456789", NumberLength - 1));

    private string ChosenAt(ORVLoginType type) => Chosen.GetValueOrDefault(type) ?? LocalAccounts.Names[0];
}
