using Main.CacheData;
using Network.WebSocket;

namespace Vandrix;

/// <summary>
/// Reminds the player of what becomes ready while he is away: set when the game is paused or ends, cancelled when it comes back.
/// </summary>
public static class KyLocalNotification
{
    /// <summary>The frame in which the reminders were last set.</summary>
    private static int LastRegisterTime;
    private static List<bool>? m_IsEnable;

    /// <summary>Each is also the id of its reminder. Comeback has six, and takes the ids of the dummies for them.</summary>
    public enum Type
    {
        Debug, TimeReward, FreeCardGacha, Competition, Comeback, Comeback_Dummy2, Comeback_Dummy3, Comeback_Dummy4, Comeback_Dummy5,
        Comeback_Dummy6, Max,
    }

    /// <summary>All are off until a screen switches them on.</summary>
    public static bool IsEnable(Type type) => Switches()[IndexOf(type)];

    public static void SetEnable(Type type, bool isEnable)
    {
        Switches()[IndexOf(type)] = isEnable;
        Save();
        if (isEnable) RegisterForNotifications();
    }

    /// <summary>Reads the switches anew. Their first use does it by itself.</summary>
    public static void Load()
    {
        m_IsEnable = KySave.LoadHomeValues<bool>(ESaveId.LocalNotification);
        while (m_IsEnable.Count < (int)Type.Max) m_IsEnable.Add(false);
    }

    public static void Save() => KySave.SaveHomeValues(ESaveId.LocalNotification, Switches());

    public static void RegisterForNotifications() => LocalNotification.RegisterForNotifications();

    public static void RegisterCallback() =>
        MobileNotification.OnRecieveNotification(
            static data => OutgameDialogManager.Instance.ShowInfomationDialog("Notification Check", data, null, null));

    /// <summary>Once a frame: the home scene and a battle may both hear of one pause.</summary>
    public static void RegisterSystemLocalNotification()
    {
        if (LastRegisterTime == Time.FrameCount) return;
        LastRegisterTime = Time.FrameCount;
        DateTime now = ServerDateTime.Now();
        if (IsEnable(Type.TimeReward)) RemindOfTimeReward(now);
        if (IsEnable(Type.FreeCardGacha)) RemindOfFreeCardGacha(now);
        if (IsEnable(Type.Competition)) RemindOfCompetition(now);
        if (IsEnable(Type.Comeback)) RemindToComeBack();
    }

    public static void UnregisterSystemLocalNotification()
    {
        IconBadgeCleaner.Clean();
        for (Type type = 0; type < Type.Max; type++)
            if (IsEnable(type)) LocalNotification.CancelLocalNotification((int)type);
    }

    private static void RemindOfTimeReward(DateTime now)
    {
        // Those that do not wait end at the last of all dates.
        IEnumerable<DateTime> ends = ObservableUserData.TimeReward.List()
            .Select(static reward => reward.EndDate())
            .Where(static end => end != DateTime.MaxValue);
        int seconds = ends.Select(end => SecondsUntil(end, now)).Where(static left => left > 0).DefaultIfEmpty().Min();
        Remind(
            Type.TimeReward,
            TEXT_ID_COMMON.TX_COMMON_LOCAL_NOTIFICATION_TIME_REWARD_TITLE,
            TEXT_ID_COMMON.TX_COMMON_LOCAL_NOTIFICATION_TIME_REWARD_BODY,
            seconds);
    }

    private static void RemindOfFreeCardGacha(DateTime now)
    {
        int seconds = ObservableUserData.NextFreeCardGachaPlayableDates.Where(date => date > now)
            .Select(date => SecondsUntil(date, now))
            .DefaultIfEmpty()
            .Min();
        Remind(
            Type.FreeCardGacha,
            TEXT_ID_COMMON.TX_COMMON_LOCAL_NOTIFICATION_FREE_CARD_GACHA_TITLE,
            TEXT_ID_COMMON.TX_COMMON_LOCAL_NOTIFICATION_FREE_CARD_GACHA_BODY,
            seconds);
    }

    private static void RemindOfCompetition(DateTime now)
    {
        if (ObservableUserData.GetNextJoinedCompe() is not { } room) return;
        float minutesBefore = KyMasterDataAll.GetById(vdx_Param_All_ID.COMPE_NOTIFICATION_BEFORE_TIME)?.param1 ?? 0;
        int seconds = SecondsUntil(ServerDateTime.FromUnixTime(room.competitionStartTime).AddMinutes(-minutesBefore), now);
        Remind(
            Type.Competition,
            TEXT_ID_COMMON.TX_COMMON_LOCAL_NOTIFICATION_COMPETITION_TITLE,
            TEXT_ID_COMMON.TX_COMMON_LOCAL_NOTIFICATION_COMPETITION_BODY,
            seconds);
    }

    private static void RemindToComeBack()
    {
        if (KyMasterDataAll.GetById(vdx_Param_All_ID.COMEBACK_LOCAL_NOTIFICATION_TIME) is not { } delays) return;
        for (int i = 0; i < KyMasterDataAll.NUM_PARAMS; i++)
            Remind(
                Type.Comeback + i,
                TEXT_ID_COMMON.TX_COMMON_LOCAL_NOTIFICATION_COMEBACK_TITLE,
                TEXT_ID_COMMON.TX_COMMON_LOCAL_NOTIFICATION_COMEBACK_BODY,
                (int)delays.GetParamByIndex(i));
    }

    private static void Remind(Type id, TEXT_ID_COMMON title, TEXT_ID_COMMON body, int seconds)
    {
        // Texts that are not loaded would be given as a placeholder.
        if (seconds > 0 && KyMasterDataText.IsTextReady(TEXT_GROUP_INDEX.COMMON))
            LocalNotification.SetLocalNotification((int)id, KyMasterDataText.GetText(title), KyMasterDataText.GetText(body), seconds);
    }

    private static int SecondsUntil(DateTime date, DateTime now) => (int)(date - now).TotalSeconds;

    private static List<bool> Switches()
    {
        if (m_IsEnable is null) Load();
        return m_IsEnable!;
    }

    private static int IndexOf(Type type) => type is >= 0 and < Type.Max ? (int)type : throw new ArgumentOutOfRangeException(nameof(type));
}
