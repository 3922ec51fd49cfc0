/*
 * Works out from the battle's state which of three sets of objects show, each time the component
 * is enabled or UpdateVisibility is called. What a caller sets through the single setters lasts
 * only until the next such update.
 */
namespace Vandrix;

/// <summary>Swaps objects between the usual view and the replay in augmented reality.</summary>
public sealed class KyBattleFxArObject : Component
{
    public SceneObject?[] NormalObjects = [], ARObjects = [];

    /// <summary>These show only while the device's camera is the background.</summary>
    public SceneObject?[] ARAndCameraBackgroundObjects = [];

    public void UpdateVisibility()
    {
        // With no battle to ask, the objects stay as they are.
        if (!KyBattleController.IsValid) return;
        bool isAr = KyBattleController.IsARReplay();
        // On a stage-maker stage a replay in AR hides the normal objects and shows no AR ones.
        bool showsAr = isAr && !KyGameStatus.Instance.stageMakerStageData.IsUseStageMakerStage;
        SetNormalObjectsActive(!isAr);
        SetARObjectsActive(showsAr);
        SetARAndCameraBackgroundObjectsActive(
            showsAr && KyBattleGuiBattleWatchAr.IsValid && !KyBattleGuiBattleWatchAr.Instance.IsSkyboxEnabled);
    }

    public void SetNormalObjectsActive(bool value) => YbUtility.SetIsSceneObjectActiveArray(NormalObjects, value);
    public void SetARObjectsActive(bool value) => YbUtility.SetIsSceneObjectActiveArray(ARObjects, value);
    public void SetARAndCameraBackgroundObjectsActive(bool value) =>
        YbUtility.SetIsSceneObjectActiveArray(ARAndCameraBackgroundObjects, value);

    protected override void EnablingStep() => UpdateVisibility();
}
