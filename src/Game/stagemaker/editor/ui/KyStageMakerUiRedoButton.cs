/*
 * Its only method throws NotSupportedException, so a call changes no button.
 */
namespace Vandrix;

/// <summary>Redoes the builder's changes.</summary>
public sealed class KyStageMakerUiRedoButton : Singleton<KyStageMakerUiRedoButton>
{
    public void SetEnableCount(bool isEnable) => throw new NotSupportedException();
}
