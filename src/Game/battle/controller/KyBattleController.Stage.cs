namespace Vandrix;

// The stage, its lands and its light.
public partial class KyBattleController
{
    private static readonly List<KyStageLand> s_enteredLands = [];

    public static KyStageManager? StageManager => IsValid ? Instance.m_StageManager : null;
    public static KyStage? LoadedStage => StageManager != null ? StageManager.LoadedStage : null;

    public static bool IsReadyStage() => StageManager != null && StageManager.IsReady();
    public static bool IsLoadingStage() => StageManager != null && StageManager.IsLoading();

    public static void LoadStage(int aStageId)
    {
        if (StageManager != null) StageManager.LoadStage(aStageId);
    }

    public static void LoadStage(string aStageName)
    {
        if (StageManager != null) StageManager.LoadStage(aStageName);
    }

    // Look-ups

    /// <summary>None without a stage.</summary>
    public static List<KyStageLand>? GetAllLandPoint() =>
        StageManager != null && StageManager.LoadedStage != null ? StageManager.GetLandPointList() : null;

    public static KyStageLand? GetLandPoint(int aLandId) => StageManager != null ? StageManager.GetLandPoint(aLandId) : null;
    public static KyStageRelayPoint? GetRelayPoint(int id) => StageManager != null ? StageManager.GetRelayPoint(id) : null;
    public static KyStageWarpArea? GetWarpArea(int id) => StageManager != null ? StageManager.GetWarpArea(id) : null;
    public static int GetCapturedLandNum(int aGroupId) => StageManager != null ? StageManager.GetCapturedLandNum(aGroupId) : 0;
    public static List<Transform>? GetRespawnPointList(int aGroupId) =>
        StageManager != null ? StageManager.GetRespawnPointList(aGroupId) : null;
    public static Transform? GetResultPoint(int groupId, int rank) =>
        StageManager != null ? StageManager.GetResultPoint(groupId, rank) : null;
    public static bool CheckEnteredWarpArea(KyBattleObject aObj) =>
        StageManager != null && StageManager.CheckEnteredWarpArea(aObj.SceneObject);

    /// <param name="aPointId">from 1</param>
    public static Transform? GetRespawnPoint(int aGroupId, int aPointId) =>
        StageManager != null ? StageManager.GetRespawnPoint(aGroupId, aPointId) : null;

    /// <summary>The lands in which the object stands. The next call fills the same list anew.</summary>
    public static List<KyStageLand> GetEnteredBattleObjectArea(KyBattleObject? aObj)
    {
        s_enteredLands.Clear();
        if (aObj != null && StageManager != null) StageManager.GetEnteredBattleObjectArea(aObj, s_enteredLands);
        return s_enteredLands;
    }

    public static bool IsInWarpArea(KyBattleObject aObj) => LoadedStage != null && LoadedStage.IsInWarpArea(aObj.SceneObject);

    /// <inheritdoc cref="KyStage.IsPerilous"/>
    public static bool IsPerilous(Vector3 aPlace) => LoadedStage != null && LoadedStage.IsPerilous(aPlace);

    // Lands

    public static void LeaveEnteredBattleObjectArea(KyBattleHeroControl aHero)
    {
        if (GetAllLandPoint() is not { } lands) return;
        foreach (KyStageLand land in lands)
        {
            if (land.IsIn(aHero.Hero)) land.OnLeave(aHero.Hero);
            if (land.IsInCaptureArea(aHero)) land.OnLeaveCaptureArea(aHero);
        }
    }

    public static void LeaveEnteredBattleObjectArea(KyBattleObject aObj)
    {
        KyBattleHeroControl? hero = KyBattleUtility.ControlOf(aObj);
        if (hero != null) LeaveEnteredBattleObjectArea(hero);
        else foreach (KyStageLand land in GetEnteredBattleObjectArea(aObj)) land.OnLeave(aObj);
    }

    public static void HideAllStageLand() => Tell(StageManager, static stage => stage.DisableAllLand());
    public static void ShowAllStageLand() => Tell(StageManager, static stage => stage.EnableAllLand());
    public static void ChangeStageLands(int aIndex) => Tell(StageManager, stage => stage.ChangeLandList(aIndex));
    public static void StopSyncLand() => Tell(StageManager, static stage => stage.StopSyncLand());

    // What else stands on the stage

    public static void RegistStageSyncObject(KyStageTitanController titans) => Tell(StageManager, stage => stage.SetSyncObject(titans));
    public static void RegistStageSyncObject(KyStageLandFallingFloor floor) => Tell(StageManager, stage => stage.SetSyncObject(floor));
    public static void RegistStageSyncObject(KyStageJetManager jets) => Tell(StageManager, stage => stage.SetSyncObject(jets));
    public static void ForceUpdateOffMeshLinks() => Tell(StageManager, static stage => stage.ForceUpdateOffMeshLinks());
    public static void EnableLiveArea() => Tell(StageManager, static stage => stage.EnableLiveArea());
    public static void DisableLiveArea() => Tell(StageManager, static stage => stage.DisableLiveArea());
    public static void HideRoofObject(bool hide) => Tell(StageManager, stage => stage.HideRoofObject(hide));
    public static void ChangeStageVisibleFromArSetting(bool isVisible) => Tell(StageManager, stage => stage.ChangeStageVisible(isVisible));

    // Fog and light

    public static void AdatpFogDensity() => Tell(StageManager, static stage => stage.AdatpFogDensity());
    public static void AdatpFogDensityStart() => Tell(StageManager, static stage => stage.AdatpFogDensityStart());
    public static void AdaptDirectionalLightRotationDefault() =>
        Tell(StageManager, static stage => stage.AdaptDirectionalLightRotationDefault());
    public static void RevertDirectionalLightDefault() => Tell(StageManager, static stage => stage.RevertDirectionalLightDefault());

    public static void AdaptDirectionalLightRotationWinBlue(Quaternion? rotation = null, float power = 1) =>
        Tell(StageManager, stage => stage.AdaptDirectionalLightRotationWinBlue(rotation, power));

    public static void AdaptDirectionalLightRotationWinRed(Quaternion? rotation = null, float power = 1) =>
        Tell(StageManager, stage => stage.AdaptDirectionalLightRotationWinRed(rotation, power));

    /// <summary>Lights the player's team from the front, or the other one.</summary>
    public static void AdaptBattleStartDirectionalLight(bool aIsInvert)
    {
        var group = (EGroupId)GetLocalPlayerGroupId();
        if (aIsInvert) group = KyBattleUtility.GetGroupIdInverse(group);
        if (group == EGroupId.Blue) AdaptDirectionalLightRotationWinBlue();
        else if (group == EGroupId.Red) AdaptDirectionalLightRotationWinRed();
    }

    /// <summary>Passes a command on to a part of the scene that may be missing.</summary>
    private static void Tell<T>(T? part, Action<T> command) where T : Component
    {
        if (part != null) command(part);
    }
}
