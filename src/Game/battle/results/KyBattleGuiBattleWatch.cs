namespace Vandrix;

/// <summary>The spectator's interface.</summary>
public sealed class KyBattleGuiBattleWatch : Singleton<KyBattleGuiBattleWatch>
{
    public static bool IsShow() => IsValid ? throw new NotSupportedException() : false;
    public static bool IsOverheadCameraMode() => IsValid ? throw new NotSupportedException() : false;
    public static bool IsLiveCameraMode() => IsValid ? throw new NotSupportedException() : false;

    /// <summary>Makes the ground of the large map as dense as the player's settings ask for.</summary>
    public static void UpdateZoomMapTranslucentBG()
    {
        if (IsValid) throw new NotSupportedException();
    }

    public static void UpdateFaceIcon(int groupId, int index)
    {
        if (IsValid) throw new NotSupportedException();
    }

    public static void ToggleSpeedControlSlider()
    {
        if (IsValid) throw new NotSupportedException();
    }

    public static void Show()
    {
        if (IsValid) throw new NotSupportedException();
    }

    public static void Hide()
    {
        if (IsValid) throw new NotSupportedException();
    }

    public static int GetSelectedGroupId() => IsValid ? throw new NotSupportedException() : 0;
    public static KyBattleMinimap? ZoomMinimap => IsValid ? throw new NotSupportedException() : null;
}
