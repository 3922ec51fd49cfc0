namespace Vandrix;

/// <summary>Fades all particles on and below its object, ever faster.</summary>
public sealed class KyUIFxParticleSystemFadeout : Component
{
    private readonly List<Material> materials = [];
    private bool isFadeout;
    private float fadeoutTime, elapsedTime;

    public void StartFadeOut(float time)
    {
        materials.Clear();
        materials.AddRange(GetComponentsInChildren<ParticleRenderer>().Select(static renderer => renderer.Material).OfType<Material>());
        fadeoutTime = time;
        elapsedTime = 0;
        isFadeout = true;
    }

    protected override void FrameStep()
    {
        if (!isFadeout) return;
        elapsedTime += Time.Delta;
        float factor = fadeoutTime > 0 ? Math.Clamp((fadeoutTime - elapsedTime) / fadeoutTime, 0, 1) : 0;
        foreach (Material material in materials) material.Color = material.Color with { A = material.Color.A * factor };
        isFadeout = elapsedTime < fadeoutTime;
    }
}
