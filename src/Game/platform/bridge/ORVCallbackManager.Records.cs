using static Vandrix.ORVAchievement;
using static Vandrix.ORVGameMail;
using static Vandrix.ORVMessage;
using static Zt.Orv.NativePluginUtil.StringBuilder;

namespace Zt.Orv;

/// <summary>Answers about games, mails, messages and achievements, and what comes unasked.</summary>
public sealed partial class ORVCallbackManager
{
    public void onGameMetaInfoReport(string? payload) => Answer<ORVRyx.ORVReportGameMetaInfoCB>(
        payload,
        "Report game meta info success",
        "Failed to report game meta info.",
        static (callback, result) => callback.OnGameMetaInfoReport(result));

    public void onInflowStepReport(string? payload) => Answer<ORVRyx.ORVReportInflowStepCB>(
        payload,
        "Report inflow step success",
        "Failed to report inflow step.",
        static (callback, result) => callback.OnInflowStepReport(result));

    public void onConnectedInfoReport(string? payload) => Answer<ORVRyx.ORVReportConnectedInfoCB>(
        payload,
        "Report connected info success",
        "Failed to report connected info.",
        static (callback, result) => callback.OnConnectedInfoReport(result));

    public void onGameMailRemove(string? payload) => Answer<ORVRemoveGameMailCB>(
        payload,
        "Remove game mail success",
        "Failed to remove game mail.",
        static (callback, result) => callback.OnGameMailRemove(result));

    public void onGameMailModify(string? payload) => Answer<ORVModifyGameMailCB>(
        payload,
        "Modify game mail success",
        "Failed to modify game mail.",
        static (callback, result) => callback.OnGameMailModify(result));

    public void onAchievementReport(string? payload) => Answer<ORVReportAchievementCB>(
        payload,
        "Report achievement success",
        "Failed to report achievement.",
        static (callback, result) => callback.OnAchievementReport(result));

    public void onPushNotificationSet(string? payload) => Answer<ORVSetPushNotificationCB>(
        payload,
        "Set push notification success",
        "Failed to set push notification.",
        static (callback, result) => callback.OnPushNotificationSet(result));

    public void onPushNotificationSend(string? payload) => Answer<ORVSendPushNotificationCB>(
        payload,
        "Send push notification success",
        "Failed to send push notification.",
        static (callback, result) => callback.OnPushNotificationSend(result));

    public void onPacketSend(string? payload) => Answer<ORVSendPacketCB>(
        payload,
        "Send packet success",
        "Failed to send packet.",
        static (callback, result) => callback.OnPacketSend(result));

    public void onGamesLoad(string? payload) => AnswerWith<ORVGame.ORVLoadGamesCB, List<ORVGame>>(
        payload,
        static (ref string? rest) => TakeList(ref rest, static (ref string? entry) => new ORVGame(GetIntValue(ref entry))),
        "Load games success",
        "Failed to load games.",
        static (callback, games, result) => callback.OnGamesLoad(games, result));

    public void onGameLogsLoad(string? payload) => AnswerWith<ORVGameLog.ORVLoadGameLogsCB, List<ORVGameLog>>(
        payload,
        static (ref string? rest) => TakeList(ref rest, static (ref string? entry) => new ORVGameLog(GetIntValue(ref entry))),
        "Load game log success",
        "Failed to load game log.",
        static (callback, logs, result) => callback.OnGameLogsLoad(logs, result));

    public void onGameMailsLoad(string? payload) => AnswerWith<ORVLoadGameMailsForPageCB, (List<ORVGameMail> Mails, int Total)>(
        payload,
        static (ref string? rest) =>
            (TakeList(ref rest, static (ref string? entry) => new ORVGameMail(GetIntValue(ref entry))), GetIntValue(ref rest)),
        "Load game mails success",
        "Failed to load game mails.",
        static (callback, page, result) => callback.OnGameMailsLoad(page.Mails, page.Total, result),
        static page => $"Loaded game mail count : {page.Mails.Count}");

    public void onGameMailCountLoad(string? payload) => AnswerWith<ORVQueryNewGameMailCountCB, int>(
        payload,
        GetIntValue,
        "Query new game mail count success",
        "Failed to query new game mail count.",
        static (callback, count, result) => callback.OnGameMailCountReceive(count, result),
        static count => $"New game mail count : {count}");

