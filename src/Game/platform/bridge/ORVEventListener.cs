namespace Zt.Orv;

/// <summary>Who hears of the answers that belong to no request. A listener must not change its list while it is told.</summary>
public static class ORVEventListener
{
    public static readonly List<ORVCore.ORVAfterLoginListener> afterLoginListenerList = [];
    public static readonly List<ORVCore.ORVAfterLogoutListener> afterLogoutListenerList = [];
    public static readonly List<ORVCore.ORVAfterResetAccountListener> afterResetAccountListenerList = [];
    public static readonly List<ORVCore.ORVAfterMappingToAccountListener> afterMappingToAccountListenerList = [];
    public static readonly List<ORVCore.ORVBeforeLoginListener> sReceiveBeforeLoginListenerSet = [];
    public static readonly List<ORVCore.ORVBeforeLogoutListener> sReceiveBeforeLogoutListenerSet = [];
    public static readonly List<ORVCore.ORVBeforeResetAccountListener> sReceiveBeforeResetAccountListenerSet = [];
    public static readonly List<ORVCore.ORVBeforeMappingToAccountListener> sReceiveBeforeMappingToAccountListenerSet = [];
    public static readonly List<ORVMessage.ORVReceiveMessageListener> sReceiveMessageListenerSet = [];
    public static readonly List<ORVMessage.ORVReceivePacketListener> sReceivePacketListenerSet = [];
    public static readonly List<ORVMessage.ORVReceivePushNotificationListener> sReceivePushNotificationListenerSet = [];
    public static readonly List<ORVMyProfile.ORVChangeMyProfileListener> sChangeMyProfileListenerSet = [];
    public static readonly List<ORVUiLauncher.ORVUiEventListener> sUiEventListnerSet = [];
}
