namespace Vandrix;

/// <summary>Messages between the platform's members. So far only the kinds of its listeners.</summary>
public sealed class ORVMessage
{
    public interface ORVReceiveMessageListener;
    public interface ORVReceivePacketListener;
    public interface ORVReceivePushNotificationListener;
}
