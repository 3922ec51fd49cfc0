/*
 * Subscribes to the device score on creation and compares it with the threshold. A request to load
 * may come before the score: its routine waits frame by frame, then loads the material only if the
 * score suffices, and hands it to the renderer.
 */
namespace Vandrix;

/// <summary>Gives a hero a richer material on devices that are fast enough.</summary>
public sealed class KyHeroExtraMaterialControl : Component
{
    /// <summary>The least score at which the material is used.</summary>
    public float deviceScore;
    public string materialPath = "";
    public Renderer? heroRenderer;
    public KyHeroFaceTextureController? heroFaceTextureController;

    [NotInTemplate] public string currentScoreMaterialName = "";
    [NotInTemplate] public float currentDeviceScore;
    [NotInTemplate] public bool isCanUseExtraDeviceScore, isInited;

    public void StartLoadAndSetExtraMaterial() => StartRoutine(LoadWhenScored());

    protected override void CreationStep() => ObservableDeviceInfo.GetDeviceScore().Subscribe(TakeScore).BindTo(this);

    private void TakeScore(float score)
    {
        // Until the richer material is in use, this is the name of the one the renderer already
        // has.
        if (heroRenderer != null && heroRenderer.SharedMaterial != null) currentScoreMaterialName = heroRenderer.SharedMaterial.Name;
        currentDeviceScore = score;
        isCanUseExtraDeviceScore = score >= deviceScore;
        isInited = true;
    }

    private System.Collections.IEnumerator LoadWhenScored()
    {
        while (!isInited) yield return null;
        if (isCanUseExtraDeviceScore)
            YbAssetBundleLoaderEx.LoadAssetAsObservable<Material>(materialPath, useMemoryCache: true).Subscribe(Use).BindTo(this);
    }

    private void Use(Material? material)
    {
        if (material == null || heroRenderer == null || heroFaceTextureController == null) return;
        heroRenderer.SharedMaterial = material;
        // Must follow the swap: the face controller holds on to the materials it found earlier and
        // has to look them up again on the renderer.
        heroFaceTextureController.ReInitialize();
        currentScoreMaterialName = material.Name;
    }
}
