namespace Vandrix;

/// <summary>The button of one motion.</summary>
public sealed class KyLobbyGuiMotionComponent : Component
{
    public KyLobbyGuiMotionControl m_controller = null!;
    public Button m_btnMotion = null!;
    public ELobbyMotion m_motionType;

    protected override void StartStep() => m_btnMotion.OnClickUnique(_ => m_controller.PlayMotion(m_motionType)).BindTo(this);
}
