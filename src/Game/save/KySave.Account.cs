namespace Vandrix;

// Login and purchases.
public static partial class KySave
{
    private const string UserSnoKey = "USER_SNO";
    private const string TutorialCardKey = "TUTORIAL_CARD_GACHA_RESULT_CARD_ID", TutorialCardOwnerKey = "TUTORIAL_CARD_GACHA_USER_ID";

    /// <summary>The serial number by which a developer logs in.</summary>
    public static bool SaveUserSno(string sno) => Write(UserSnoKey, sno);
    public static string? LoadUserSno() => Read<string?>(UserSnoKey, null, null);

    /// <summary>The card of the tutorial's draw, for the lesson after it.</summary>
    public static bool SaveTutorialCard(int userId, int cardId) => Write(TutorialCardOwnerKey, userId) && Write(TutorialCardKey, cardId);

    /// <summary>None when it was another player who drew it on this device.</summary>
    public static int? LoadTutorialCard(int userId) => Peek(TutorialCardOwnerKey, 0) == userId ? Peek(TutorialCardKey, 0) : null;

    /// <summary>Kept twice: without it a linked player would become a new guest.</summary>
    public static bool SaveOrvLoginType(int aValue) =>
        SaveHomeValue(ESaveId.OrvLoginType, aValue) && SaveHomeValue(ESaveId.OrvLoginTypeBackup, aValue);

    /// <summary>
    /// Mends a damaged entry from the backup. With both lost it gives 0 and removes them, so that the next login is a first one.
    /// </summary>
    public static int LoadOrvLoginType()
    {
        Found main = Find(KeyOf(ESaveId.OrvLoginType), out int type);
        if (main is Found.Value or Found.Nothing) return type;
        Found backup = Find(KeyOf(ESaveId.OrvLoginTypeBackup), out type);
        if (main == Found.DiskError || backup == Found.DiskError) return type;
        if (backup == Found.Value) SaveHomeValue(ESaveId.OrvLoginType, type);
        else ResetOrvLoginType();
        return type;
    }

    public static bool IsExistsOrvLoginType() => ExistsHome(ESaveId.OrvLoginType);
    public static bool IsExistsOrvLoginTypeBackup() => ExistsHome(ESaveId.OrvLoginTypeBackup);

    public static void ResetOrvLoginType()
    {
        if (Delete(KeyOf(ESaveId.OrvLoginType))) DeleteHomeValue(ESaveId.OrvLoginTypeBackup);
    }

    /// <summary>Whether the sign-in for achievements is still to be offered.</summary>
    public static bool SaveIsShowGameCenterLogin(bool isShow) => SaveHomeValue(ESaveId.GoogleLogin, isShow);
    public static bool LoadIsShowGameCenterLogin() => Peek(KeyOf(ESaveId.GoogleLogin), false);

    /// <exception cref="IOException">the disk does not answer</exception>
    public static bool IsExistsShowGameCenterLogin() => Store.Exists(KeyOf(ESaveId.GoogleLogin));

    /// <param name="value">the month, ":" and what was spent in it</param>
    public static bool SaveChargeTotal(string value) => SaveHomeValue(ESaveId.HomeChargeTotal, value);
    public static string? GetChargeTotal() => LoadHomeValue<string>(ESaveId.HomeChargeTotal);
    public static bool IsExistsChargeTotal() => ExistsHome(ESaveId.HomeChargeTotal);

    public static bool SaveFox() => SaveHomeValue(ESaveId.FOX, "FOX");
    public static bool IsExistsFox() => ExistsHome(ESaveId.FOX);
}
