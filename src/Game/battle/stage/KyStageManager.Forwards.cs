/*
 * Passes questions and orders on to the loaded stage, so that callers need not check whether there
 * is one. Questions test HasStage and otherwise answer with null, false, 0, an empty list or a
 * default. Orders mostly go through Tell, which drops them without a stage and keeps nothing for
 * later. All of it hangs on m_loadedStage, which StateLoadStage sets once the scene has been
 * loaded and its root found.
 */
namespace Vandrix;

// What the loaded stage answers, or does.
public partial class KyStageManager
{
    /// <summary>
    /// Answers only while no stage is loaded. A stage brings its own size, 3 unless set otherwise,
    /// so a value fetched before loading should not be kept.
    /// </summary>
    private const float DefaultGroundGridSize = 2;

    /// <summary>
    /// Tested anew at each call, so the answers change as soon as a stage comes or goes.
    /// </summary>
    private bool HasStage => m_loadedStage != null;
    /// <summary>
    /// Use it only after HasStage has answered true; the mark merely quiets the compiler and checks
    /// nothing.
    /// </summary>
    private KyStage Stage => m_loadedStage!;

    // Places and things

    public Transform? GetRespawnPoint(int aGroupId, int aPointId) => HasStage ? Stage.GetRespawnPoint(aGroupId, aPointId) : null;
    public List<Transform>? GetRespawnPointList(int aGroupId) => HasStage ? Stage.GetRespawnPointList(aGroupId) : null;
    public Transform? GetResultPoint(int aGroupId, int aPointId) => HasStage ? Stage.GetResultPoint(aGroupId, aPointId) : null;
    /// <summary>
    /// With a stage this is its own list, which callers should only read; without one it is a fresh
    /// empty list at each call.
    /// </summary>
    public List<KyStageRelayPoint> GetRelayPointList() => HasStage ? Stage.GetRelayPointList() : [];
    public KyStageRelayPoint? GetRelayPoint(int aId) => HasStage ? Stage.GetRelayPoint(aId) : null;
    public KyStageWarpArea? GetWarpArea(int aId) => HasStage ? Stage.GetWarpArea(aId) : null;
    public bool CheckEnteredWarpArea(SceneObject aObj) => HasStage && Stage.CheckEnterdWarpArea(aObj);
    public KyBattleObject? GetStageObject(structure.Target? aTarget) => HasStage ? Stage.GetStageObject(aTarget) : null;
    public KyBattleObject? GetStageObject(int aType, int aId) => HasStage ? Stage.GetStageObject(aType, aId) : null;
    /// <summary>
    /// Add through RegistFxNohitCollider, not to this list: without a stage it is a throwaway, and
    /// what is added to it is lost.
    /// </summary>
    public List<Collider> GetFxNohitCollider() => HasStage ? Stage.GetFxNohitCollider() : [];
    public MinimapInfo? GetMinimapInfo() => HasStage ? Stage.m_MinimapInfo : null;
    public float GetGroundGridSize() => HasStage ? Stage.m_groundGridSize : DefaultGroundGridSize;

    /// <summary>
    /// The collider travels as an argument, so the static lambda captures nothing and needs no new
    /// closure at each call.
    /// </summary>
    public void RegistFxNohitCollider(Collider aCollider) => Tell(aCollider, static (stage, one) => stage.RegistFxNohitCollider(one));
    public void RegistFxNohitCollider(IEnumerable<Collider> aColliders) =>
        Tell(aColliders, static (stage, all) => stage.RegistFxNohitCollider(all));
    /// <summary>
    /// Has an effect only once m_loadedStage is set; a floor reported earlier has to be reported
    /// again.
    /// </summary>
    public void SetSyncObject(KyStageLandFallingFloor aFloor) => Tell(aFloor, static (stage, floor) => stage.SetFallingFloor(floor));
    public void SetSyncObject(KyStageTitanController aController) =>
        Tell(aController, static (stage, titans) => stage.SetTitanController(titans));
    public void SetSyncObject(KyStageJetManager aManager) => Tell(aManager, static (stage, jets) => stage.SetJetManager(jets));
    public void ForceUpdateOffMeshLinks() => Tell(static stage => stage.ForceUpdateOffMeshLink());

    // Lands

    public List<KyStageLand> GetLandPointList() => HasStage ? Stage.GetLandPointList() : [];
    public KyStageLand? GetLandPoint(int aLandId) => HasStage ? Stage.GetLandPoint(aLandId) : null;
    public KyStageLand? GetNearestLand(Vector3 aPos, int aGroupId) => HasStage ? Stage.GetNearestLand(aPos, aGroupId) : null;
    public KyStageLand? GetNearestDangerLand(Vector3 aPos, int aGroupId) => HasStage ? Stage.GetNearestDangerLand(aPos, aGroupId) : null;
    /// <summary>
    /// 0 without a stage, a number that belongs to neither blue nor red, whose groups are 1 and 2.
    /// </summary>
    public int CalcWinnerGroup() => HasStage ? Stage.CalcWinnerGroup() : 0;
    public int GetCapturedLandNum(int aGroupId) => HasStage ? Stage.GetCapturedLandNum(aGroupId) : 0;
    /// <summary>
    /// False without a stage, so a missing stage doesn't pass for a team that has lost its lands.
    /// </summary>
    public bool IsAllLandDestroyed(int aGroupId) => HasStage && Stage.IsAllLandDestroyed(aGroupId);
    public bool IsEnteredBattleObjectArea(KyBattleObject? aObj) => HasStage && Stage.IsEnteredBattleObjectArea(aObj);