    public void onGameMailSend(string? payload) => AnswerWith<ORVSendGameMailCB, ORVGameMail>(
        payload,
        static (ref string? rest) => new ORVGameMail(GetIntValue(ref rest)),
        "Send game mail success",
        "Failed to send game mail.",
        static (callback, mail, result) => callback.OnGameMailSend(mail, result));

    public void onMessageLoad(string? payload) => AnswerWith<ORVLoadMessagesCB, List<ORVMessage>>(
        payload,
        static (ref string? rest) => TakeList(ref rest, static (ref string? entry) => new ORVMessage(GetIntValue(ref entry))),
        "Load message success",
        "Failed to load message.",
        static (callback, messages, result) => callback.OnMessagesLoad(messages, result));

    public void onNewMessageCountLoad(string? payload) => AnswerCount<ORVQueryNewMessageCountCB>(
        payload,
        "Load new message count success.",
        "Failed to load new message count.",
        static (callback, count, result) => callback.OnNewMessageCountReceive(count, result));

    public void onNewNoticeCountLoad(string? payload) => AnswerCount<ORVQueryNewNoticeCountCB>(
        payload,
        "Load new notice count success.",
        "Failed to load new notice count.",
        static (callback, count, result) => callback.OnNewNoticeCountReceive(count, result));

    public void onMessageSend(string? payload) => AnswerWith<ORVSendTextMessageCB, ORVMessage>(
        payload,
        static (ref string? rest) => new ORVMessage(GetIntValue(ref rest)),
        "Send text message success",
        "Failed to send text message.",
        static (callback, message, result) => callback.OnMessageSend(message, result));

    public void onAchievementsLoad(string? payload) => AnswerWith<ORVLoadAchievementsCB, (List<ORVAchievement> List, int[] Totals)>(
        payload,
        static (ref string? rest) =>
            (TakeList(ref rest, static (ref string? entry) => new ORVAchievement(GetIntValue(ref entry))), TakeNumbers(ref rest, 4)),
        "Load achievements success",
        "Failed to load achievements.",
        static (callback, all, result) =>
            callback.OnAchievementsLoad(all.List, all.Totals[0], all.Totals[1], all.Totals[2], all.Totals[3], result),
        static all => $"Total score : {all.Totals[0]}, Total count : {all.Totals[1]}, "
            + $"Total achieved score : {all.Totals[2]}, Total achieved count : {all.Totals[3]}");

    public void onAchievedInfoLoad(string? payload) => AnswerWith<ORVLoadAchievedInfoCB, int[]>(
        payload,
        static (ref string? rest) => TakeNumbers(ref rest, 2),
        "Load achievement info success",
        "Failed to load achievement info.",
        static (callback, totals, result) => callback.OnAchievedInfoLoad(totals[0], totals[1], result),
        static totals => $"Total achieved score : {totals[0]}, Total achieved count : {totals[1]}");

    public void onMessageReceive(string? payload)
    {
        if (ORVEventListener.sReceiveMessageListenerSet.Count == 0) return;
        var message = new ORVMessage(GetIntValue(ref payload));
        ORVEventListener.sReceiveMessageListenerSet.ForEach(listener => listener.OnMessageReceive(message));
    }

    public void onPacketReceive(string? payload)
    {
        if (ORVEventListener.sReceivePacketListenerSet.Count == 0) return;
        int[] kind = TakeNumbers(ref payload, 2);
        long sender = GetLongValue(ref payload);
        byte[] data = Convert.FromBase64String(TakeText(ref payload));
        ORVEventListener.sReceivePacketListenerSet.ForEach(listener => listener.OnPacketReceive(kind[0], kind[1], sender, data));
    }

    public void onPushNotificationReceive(string? payload)
    {
        if (ORVEventListener.sReceivePushNotificationListenerSet.Count == 0) return;
        Dictionary<string, string> data = TakeMap(ref payload, TakeText, TakeText);
        ORVEventListener.sReceivePushNotificationListenerSet.ForEach(listener => listener.OnPushNotificationReceive(data));
    }

    private static int[] TakeNumbers(ref string? payload, int count)
    {
        var numbers = new int[count];
        for (int i = 0; i < count; i++) numbers[i] = GetIntValue(ref payload);
        return numbers;
    }
}
