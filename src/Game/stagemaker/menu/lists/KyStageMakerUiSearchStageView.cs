using System.Globalization;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using Main.Windows;
using message;
using Network.WebSocket;
using static Main.CacheData.ObservableMasterData;

namespace Vandrix;

/// <summary>Finds published stages by their names, tags and numbers. At first it shows a few that the server recommends.</summary>
public sealed class KyStageMakerUiSearchStageView : MainContentView
{
    private const int MostFound = 100, UsualRecommendations = 2;

    public Main.Util.CorrectedInputField m_inputSearchWord = null!;
    public Button m_btnSearchByName = null!, m_btnSearchByTag = null!, m_btnSearchById = null!;
    public KyStageMakerUiSelectPublishStageList m_stageList = null!, m_recommendStageList = null!;
    public ScrollView m_scrollStageList = null!;

    /// <summary>The results have been shown once, and have their layout.</summary>
    private bool m_isInitializedStageList;

    /// <summary>Of the last search by tags.</summary>
    private List<int>? m_searchedTags;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        m_stageList.SceneObject.SetActive(!m_isInitializedStageList);
        m_isInitializedStageList = true;
        m_recommendStageList.SceneObject.SetActive(true);
        KyStageMakerPublishStageBannerLoader.Instance.ReleaseCacheTexture();
        m_inputSearchWord.InputField.Text = "";
        m_inputSearchWord.LengthLimit = (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.GUILD_INPUT_ITEM_LENGTH).param1;
        return Streams
            .WhenAll(
                KyStageMakerSavedStageListCache.GetStageList(true).AsUnit(),
                Load<KyMasterDataCustomRule>(),
                Load<KyMasterDataStageMakerStage>(),
                Load<KyMasterDataStageMakerTag>(),
                LoadText(TEXT_GROUP_INDEX.STAGEMAKER))
            .SelectMany(static _ =>
            {
                KyMasterDataStageMakerTag.Instance.Initialize();
                int count = (int)(KyMasterDataAll.GetById(vdx_Param_All_ID.STAGEMAKER_RECOMMEND_STAGE_NUM)?.param1 ?? UsualRecommendations);
                return ObservableSocket.Request(new ReqGetRecommendPublishCustomStage { limit = count });
            })
            .Do(answer => m_recommendStageList.SetData(RowsOf(answer.publishCustomStageInfos, areRecommended: true)))
            .Select(static _ => true)
            .Catch(static (Exception error) =>
            {
                OutgameDialogManager.Instance.ShowInfomationDialog(error, null);
                return Observable.Return(false);
            });
    }

    public override void BeforeDisplayOnBack(MainContentView? preview)
    {
        m_stageList.UpdateItems();
        m_recommendStageList.UpdateItems();
    }

    public override IObservable<bool> OnBackButton(MainContentView? preview)
    {
        KyGameStatus.Instance.stageMakerStageData.Clear();
        return base.OnBackButton(preview);
    }

    /// <summary>The player has deleted the stage, or keeps it no longer.</summary>
    public void syncStageDelete(int stageId)
    {
        m_stageList.syncStageDelete(stageId);
        m_recommendStageList.syncStageDelete(stageId);
    }

    protected override void StartStep()
    {
        base.StartStep();
        m_stageList.SceneObject.SetActive(false);
        m_recommendStageList.SceneObject.SetActive(false);
        // Once it has its layout, the list of results must not lie over the recommended stages and take their taps.
        OnViewComplate.Add(() =>
        {
            if (m_recommendStageList.SceneObject.ActiveSelf) m_stageList.SceneObject.SetActive(false);
        });
        m_btnSearchByName.OnClickUnique(_ => requestSearch(m_inputSearchWord.Text, 0, null)).BindTo(this);
        m_btnSearchByTag.OnClickUniqueAsObservable().Subscribe(_ => ChooseTags()).BindTo(this);
        m_btnSearchById.OnClickUniqueAsObservable().Subscribe(_ => AskForNumber()).BindTo(this);
    }

    /// <param name="areRecommended">some of them may be gone since; a search finds only what is there</param>
    private static List<KyStageMakerUiSelectPublishStageItem> RowsOf(List<common.PublishCustomStageInfo> stages, bool areRecommended)
    {
        List<KyStageMakerUiSelectPublishStageItem> rows = [];
        foreach (common.PublishCustomStageInfo stage in stages)
        {
            if (KyStageMakerUiSelectPublishStageItem.Of(stage) is not { } row) continue;
            row.IsDeleted = areRecommended && !stage.isEnable;
            rows.Add(row);
        }
        return rows;
    }

    private void ChooseTags() => KyStageMakerViewManager.Instance.ShowEditStageTag(
        true, KyStageMakerUiEditTagView.Mode.Search, m_searchedTags, tags =>
        {
            m_searchedTags = [.. tags];
            requestSearch("", 0, m_searchedTags);
        });

    private void AskForNumber()
    {
        string title = KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_INPUT_PASSWORD_TITLE_STAGE_ID);
        var question = new InputPassword.Info("", "", title, KyStageMakerDefine.STAGE_ID_DIGITS) { IsNeedAllInput = false };
        WindowsManager.Instance.Show<InputPassword, InputPassword.Info, string>(question, digits =>
        {
            if (int.TryParse(digits, NumberStyles.None, CultureInfo.InvariantCulture, out int stageId)) requestSearch("", stageId, null);
        });
    }

    /// <param name="stageId">0: any</param>
    private void requestSearch(string stageName, int stageId, List<int>? tags)
    {
        var request = new ReqSearchPublishCustomStage { customStageName = stageName, customStageId = stageId, limit = MostFound };
        if (tags is not null) request.tags.AddRange(tags);
        ObservableSocket.Request(request)
            .HoldTaps()
            .Subscribe(ShowFound, static error => OutgameDialogManager.Instance.ShowInfomationDialog(error, null))
            .BindTo(this);
    }

    private void ShowFound(ResSearchPublishCustomStage answer)
    {
        List<KyStageMakerUiSelectPublishStageItem> rows = RowsOf(answer.publishCustomStageInfos, areRecommended: false);
        m_stageList.SceneObject.SetActive(true);
        m_recommendStageList.SceneObject.SetActive(false);
        m_stageList.SetData(rows);
        m_scrollStageList.VerticalNormalizedPosition = 1;
        if (rows.Count == 0) KyStageMakerUtility.ShowInfomationDialog(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DIALOG_STAGE_NOT_FOUND);
    }
}
