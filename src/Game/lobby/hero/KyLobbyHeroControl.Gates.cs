using System.Reactive.Linq;
using common;
using static common.LobbyAdapterStatus;

namespace Vandrix;

// The own hero's steps into the lounge's gates and out of them.
public sealed partial class KyLobbyHeroControl
{
    /// <summary>Waits until the hero stands still in the gate.</summary>
    private IDisposable? enterAdapterStream;

    /// <summary>The gates whose outer and whose inner volume the hero touches.</summary>
    private KyLobbyAdapter? m_gate, m_innerGate;

    private static KyLobbyPlayerStatusManager Places => KyLobbyMain.Instance.LobbyPlayerStatusManagerLink;

    protected override void TriggerEnterStep(Collider other)
    {
        if (!IsCollidedAdapter(other) || !other.SceneObject.TryGetComponent(out KyLobbyAdapter? gate)) return;
        if (gate.IsCollidedReserve(other)) m_innerGate = gate;
        else m_gate = gate;

        // A step into both at once is one into the inner volume, whichever the world tells first.
        if (m_innerGate != gate || gate.IsCollidedReserve(other))
            RegisterEnterAdapterStream(gate, gate.GetLobbyAdapterStatusFromCollided(other));
    }

    protected override void TriggerExitStep(Collider other)
    {
        if (!IsCollidedAdapter(other) || !other.SceneObject.TryGetComponent(out KyLobbyAdapter? gate)) return;
        DisposeEnterAdapterStream();
        if (gate.IsCollidedReserve(other))
        {
            m_innerGate = null;
            if (m_gate == gate) RegisterEnterAdapterStream(gate, LOBBY_ADAPTER_STATUS_ENTRANT);
            return;
        }
        m_gate = null;
        Places.LeaveAdapter(gate.AdapterId, aIsLeaveChatRoom: false, aCallback: null);
        Places.IsFailedEnterAdapter = false;
    }

    /// <summary>Buffs, and jets that carry. There is no other ground to take or to hide in.</summary>
    protected override void TriggerStayStep(Collider other)
    {
        bool isMeant = other.SceneObject.Layer == LayerId.BattleArea
            && (HeroAreas.HasTag(other, "BuffDebuffArea") || HeroAreas.HasTag(other, "JetArea"));
        if (isMeant && IsBodyContact) Areas.StayInBattleArea(other);
    }

    private bool IsCollidedAdapter(Collider other) =>
        IsBodyContact && BattlePlayer.IsOwner() && other.SceneObject.Layer == LayerId.BattleArea && other.SceneObject.Tag == "Adapter";

    private void RegisterEnterAdapterStream(KyLobbyAdapter gate, LobbyAdapterStatus status)
    {
        DisposeEnterAdapterStream();
        enterAdapterStream = this.EveryFrame()
            .Skip(1)
            .Where(_ => !KyBattleController.IsInputStick() && Hero.IsIdle())
            .Take(1)
            .Subscribe(_ => Places.EnterAdapter(gate, BattlePlayer, status, aIsForceRequest: false))
            .BindTo(this);
    }

    private void DisposeEnterAdapterStream()
    {
        enterAdapterStream?.Dispose();
        enterAdapterStream = null;
    }
}
