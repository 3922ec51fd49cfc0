/*
 * On enabling, puts a copy of the trail's material on the trail and writes the brightness into it;
 * on disabling, puts the old one back and destroys the copy. Gather chooses between a trail
 * renderer and a particle system, and Wear sets the material on whichever was found.
 */
namespace Vandrix;

/// <summary>Lets a trail be brighter than white. A trail's colours cannot be, so the excess goes into a material of its own.</summary>
public sealed class SetHDRColorToTrail : Component
{
    private const float k_MaxByteForOverexposedColor = 191;
    private const string CopyMark = "(Clone)";

    /// <summary>As a power of two. Particles bring their own, in their second custom colour.</summary>
    public float hdrIntensity;

    private Material? trailMat, instancedTrailMat;
    private ParticleSystem? ps;
    private ParticleRenderer? psr;
    private TrailRenderer? tr;

    protected override void EnablingStep()
    {
        Gather();
        if (trailMat == null) return;
        bool isCopy = trailMat.Name.Contains(CopyMark, StringComparison.Ordinal);
        // A material already marked as a copy is used as it is. Both fields then hold the same
        // one, which DisablingStep checks so as not to destroy it.
        instancedTrailMat = isCopy ? trailMat : new Material(trailMat) { Name = trailMat.Name + CopyMark };
        Wear(instancedTrailMat);
        // Has to come before _HDRIntensity is written, because TakeCustomColor sets hdrIntensity.
        if (ps != null) ps.TrailColor = Gradient.Of((0, TakeCustomColor(ps)));
        instancedTrailMat.SetFloat("_UseHDRIntensity", 1);
        instancedTrailMat.SetFloat("_HDRIntensity", hdrIntensity);
    }

    protected override void DisablingStep()
    {
        if (instancedTrailMat == null) return;
        instancedTrailMat.SetFloat("_UseHDRIntensity", 0);
        instancedTrailMat.SetFloat("_HDRIntensity", 1);
        if (instancedTrailMat != trailMat) DestroyNow(instancedTrailMat);
        instancedTrailMat = null;
        Wear(trailMat);
    }

    private void Gather()
    {
        tr = GetComponent<TrailRenderer>();
        ps = tr == null ? GetComponent<ParticleSystem>() : null;
        psr = GetComponent<ParticleRenderer>();
        if (tr != null) trailMat = tr.SharedMaterial;
        else trailMat = ps != null && ps.Trails && psr != null ? psr.TrailMaterial : null;
    }

    private void Wear(Material? material)
    {
        if (tr != null) tr.SharedMaterial = material;
        else if (psr != null) psr.TrailMaterial = material;
    }

    private Color TakeCustomColor(ParticleSystem particles)
    {
        // Only a single plain colour can be split. Anything else gives black and leaves
        // hdrIntensity as it was.
        if (particles.CustomColor2 is not { Gradient: null } range || range.ColorMin != range.ColorMax) return Color.Black;
        var color = range.ColorMin;
        float brightest = MathF.Max(color.R, MathF.Max(color.G, color.B));
        if (brightest <= 0) return color;
        // A brightest channel of 3 gives log2(255 * 3 / 191), about 2.002. The colour is then
        // divided by about 4.005, which brings that channel to 191 / 255, about 0.749.
        hdrIntensity = MathF.Log2(255 * brightest / k_MaxByteForOverexposedColor);
        return (color * MathF.Pow(2, -hdrIntensity)) with { A = color.A };
    }
}
