namespace Vandrix;

/// <summary>Where a team starts.</summary>
public sealed class KyStageMakerStageItemRespawnArea : KyStageMakerStageItemBase
{
    private const string UsualModel = "mdl_sm_n_Start_01", ModelForFive = "mdl_sm_n_Start_02";

    /// <summary>Nobody is hurt in there.</summary>
    public BoxCollider? invincibleArea;
    public Transform[] respawnPoint = [];

    public override void OnPutStage(KyBlockMapItem? mapItem)
    {
        Show(BlockConnectionStateBit.ALL);
        if (invincibleArea != null) invincibleArea.SceneObject.SetActive(false);
        if (KyStageMakerUtility.Is5vs5StageMakerBattle()) MakeRoomForFive();
        if (KyStageManager.IsStageMakerStage) JoinSequences();
    }

    private void MakeRoomForFive()
    {
        Transform? usual = Transform.FindDeepChild(UsualModel), large = Transform.FindDeepChild(ModelForFive);
        if (usual == null || large == null) return;
        usual.SceneObject.SetActive(false);
        large.SceneObject.SetActive(true);
    }

    /// <summary>The area takes part in what the stage shows at the start and at the end of a battle.</summary>
    private void JoinSequences()
    {
        KyStage? stage = KyBattleController.LoadedStage;
        if (stage != null && combineMesh != null) stage.AddStageSequenceEvent(combineMesh.GetComponents<IStageSequenceEvent>());
    }
}
