namespace Vandrix;

public static class AnimatorExtension
{
    private static readonly List<ClipInfo> s_clips = [];

    /// <summary>Of the clip that shows most on the layer that shows most; none when that plays nothing.</summary>
    public static string? GetMostWeightedClipName(this Animator animator)
    {
        int best = 0;
        for (int layer = 1; layer < animator.LayerCount; layer++)
            if (animator.GetLayerWeight(layer) > animator.GetLayerWeight(best)) best = layer;
        animator.GetCurrentClips(best, s_clips);
        ClipInfo most = default;
        foreach (ClipInfo clip in s_clips)
            if (most.Clip == null || clip.Weight > most.Weight) most = clip;
        return most.Clip == null ? null : most.Clip.Name;
    }
}
