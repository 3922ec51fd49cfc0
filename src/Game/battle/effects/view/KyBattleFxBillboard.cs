namespace Vandrix;

/// <summary>Holds its object parallel to the screen, facing the viewer.</summary>
public sealed class KyBattleFxBillboard : Component
{
    public bool m_isLookX = true, m_isLookY = true, m_isLookZ = true;

    protected override void AfterFrameStep()
    {
        Camera? camera = EffectView.Viewer;
        if (camera == null) return;
        Vector3 own = Transform.Position;
        Transform.LookAt(EffectView.Restrict(own - camera.Transform.Forward, own, m_isLookX, m_isLookY, m_isLookZ), camera.Transform.Up);
    }
}
