namespace Vandrix;

/// <summary>Hears from a balloon's animation that the balloon has closed.</summary>
public sealed class KyLobbyGuiBalloonAnimationEvent : Component
{
    public KyLobbyGuiPlayerName m_playerName = null!;

    public void OnEndBalloonAnimation() => m_playerName.OnEndBalloonAnimation();
}