    /// <summary>
    /// Without a stage the buffer stays as it was, with whatever an earlier call left in it.
    /// </summary>
    public void GetEnteredBattleObjectArea(KyBattleObject? aObj, List<KyStageLand> aBuffer)
    {
        if (HasStage) Stage.GetEnteredBattleObjectArea(aObj, aBuffer);
    }

    public void EnableAllLand() => Tell(static stage => stage.EnableAllLand());
    public void DisableAllLand() => Tell(static stage => stage.DisableAllLand());
    public void StopSyncLand() => Tell(static stage => stage.StopSyncLand());

    // Cameras

    public bool IsValidCamera() => HasStage && Stage.IsValidCamera();
    /// <summary>
    /// The controller is read only after IsValidCamera has agreed. Inactive objects are searched
    /// too, so a camera that is switched off is still found.
    /// </summary>
    public Camera? GetStageCamera() =>
        IsValidCamera() ? Stage.m_StageCameraController!.GetComponentInChildren<Camera>(includeInactive: true) : null;
    public Transform? GetOverheadCameraPosition() => HasStage ? Stage.m_OverheadPosition : null;
    /// <summary>
    /// 0 without a stage, whereas a stage that sets nothing gives 100.
    /// </summary>
    public float GetDeviverCameraHightParam() => HasStage ? Stage.m_deviverHsCameraHight : 0;
    public Vector3 GetDeviverCameraOffert() => HasStage ? Stage.m_deviverHsCameraOffset : Vector3.Zero;

    public void PlayCamera(int aGroupId) => Tell(aGroupId, static (stage, group) => stage.PlayCamera(group));
    public void StopCamera() => Tell(static stage => stage.StopCamera());
    public void EnableLiveArea() => Tell(static stage => stage.EnableLiveArea());
    public void DisableLiveArea() => Tell(static stage => stage.DisableLiveArea());
    public void EnableLiveAreaBlue() => Tell(static stage => stage.EnableLiveAreaBlue());
    public void EnableLiveAreaRed() => Tell(static stage => stage.EnableLiveAreaRed());

    // The look

    public void NotifySequenceStageCamera() => Tell(static stage => stage.NotifySequenceStageCamera());
    public void NotifySequenceGame() => Tell(static stage => stage.NotifySequenceGame());

    /// <summary>
    /// Written out with its own check because Tell carries one value at most, and here there are
    /// three.
    /// </summary>
    public void NotifySequenceResult(int aWinGroupId, int aWinHeroId, int aWinUserId)
    {
        if (HasStage) Stage.NotifySequenceResult(aWinGroupId, aWinHeroId, aWinUserId);
    }

    public void ChangeStageVisible(bool aIsVisible) => Tell(aIsVisible, static (stage, isVisible) => stage.ChangeStageVisible(isVisible));
    public void HideRoofObject(bool aIsHide) => Tell(aIsHide, static (stage, isHidden) => stage.HideRoofObject(isHidden));

    public Light? GetDireactionalLight() => HasStage ? Stage.GetDireactionalLight() : null;
    public void AdatpFogDensity() => Tell(static stage => stage.AdatpFogDensity());
    public void AdatpFogDensityStart() => Tell(static stage => stage.AdatpFogDensityStart());
    public void AdaptDirectionalLightRotationDefault() => Tell(static stage => stage.AdaptDirectionalLightRotationDefault());
    public void RevertDirectionalLightDefault() => Tell(static stage => stage.RevertDirectionalLightDefault());

    /// <summary>
    /// Both defaults go on as they are: a null rotation and a rate of 1 reach the stage, which
    /// decides what they mean.
    /// </summary>
    public void AdaptDirectionalLightRotationWinBlue(Quaternion? winLightRotation = null, float intensityPowerRate = 1)
    {
        if (HasStage) Stage.AdaptDirectionalLightRotationWinBlue(winLightRotation, intensityPowerRate);
    }

    public void AdaptDirectionalLightRotationWinRed(Quaternion? winLightRotation = null, float intensityPowerRate = 1)
    {
        if (HasStage) Stage.AdaptDirectionalLightRotationWinRed(winLightRotation, intensityPowerRate);
    }

    public void AdaptDirectionalLightIntensityHeroSpecial(float lightPower) =>
        Tell(lightPower, static (stage, power) => stage.AdaptDirectionalLightIntensityHeroSpecial(power));

    /// <summary>
    /// The one check for orders without a value; the order runs at once, within the call.
    /// </summary>
    private void Tell(Action<KyStage> order)
    {
        if (HasStage) order(Stage);
    }

    /// <summary>
    /// The same for an order with one value, whose type the compiler takes from the argument.
    /// </summary>
    private void Tell<T>(T value, Action<KyStage, T> order)
    {
        if (HasStage) order(Stage, value);
    }
}
