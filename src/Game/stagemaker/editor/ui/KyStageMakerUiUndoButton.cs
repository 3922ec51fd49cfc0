/*
 * Its only method throws NotSupportedException, so a call changes no button.
 */
namespace Vandrix;

/// <summary>Undoes the builder's changes.</summary>
public sealed class KyStageMakerUiUndoButton : Singleton<KyStageMakerUiUndoButton>
{
    public void SetEnableCount(bool isEnable) => throw new NotSupportedException();
}
