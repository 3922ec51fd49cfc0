namespace Vandrix;

/// <summary>A button over an input field: a tap begins the editing, a drag scrolls what lies around it.</summary>
public sealed class ScrollableInputField : Component
{
    [TemplateField(Required = true)] public InputField m_inputField = null!;
    [TemplateField(Required = true)] public Button m_button = null!;

    protected override void StartStep() => m_button.Click.Add(m_inputField.Activate);
}
