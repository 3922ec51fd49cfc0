namespace Vandrix;

/// <summary>The local player's team is shown on the left, where templates have the blue one.</summary>
internal static class TeamSides
{
    public static bool IsLocalRed => KyBattlePlayerManager.GetBattlePlayerOwnerGroupId() == (int)EGroupId.Red;

    /// <summary>
    /// Two objects of one parent change places. Their local places hold also while a window that opens is scaled to nothing.
    /// </summary>
    public static void Swap(SceneObject blue, SceneObject red) =>
        (blue.Transform.LocalPosition, red.Transform.LocalPosition) = (red.Transform.LocalPosition, blue.Transform.LocalPosition);

    /// <summary>Of the objects only the one at the index is shown; none for -1.</summary>
    public static void ShowOnly(this SceneObject[] objects, int index)
    {
        for (int i = 0; i < objects.Length; i++) objects[i].SetActive(i == index);
    }

    /// <summary>Puts the numbers of the two teams' lands on the images.</summary>
    public static (int Blue, int Red) ShowLandCounts(Image blueDigit, Image redDigit)
    {
        int blue = 0, red = 0;
        KyBattleUtility.GetCaptureScore(ref blue, ref red);
        KyBattleGuiResourceHolder.GetNum(blue, blueDigit.Show);
        KyBattleGuiResourceHolder.GetNum(red, redDigit.Show);
        return (blue, red);
    }
}
