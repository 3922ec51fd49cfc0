using System.Collections;

namespace Boot;

/// <summary>Building a stage without the way through the home: for the command line, tests and benchmarks.</summary>
public static class DirectWorkshop
{
    /// <summary>Brings the managers that outlive scenes, and opens the editor on a ground.</summary>
    /// <param name="makeStage">called when the tables are there; none for a new stage</param>
    /// <param name="isSignedIn">the drafts go to the server as well</param>
    public static void Start(Func<KyStageMakerStageSaveData>? makeStage = null, bool isSignedIn = false)
    {
        BootContent content = BootContent.Bring();
        content.StartRoutine(Prepare(content, makeStage, isSignedIn));
    }

    private static IEnumerator Prepare(BootContent content, Func<KyStageMakerStageSaveData>? makeStage, bool isSignedIn)
    {
        while (!content.IsReady() || !KyMasterDataAll.Instance.IsReady() || !KyMasterDataStageMakerStage.Instance.IsReady()
            || !KyMasterDataStageMakerItem.Instance.IsReady()) yield return null;
        Main.CacheData.ObservableUserData.User = null;
        var draft = new common.StageMakerClientStageInfo
        {
            editNo = 1,
            stageInfo = new common.StageMakerStageInfo { baseStageId = KyMasterDataStageMakerStage.Instance.GetRecordList()[0].id },
            stageData = makeStage is null ? null : KyStageMakerUtility.StageSaveDataToByteArray(makeStage()),
        };
        KyGameStatus.Instance.stageMakerStageData.SetData(null, draft, KyStageMakerDefine.ReturnPlace.StageMakerEditMode);
        if (isSignedIn) BootLogin.SignIn().Subscribe(static _ => Open()).BindTo(content);
        else Open();
    }

    private static void Open() => KySceneManager.Instance.LoadScene(KySceneNameDefine.StageMaker);
}
