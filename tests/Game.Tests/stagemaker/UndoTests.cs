namespace Game.Tests;

public sealed class UndoTests
{
    [Test]
    public void The_last_twenty_changes_can_be_taken_back_and_made_again()
    {
        var history = new UndoRedoManager();
        var changes = new List<string>();
        history.CanUndoChange += (_, _) => changes.Add($"undo {history.CanUndo}");
        history.CanRedoChange += (_, _) => changes.Add($"redo {history.CanRedo}");
        int value = 0;
        for (int i = 0; i < 21; i++) history.Do((int n) => value += n, [1], (int n) => value -= n, [1]);
        for (int i = 0; i < 30; i++) history.Undo();
        Assert.That((value, history.canRedoCnt), Is.EqualTo((1, 20)));
        history.Redo();
        history.Redo();
        Assert.That((value, history.canUndoCnt), Is.EqualTo((3, 2)));
        history.Do((int n) => value += n, [10], (int n) => value -= n, [10]);
        Assert.That((value, history.canRedoCnt), Is.EqualTo((13, 0)));
        Assert.That(changes, Is.EqualTo(new[] { "undo True", "redo True", "undo False", "undo True", "redo False" }));
    }
}
