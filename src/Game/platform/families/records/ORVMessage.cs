/*
 * Combines two things: a message object, whose native counterpart NativeRecord creates and
 * releases, and static switches for push notifications, which need no message and go to
 * ORVUtilImpl's IOrvUtil. The nested interfaces receive incoming messages, packets and
 * notifications, or the outcome of a request.
 */
using Zt.Orv;

namespace Vandrix;

/// <summary>A message between the platform's members; also the switches for what the platform sends to the machine.</summary>
public sealed class ORVMessage(int index) : NativeRecord("OrvMessage", index)
{
    public enum ORVMessageContentType { ORV_MESSAGECONTENTTYPE_TEXT, ORV_MESSAGECONTENTTYPE_IMAGE }

    /// <summary>
    /// Looked up at each call, and separate from the native object that a message inherits.
    /// </summary>
    private static IOrvUtil Native => ORVUtilImpl.Instance.util;

    public static void SetPushNotification(bool enable, ORVSetPushNotificationCB callback) => Native.SetPushNotification(enable, callback);

    /// <param name="callback">gets both agreements as they are then</param>
    public static void SetAdPushAgreement(bool agreedAd, bool agreedNight, bool useResultUI, Action<bool, bool, ORVResult> callback) =>
        Native.SetAdPushAgreement(agreedAd, agreedNight, useResultUI, callback);
    /// <summary>
    /// Takes the same delegate type as SetAdPushAgreement, so one handler can serve both. The two
    /// bools have no names in that type, and swapping them would still compile.
    /// </summary>
    public static void GetAdPushAgreement(Action<bool, bool, ORVResult> callback) => Native.GetAdPushAgreement(callback);

    public interface ORVReceiveMessageListener { void OnMessageReceive(ORVMessage message); }

    /// <summary>
    /// Delivers raw bytes with the game, type and sender beside them, not an ORVMessage, so there
    /// is no native record to dispose of.
    /// </summary>
    public interface ORVReceivePacketListener { void OnPacketReceive(int gameNo, int type, long senderNo, byte[] data); }

    public interface ORVReceivePushNotificationListener { void OnPushNotificationReceive(Dictionary<string, string> data); }

    public interface ORVSetPushNotificationCB { void OnPushNotificationSet(ORVResult result); }

    public interface ORVSendPushNotificationCB { void OnPushNotificationSend(ORVResult result); }

    public interface ORVSendPacketCB { void OnPacketSend(ORVResult result); }

    public interface ORVLoadMessagesCB { void OnMessagesLoad(List<ORVMessage> messages, ORVResult result); }

    public interface ORVQueryNewMessageCountCB { void OnNewMessageCountReceive(int count, ORVResult result); }

    public interface ORVQueryNewNoticeCountCB { void OnNewNoticeCountReceive(int count, ORVResult result); }

    public interface ORVSendTextMessageCB { void OnMessageSend(ORVMessage message, ORVResult result); }
}
