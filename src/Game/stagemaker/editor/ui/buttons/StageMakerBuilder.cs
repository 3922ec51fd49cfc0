namespace Vandrix;

/// <summary>The hero who builds, as the editor's buttons reach it. Before it is there they do nothing.</summary>
internal static class StageMakerBuilder
{
    public static bool IsThere => Hero != null;

    private static KyStageMakerHeroControl? Hero => KyBattleController.GetManualPlayer() as KyStageMakerHeroControl;

    /// <summary>Puts what the hero carries; with the eraser, takes away.</summary>
    public static void PutStageItem()
    {
        KyStageMakerHeroControl? hero = Hero;
        if (hero != null) hero.PutStageItem();
    }

    public static void Jump()
    {
        KyStageMakerHeroControl? hero = Hero;
        if (hero != null) hero.StageMakerJump();
    }
}
