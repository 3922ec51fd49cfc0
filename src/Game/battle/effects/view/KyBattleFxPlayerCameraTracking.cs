namespace Vandrix;

/// <summary>Keeps its object where the player's camera is, until that is switched off.</summary>
public sealed class KyBattleFxPlayerCameraTracking : Component
{
    private Camera? m_camera;

    protected override void StartStep() => m_camera = KyBattleController.GetPlayerCamera();

    protected override void FrameStep()
    {
        if (KyBattleController.IsARReplay() || m_camera == null)
        {
            Enabled = false;
            return;
        }
        Transform.Position = m_camera.Transform.Position;
        Transform.Rotation = m_camera.Transform.Rotation;
        Enabled = m_camera.Enabled;
    }
}
