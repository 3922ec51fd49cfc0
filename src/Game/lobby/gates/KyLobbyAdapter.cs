using common;
using Lobby;
using static common.LobbyAdapterStatus;

namespace Vandrix;

/// <summary>
/// A place of the lounge at which players gather for a battle or a lounge of their own. It knows nothing of what lies behind it, and
/// shows what the players do there.
/// </summary>
public sealed class KyLobbyAdapter : Component
{
    /// <summary>As the lobby server knows it.</summary>
    public int m_adapterId;

    /// <summary>The ground of the gate: it lights up while somebody has taken it.</summary>
    public KyStageLand m_stageLand = null!;

    /// <summary>The outer volume, and the one within it for whoever wants to choose what the gate leads to.</summary>
    public Collider entrantCollider = null!, reserveCollider = null!;

    private bool isReserve;

    /// <summary>The barrier around a gate that leads somewhere.</summary>
    private SceneObject? joinEffect;

    public int AdapterId => m_adapterId;

    public LobbyAdapterStatus GetLobbyAdapterStatusFromCollided(Collider other) =>
        IsCollidedReserve(other) ? LOBBY_ADAPTER_STATUS_RESERVE
        : IsCollidedEntrant(other) ? LOBBY_ADAPTER_STATUS_ENTRANT
        : LOBBY_ADAPTER_STATUS_NONE;

    public bool IsCollidedReserve(Collider other) => other == reserveCollider;
    public bool IsCollidedEntrant(Collider other) => other == entrantCollider;

    public int GetEnteringPlayerNumber() => Count(static status => status != LOBBY_ADAPTER_STATUS_NONE);
    public bool IsExistReservePlayer() => Count(static status => status == LOBBY_ADAPTER_STATUS_RESERVE) > 0;
    public bool IsVisibleJoinEffect() => Count(static status => status == LOBBY_ADAPTER_STATUS_JOIN) > 0;

    public void OnReserveHost()
    {
        if (isReserve) return;
        isReserve = true;
        m_stageLand.StartKeyInAnimation();
    }

    public void OnLeaveAllPlayer()
    {
        if (!isReserve) return;
        isReserve = false;
        m_stageLand.StartKeyOutAnimation();
    }

    public void OnJoin()
    {
        if (joinEffect == null) return;
        bool wasShown = joinEffect.ActiveInHierarchy;
        joinEffect.SetActive(IsVisibleJoinEffect());
        if (wasShown && !joinEffect.ActiveSelf) KyLobbyEffectManager.Instance.PlayEffectAdapterLeave(Transform);
    }

    protected override void StartStep()
    {
        if (!KyLobbyAdapterManager.IsValid) return;
        KyLobbyAdapterManager.Instance.Adapters.Add(this);
        MessageBroker.Default.Receive<KyLobbyEvents.UpdatePlayerStatuses>().Subscribe(_ => Refresh()).BindTo(this);
        joinEffect = KyLobbyEffectManager.Instance.PlayEffectAdapterJoin(Transform);
        if (joinEffect != null) joinEffect.SetActive(false);
    }

    private void Refresh()
    {
        if (GetEnteringPlayerNumber() < 1) OnLeaveAllPlayer();
        else if (IsExistReservePlayer()) OnReserveHost();
        OnJoin();
    }

    private int Count(Func<LobbyAdapterStatus, bool> isMeant) => KyBattlePlayerManager.Players.Count(player =>
        (player as KyLobbyPlayer)?.LobbyPlayerLink?.statusInfo is { } status
            && status.adapterId == m_adapterId
            && isMeant(status.adapterStatus));
}
