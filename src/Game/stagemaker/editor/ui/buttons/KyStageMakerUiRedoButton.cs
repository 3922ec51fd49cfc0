/*
 * Gives HistoryButton the redo side of the history, while the base wires the click and decides
 * when the button reacts.
 */
namespace Vandrix;

/// <summary>Redoes the builder's changes.</summary>
public sealed class KyStageMakerUiRedoButton : HistoryButton<KyStageMakerUiRedoButton>
{
    [TemplateField(Required = true)] public Button m_btnRedo = null!;

    protected override Button Button => m_btnRedo;
    protected override bool CanChange => History.CanRedo;
    protected override float DebugHeight => 900;

    protected override void Change() => History.Redo();

    /// <summary>
    /// The base passes true at the start and false on destruction, so both branches must name the
    /// same event and handler.
    /// </summary>
    protected override void Listen(bool isListening)
    {
        if (isListening) History.CanRedoChange += OnHistoryChange;
        else History.CanRedoChange -= OnHistoryChange;
    }
}
