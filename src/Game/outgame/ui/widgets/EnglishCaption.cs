namespace Vandrix;

/// <summary>The small English word beside a heading. In English it would say the same twice, and goes.</summary>
[Requires(typeof(TextLabel))]
public sealed class EnglishCaption : Component
{
    /// <summary>A heading above it, which then takes its room as well.</summary>
    public RectTransform? m_heading;

    protected override void EnablingStep() => GetComponent<TextLabel>()!.Enabled = !KyLanguageDefine.IsEnglish;

    protected override void StartStep()
    {
        if (!KyLanguageDefine.IsEnglish) return;
        if (m_heading != null)
            m_heading.LowerLeftOffset = m_heading.LowerLeftOffset with { Y = ((RectTransform)Transform).LowerLeftOffset.Y };
        SceneObject.SetActive(false);
    }
}
