using common;
using Lobby;
using message;
using static common.LobbyAdapterType;

namespace Vandrix;

/// <summary>Shows over the lounge which room stands behind the player's gate: one panel of three, or none.</summary>
public sealed class KyLobbyGuiAdapterInfoManager : Singleton<KyLobbyGuiAdapterInfoManager>
{
    public KyLobbyGuiAdapterInfoBattleArena m_battleArena = null!;
    public KyLobbyGuiAdapterInfoBattleCustom m_battleCustom = null!;
    public KyLobbyGuiAdapterInfoCustomLounge m_customLounge = null!;

    /// <summary>Unknown while no panel is shown.</summary>
    private LobbyAdapterType m_adapterType;

    public void ShowBattleArena(PshArenaRoom info, int aAdapterId, LobbyAdapterType aAdapterType, bool aIsHost)
    {
        HidePanels();
        m_adapterType = aAdapterType;
        m_battleArena.Show(info, aAdapterId, aAdapterType, aIsHost);
    }

    /// <param name="aIsHost">not needed: the push names the host</param>
    public void ShowBattleCustom(PshCustomRoom info, int aAdapterId, bool aIsHost)
    {
        HidePanels();
        m_adapterType = LOBBY_ADAPTER_TYPE_BATTLE_CUSTOM;
        m_battleCustom.Show(info, aAdapterId, aIsHost);
    }

    public void ShowCustomLounge(int aAdapterId, string aRoomName, bool aIsHost)
    {
        HidePanels();
        m_adapterType = LOBBY_ADAPTER_TYPE_LOBBY_CUSTOM;
        m_customLounge.Show(aAdapterId, aRoomName, aIsHost);
    }

    /// <summary>Nothing for a push that comes late, when another panel or none is shown.</summary>
    public void UpdateBattleArena(PshArenaRoom info)
    {
        if (!m_adapterType.IsArena()) return;
        KyLobbyViewManager.Instance.UpdateArenaRoomInfo(info);
        m_battleArena.UpdateArenaRoomInfo(info);
    }

    /// <inheritdoc cref="UpdateBattleArena"/>
    public void UpdateBattleCustom(PshCustomRoom info)
    {
        if (m_adapterType != LOBBY_ADAPTER_TYPE_BATTLE_CUSTOM) return;
        KyLobbyViewManager.Instance.UpdateCustomRoomInfo(info);
        m_battleCustom.UpdateCustomRoomInfo(info);
    }

    /// <summary>The player has left the gate. The screens of its room close with the panel.</summary>
    public void Hide()
    {
        HidePanels();
        m_adapterType = LOBBY_ADAPTER_TYPE_UNKNOWN;
        if (!KyLobbyViewManager.IsValid) return;
        KyLobbyViewManager.Instance.HideArenaRoom();
        KyLobbyViewManager.Instance.HideCustomRoom();
        KyLobbyViewManager.Instance.HideCreateCustomLounge();
    }

    protected override void CreationStep()
    {
        base.CreationStep();
        HidePanels();
    }

    protected override void StartStep() => MessageBroker.Default.Receive<KyLobbyEvents.UpdatePlayerStatuses>().Subscribe(_ =>
    {
        if (m_adapterType == LOBBY_ADAPTER_TYPE_LOBBY_CUSTOM) m_customLounge.UpdateNumMembers();
    }).BindTo(this);

    private void HidePanels()
    {
        m_battleArena.Hide();
        m_battleCustom.Hide();
        m_customLounge.Hide();
    }
}
