/*
 * Keeps changes as commands on two lists and moves them between these. Do runs a command and
 * records it for Undo, which passes it on to Redo; a new Do empties the redo list. CanUndo and
 * CanRedo follow the lists and raise their events only when they flip.
 */
namespace Vandrix;

/// <summary>The last changes of a stage, which can be taken back and made again.</summary>
public sealed class UndoRedoManager
{
    // The newest stands at the end.
    private readonly List<ICommand> undo = [], redo = [];
    private bool canUndo, canRedo;

    public event EventHandler? CanUndoChange, CanRedoChange;

    /// <summary>
    /// Must be at least 1, since Do removes the oldest entry once this count is reached. With 20,
    /// the 21st change pushes out the first.
    /// </summary>
    public int HistorySize { get; set; } = 20;
    public int canUndoCnt => undo.Count;
    public int canRedoCnt => redo.Count;

    public bool CanUndo
    {
        get => canUndo;
        private set => Report(ref canUndo, value, CanUndoChange);
    }

    public bool CanRedo
    {
        get => canRedo;
        private set => Report(ref canRedo, value, CanRedoChange);
    }

    public void Do(ICommand command)
    {
        if (undo.Count >= HistorySize) undo.RemoveAt(0);
        undo.Add(command);
        // Told before the command runs, so a listener still finds the state from before the
        // change.
        CanUndo = true;
        command.Do();
        // Undone commands were made for a state that the new change has replaced.
        redo.Clear();
        CanRedo = false;
    }

    public void Do(Delegate doMethod, object?[] doParamater, Delegate undoMethod, object?[] undoParamater) =>
        Do(new Command(doMethod, doParamater, undoMethod, undoParamater));

    public void Undo()
    {
        if (undo.Count == 0) return;
        ICommand command = Pop(undo);
        CanUndo = undo.Count > 0;
        command.Undo();
        redo.Add(command);
        CanRedo = true;
    }

    public void Redo()
    {
        if (redo.Count == 0) return;
        ICommand command = Pop(redo);
        CanRedo = redo.Count > 0;
        command.Redo();
        // Needs no size check: the command comes back to a list that it had left.
        undo.Add(command);
        CanUndo = true;
    }

    /// <summary>Without telling anybody.</summary>
    public void Clear()
    {
        undo.Clear();
        redo.Clear();
        // Sets the fields, not the properties, so no event is raised and buttons must be refreshed
        // by the caller.
        canUndo = canRedo = false;
    }

    private void Report(ref bool state, bool value, EventHandler? listeners)
    {
        if (state == value) return;
        // Stored before the listeners are called, so that they read the new value.
        state = value;
        listeners?.Invoke(this, EventArgs.Empty);
    }

    private static ICommand Pop(List<ICommand> commands)
    {
        ICommand newest = commands[^1];
        commands.RemoveAt(commands.Count - 1);
        return newest;
    }

    /// <summary>A change that is two calls.</summary>
    public sealed class Command(Delegate doMethod, object?[] doParamater, Delegate undoMethod, object?[] undoParamater) : ICommand
    {
        /// <summary>
        /// The arguments must fit the delegate's parameters. An exception from the method arrives
        /// wrapped in a TargetInvocationException.
        /// </summary>
        public void Do() => doMethod.DynamicInvoke(doParamater);
        public void Undo() => undoMethod.DynamicInvoke(undoParamater);
        public void Redo() => doMethod.DynamicInvoke(doParamater);
    }
}
