namespace Vandrix;

/// <summary>Films a hero who begins its hero skill, into a picture for the cut-in.</summary>
public sealed class KyCutinPlayerCamera : KyPlayerCameraBase
{
    public float HeightRatio = 0.2f;
    public int RenderTextureWidth = 512;

    public RenderTexture? RenderTexture => m_Camera == null ? null : m_Camera.TargetTexture;

    /// <summary>Clips are framed for the whole window; the cut-in is a strip out of that.</summary>
    protected override float ShareOfClipView => 0.21f;

    protected override void CreationStep()
    {
        base.CreationStep();
        if (KyStageManager.IsStageMakerStage) m_Camera.CullingMask |= LayerFlag.LandObjSSAO;
    }

    protected override void EnablingStep()
    {
        base.EnablingStep();
        TryUpdateRenderTexture();
    }

    protected override void DestructionStep() => ReleaseRenderTexture();

    /// <summary>Gives the camera a picture of the wanted size, unless it has one.</summary>
    public void TryUpdateRenderTexture()
    {
        int height = (int)(HeightRatio * RenderTextureWidth);
        RenderTexture? old = RenderTexture;
        if (old != null && old.Width == RenderTextureWidth && old.Height == height) return;
        ReleaseRenderTexture();
        m_Camera.TargetTexture = old == null
            ? new RenderTexture(RenderTextureWidth, height)
            : new RenderTexture(RenderTextureWidth, height, old.DepthBits, old.Format) { Wrap = old.Wrap, Filter = old.Filter };
    }

    /// <summary>A clip keeps the picture until the cut-in is over, whatever the hero does meanwhile.</summary>
    public override void SetCameraParam(KyMasterDataHeroCameraRecord? aRecord)
    {
        if (m_cameraParam is null || !IsOnClip) base.SetCameraParam(aRecord);
    }

    /// <summary>The next record puts the camera into place at once.</summary>
    public void ResetCameraParam()
    {
        m_cameraParam = null;
        m_isAnimationLastPos = false;
    }

    private void ReleaseRenderTexture()
    {
        if (RenderTexture == null) return;
        RenderTexture.Release();
        m_Camera.TargetTexture = null;
    }
}
