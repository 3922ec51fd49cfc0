namespace Vandrix;

public static class AnimatorExtension
{
    private static readonly List<ClipInfo> s_clips = [];

    /// <summary>The state of the first layer; while a cross-fade runs, the one that is being faded in.</summary>
    public static StateInfo GetShownState(this Animator animator) =>
        animator.IsInTransition(0) ? animator.GetNextState(0) : animator.GetCurrentState(0);

    /// <summary>Fills the list with the clips of <see cref="GetShownState"/>.</summary>
    public static void GetShownClips(this Animator animator, List<ClipInfo> clips)
    {
        if (animator.IsInTransition(0)) animator.GetNextClips(0, clips);
        else animator.GetCurrentClips(0, clips);
    }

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
