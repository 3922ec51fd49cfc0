namespace Vandrix;

/// <summary>A change of a stage that can be taken back.</summary>
public interface ICommand
{
    void Do();
    void Undo();

    /// <summary>Makes the change again, perhaps without its effects.</summary>
    void Redo();
}
