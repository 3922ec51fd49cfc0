/*
 * Turns the events of camera clips into fades of the picture and into switching the near and far
 * clip of a MayaCameraConverter.
 */
using System.Diagnostics.CodeAnalysis;

namespace Vandrix;

/// <summary>Takes the events of camera clips, which name its methods.</summary>
[SuppressMessage("Performance", "CA1822", Justification = "Clips call only the methods of components.")]
public sealed class KyCameraEvent : YbComponent
{
    private const float FadeSeconds = 0.6f;

    public MayaCameraConverter? m_mayaCameraConverter;

    /// <summary>
    /// Clips find these methods by name, so renaming one would cut off the clips that call it.
    /// </summary>
    public void FadeOut() => KyCameraFader.FadeOut(FadeSeconds);
    public void FadeIn() => KyCameraFader.FadeIn(FadeSeconds);
    public void FadeOutCustom(float aDuration) => KyCameraFader.FadeOut(aDuration);
    public void FadeInCustom(float aDuration) => KyCameraFader.FadeIn(aDuration);
    public void EnableNearFarClip() => SetNearFarClip(true);
    public void DisableNearFarClip() => SetNearFarClip(false);

    private void SetNearFarClip(bool isEnabled)
    {
        // Without a converter the near and far events do nothing.
        if (m_mayaCameraConverter != null) m_mayaCameraConverter.IsEnableNearFarClip = isEnabled;
    }
}
