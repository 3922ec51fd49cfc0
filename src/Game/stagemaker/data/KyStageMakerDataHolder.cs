namespace Vandrix;

/// <summary>Keeps the stage that is being edited, and saves it.</summary>
public sealed partial class KyStageMakerDataHolder : Singleton<KyStageMakerDataHolder>
{
    /// <summary>There are changes that have not been saved.</summary>
    public bool IsEditStageItem { get; set; }
}
