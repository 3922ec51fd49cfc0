/*
 * Passes each call to the targets in array order; a missing array counts as an empty one, so
 * nothing happens and nothing fails.
 */
namespace Vandrix;

/// <summary>Widgets that begin, appear and go together.</summary>
[TemplateRecord]
public sealed class KyTweenTargetList : YbDisposable
{
    public KyTweenTarget[]? m_twtgtList;

    public void Initialize(bool aIsDisableTarget)
    {
        foreach (KyTweenTarget target in m_twtgtList ?? []) target.Initialize(aIsDisableTarget);
    }

    public void SetIsTargetActive(bool aIsTargetActive)
    {
        foreach (KyTweenTarget target in m_twtgtList ?? []) target.SetIsTargetActive(aIsTargetActive);
    }
}
