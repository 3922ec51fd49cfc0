namespace Vandrix;

/// <summary>The settings of a display of the network's state, which shows nothing.</summary>
public sealed class DebugDispNetwokStatus : Component
{
    public TextLabel? m_Text;
    public string m_DisableColorCode = "grey";

    public bool IsShowNetworkManager { get; set; }
    public bool IsShowPeer { get; set; }
    public bool IsShowHeartbeat { get; set; }
    public bool IsShowBattleManager { get; set; }
    public bool IsShowRoom { get; set; }

    public bool IsShow => IsShowNetworkManager || IsShowPeer || IsShowHeartbeat || IsShowBattleManager || IsShowRoom;
}
