using System.Collections;

namespace Vandrix;

/// <summary>Puts an authored text on a label as soon as it is there, and then rests. Enabling it again repeats that.</summary>
public abstract class LabelText : Component
{
    /// <summary>None: the one on the own object.</summary>
    public TextLabel? m_target;

    protected abstract bool IsReady { get; }
    protected abstract string Text { get; }

    protected override void EnablingStep() => StartRoutine(Put());

    private IEnumerator Put()
    {
        while (!IsReady) yield return null;
        if (m_target == null) m_target = GetComponent<TextLabel>();
        if (m_target != null && Text is { Length: > 0 } text) m_target.Text = text;
        Enabled = false;
    }
}
