namespace Vandrix;

/// <summary>Numbers of the stage maker.</summary>
public static class KyStageMakerDefine
{
    /// <summary>Where a battle on a player-made stage leads back to.</summary>
    public enum ReturnPlace { Main, StageMakerEditMode, StageMakerEditStageList }
}
