using System.Collections;

namespace Boot;

/// <summary>Building a new stage, without the home and without a login: for the command line, tests and benchmarks.</summary>
public static class DirectWorkshop
{
    /// <summary>Brings the managers that outlive scenes, and opens the editor on a ground.</summary>
    /// <param name="ground">the id of its row; 0 for the first one</param>
    public static void Start(int ground = 0)
    {
        BootContent content = BootContent.Bring();
        content.StartRoutine(Prepare(content, ground));
    }

    private static IEnumerator Prepare(BootContent content, int ground)
    {
        while (!content.IsReady() || !KyMasterDataAll.Instance.IsReady() || !KyMasterDataStageMakerStage.Instance.IsReady()) yield return null;
        var draft = new common.StageMakerClientStageInfo
        {
            editNo = 1,
            stageInfo = new common.StageMakerStageInfo
            {
                baseStageId = ground > 0 ? ground : KyMasterDataStageMakerStage.Instance.GetRecordList()[0].id,
            },
        };
        KyGameStatus.Instance.stageMakerStageData.SetData(null, draft, KyStageMakerDefine.ReturnPlace.StageMakerEditMode);
        KySceneManager.Instance.LoadScene(KySceneNameDefine.StageMaker);
    }
}
