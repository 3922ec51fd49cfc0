namespace Vandrix;

// Battles that were left halfway, and the spectator's screen.
public static partial class KySave
{
    private static bool _isSuspendBattleAndLost = true;
    private static bool _isSuspendBattleAndLostLoaded;

    static KySave() => Loop.WasReset += static () => (_isSuspendBattleAndLost, _isSuspendBattleAndLostLoaded) = (true, false);

    public static bool SaveBattleIsMostRankUp(bool aIsUp) => SaveHomeValue(ESaveId.IsMostRankUp, aIsUp);
    public static bool LoadBattleIsMostRankUp() => LoadHomeValue(ESaveId.IsMostRankUp, false);

    /// <summary>For the rest of the run the flag in memory counts; the store only follows its changes.</summary>
    public static void SaveSuspendBattleAndLost(bool aIsSuspend)
    {
        _isSuspendBattleAndLostLoaded = true;
        if (aIsSuspend == _isSuspendBattleAndLost) return;
        _isSuspendBattleAndLost = aIsSuspend;
        SaveHomeValue(ESaveId.IsSuspendBattleKill, aIsSuspend);
    }

    public static bool LoadSuspendBattleAndLost()
    {
        if (!_isSuspendBattleAndLostLoaded) _isSuspendBattleAndLost = LoadHomeValue(ESaveId.IsSuspendBattleKill, true);
        _isSuspendBattleAndLostLoaded = true;
        return _isSuspendBattleAndLost;
    }

    public static void ResetSuspendBattleAndLost()
    {
        _isSuspendBattleAndLost = _isSuspendBattleAndLostLoaded = true;
        SaveHomeValue(ESaveId.IsSuspendBattleKill, true);
        SaveSuspendBattleType(common.BattleType.BATTLE_TYPE_ENJOY);
    }

    public static bool SaveSuspendBattleType(common.BattleType aBattleType) => SaveHomeValue(ESaveId.SuspendBattleType, (int)aBattleType);
    public static common.BattleType LoadSuspendBattleType() =>
        (common.BattleType)LoadHomeValue(ESaveId.SuspendBattleType, (int)common.BattleType.BATTLE_TYPE_ENJOY);

    public static bool SaveBattleWatchUiState(int aMode) => Save(ESaveBattleWatch.UiState, aMode);
    public static int LoadBattleWatchUiState() => Peek(TagKeyOf(ESaveBattleWatch.UiState), -1);

    public static bool SaveBattleWatchCameraMode(int aMode) => Save(ESaveBattleWatch.CameraMode, aMode);
    public static int LoadBattleWatchCameraMode() => Peek(TagKeyOf(ESaveBattleWatch.CameraMode), -1);

    /// <summary>The team of the player who is watched first.</summary>
    public static bool SaveBattleWatchGroupId(int aGroupId) => Save(ESaveBattleWatch.GroupId, aGroupId);
    public static int LoadBattleWatchGroupId() => Peek(TagKeyOf(ESaveBattleWatch.GroupId), 1);

    public static bool SaveBattleWatchZoomMapEnable(bool flag) => Save(ESaveBattleWatch.ZoomMapEnable, flag);
    public static bool LoadBattleWatchZoomMapEnable() => Peek(TagKeyOf(ESaveBattleWatch.ZoomMapEnable), false);
}
