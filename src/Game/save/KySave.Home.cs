using Main.CacheData;
using Main.Windows;

namespace Vandrix;

// What the home screens have shown, and what the player has filled in there.
public static partial class KySave
{
    public static bool SaveHomeNewCardId(List<int> aCardIds) => SaveHomeValues(ESaveId.HomeNewCardId, aCardIds);
    public static List<int> LoadHomeNewCardId() => LoadHomeValues<int>(ESaveId.HomeNewCardId);

    public static bool SaveHomeBrowsedTermVersion(string aVersion) => SaveHomeValue(ESaveId.HomeBrowsedTermVersion, aVersion);

    /// <summary>Null when the terms were never read, empty when the entry cannot be.</summary>
    public static string? LoadHomeBrowsedTermVersion() => LoadHomeValue<string?>(ESaveId.HomeBrowsedTermVersion, null, "");

    public static bool SaveEmergencyMessageInfo(EmergencyMessageWindow.SaveInfo saveInfo) =>
        WriteOrDropRecord(KeyOf(ESaveId.HomeLastCheckDateEmergencyMessage), saveInfo);

    public static EmergencyMessageWindow.SaveInfo LoadEmergencyMessageInfo() =>
        ReadRecord(KeyOf(ESaveId.HomeLastCheckDateEmergencyMessage), new EmergencyMessageWindow.SaveInfo(), keepsDamaged: true);

    /// <summary>Forgets the dates of guilds that the player is no longer in. The player must be logged in.</summary>
    /// <param name="aDate">when the player looked at the guild's time line, in Unix seconds</param>
    public static bool SaveHomeLastCheckDateGuildTimeLine(int aGuildId, int aDate)
    {
        List<structure.Guild> guilds = ObservableUserData.User!.guildList;
        return Change<Dictionary<int, int>>(
            ESaveId.HomeLastCheckDateGuildTimeLine, dates => new((dates ?? []).Where(date => IsJoined(date.Key))) { [aGuildId] = aDate });

        bool IsJoined(int id) => guilds.Exists(guild => guild.guildId == id && guild.joinStatus == structure.Guild.JoinStatus.JOINED);
    }

    public static Dictionary<int, int> LoadHomeLastCheckDateGuildTimeLineAll() =>
        LoadHomeMap<int, int>(ESaveId.HomeLastCheckDateGuildTimeLine);
    public static int LoadHomeLastCheckDateGuildTimeLine(int aGuildId) =>
        LoadHomeLastCheckDateGuildTimeLineAll().GetValueOrDefault(aGuildId);

    /// <summary>The promotional pop-ups that were shown, oldest first.</summary>
    public static bool SavePromotionalPopUpBillingedId(ArrayIntWrapper ids) => SaveHomeValue(ESaveId.PromotionalPopUpBillingedIdList, ids);

    /// <summary>Adds one, also if it is there already.</summary>
    public static bool SavePromotionalPopUpBillingedId(int id) =>
        Change<ArrayIntWrapper>(ESaveId.PromotionalPopUpBillingedIdList, ids => ArrayIntWrapper.Create([.. ids?.array ?? [], id]));

    public static ArrayIntWrapper? LoadPromotionalPopUpBillingedId() =>
        LoadHomeValue<ArrayIntWrapper>(ESaveId.PromotionalPopUpBillingedIdList);

    /// <summary>The battles matched in each competition room.</summary>
    public static bool SaveHomeCompeMatchingCount(Dictionary<int, int> aValues) => SaveHomeMap(ESaveId.HomeCompeMatchingCount, aValues);
    public static Dictionary<int, int> LoadHomeCompeMatchingCount() => LoadHomeMap<int, int>(ESaveId.HomeCompeMatchingCount);

    /// <summary>The players muted in each competition room.</summary>
    public static bool SaveHomeCompeMuteChat(Dictionary<int, ListIntWrapper> aValues) => SaveHomeMap(ESaveId.HomeCompeMuteChat, aValues);
    public static Dictionary<int, ListIntWrapper> LoadHomeCompeMuteChat() => LoadHomeMap<int, ListIntWrapper>(ESaveId.HomeCompeMuteChat);

    public static bool SaveHomeCompeCreateSettings(string aValue) => SaveHomeValue(ESaveId.HomeCompeCreateSettings, aValue);
    public static string LoadHomeCompeCreateSettings() => LoadHomeValue(ESaveId.HomeCompeCreateSettings, "");

    public static bool SaveHomeCompeCreatePrizeList(ArrayByteWrapper aValue) => SaveHomeValue(ESaveId.HomeCompeCreatePrizeList, aValue);
    public static ArrayByteWrapper? LoadHomeCompeCreatePrizeList() => LoadHomeValue<ArrayByteWrapper>(ESaveId.HomeCompeCreatePrizeList);
}
