using common;

namespace Vandrix;

/// <summary>A place of the lounge at which players gather for a battle or a lounge of their own.</summary>
public sealed class KyLobbyAdapter : Component
{
    /// <summary>As the lobby server knows it.</summary>
    public int m_adapterId;

    /// <summary>The ground of the gate: it lights up while somebody has taken it.</summary>
    public KyStageLand m_stageLand = null!;

    /// <summary>The outer volume, and the one within it for whoever wants to choose what the gate leads to.</summary>
    public Collider entrantCollider = null!, reserveCollider = null!;

    public int AdapterId => m_adapterId;

    public LobbyAdapterStatus GetLobbyAdapterStatusFromCollided(Collider other) => throw new NotSupportedException();
    public bool IsCollidedReserve(Collider other) => throw new NotSupportedException();
    public bool IsCollidedEntrant(Collider other) => throw new NotSupportedException();
}
