/*
 * Gives HistoryButton the undo side of the history, while the base wires the click and decides
 * when the button reacts.
 */
namespace Vandrix;

/// <summary>Undoes the builder's changes.</summary>
public sealed class KyStageMakerUiUndoButton : HistoryButton<KyStageMakerUiUndoButton>
{
    [TemplateField(Required = true)] public Button m_btnUndo = null!;

    protected override Button Button => m_btnUndo;
    protected override bool CanChange => History.CanUndo;
    protected override float DebugHeight => 700;

    protected override void Change() => History.Undo();

    /// <summary>
    /// The base passes true at the start and false on destruction, so both branches must name the
    /// same event and handler.
    /// </summary>
    protected override void Listen(bool isListening)
    {
        if (isListening) History.CanUndoChange += OnHistoryChange;
        else History.CanUndoChange -= OnHistoryChange;
    }
}
