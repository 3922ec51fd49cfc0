namespace Vandrix;

/// <summary>The cameras of a battle.</summary>
public sealed class KyCameraManager : Component
{
    public KyPlayerCamera? m_PlayerCamera;
}
