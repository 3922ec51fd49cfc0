using Main.CacheData;
using static Vandrix.KyStageMakerUiStageDetailView;

namespace Servers.Tests.Clients;

/// <summary>Inside a <see cref="Client"/> at home: drafts, as the stage editor leaves them.</summary>
internal static class Workshop
{
    /// <summary>The first ready-made ground as it is, with lands and a start for both teams.</summary>
    public static common.StageMakerClientStageInfo Draft(string name, int slot, params int[] tags)
    {
        KyMasterDataStageMakerStageRecord ground = KyMasterDataStageMakerStage.Instance.GetRecordList()[0];
        var draft = new common.StageMakerClientStageInfo
        {
            editNo = slot,
            stageInfo = new() { stageName = name, baseStageId = ground.id, createUserId = Seat.UserId, createUserName = ObservableUserData.User!.name },
            stageData = Resources.Load<TextAsset>(ground.map_data_file)!.Bytes,
            stageBanner = new Texture2D(900, 180).EncodeJpg(50),
        };
        draft.stageInfo.tags.AddRange(tags);
        return draft;
    }

    /// <summary>Also while the home does not lead there yet.</summary>
    public static void OpenMenu()
    {
        KyMasterDataAll.GetRequired(vdx_Param_All_ID.STAGEMAKER_ENABLED).param1 = 1;
        KyStageMakerViewManager.Instance.ShowMainSceneMenu(true);
    }

    /// <summary>As a tap on the draft would.</summary>
    public static void Open(common.StageMakerClientStageInfo draft)
    {
        if (!KyStageMakerEditStageBannerLoader.IsValid) new SceneObject("Banners").AddComponent<KyStageMakerEditStageBannerLoader>();
        KyStageMakerViewManager.Instance.ShowStageDetail(true, Mode.EditStage, new StageDetailInfo { ClientStageInfo = draft });
    }
}
