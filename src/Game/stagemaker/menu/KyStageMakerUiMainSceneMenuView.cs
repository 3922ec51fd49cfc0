/*
 * Shows the menu through which the player enters the stage maker. BeforeDisplay loads texts and
 * parameters, then asks the server for the player's record, and Show fills the labels from the
 * answer. The number of published stages is remembered, so that UpdatePublishStageCount can
 * correct the label later without another request. Most buttons open another view, while Edit
 * fetches the decks and changes the scene.
 */
using System.Reactive.Disposables;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using message;
using Network.WebSocket;

namespace Vandrix;

/// <summary>The way into the stage maker: the player's record, and what leads to editing, lists, rooms and the ranking.</summary>
public sealed class KyStageMakerUiMainSceneMenuView : MainContentView
{
    public Image m_imgIcon = null!, m_imgHero = null!, m_imgOfficial = null!, m_imgRank = null!;
    public TextLabel m_txtName = null!;

    /// <summary>How many stages the player has published, how many he may, and how often they were liked.</summary>
    public TextLabel m_txtPublishStageNum = null!, m_txtPublishStageMaxNum = null!, m_txtGoodPoint = null!;
    public Button m_btnMenuEdit = null!, m_btnMenuPublish = null!, m_btnMenuSearchStage = null!;
    public Button m_btnMenuSearchRoom = null!, m_btnMenuRanking = null!;
    public Image m_imgMenuEdit = null!;

    /// <summary>
    /// Holds the loads that UpdatePlayerInfo starts. Clear ends them and leaves the container
    /// usable; Dispose closes it for good, and a load added after that is ended at once.
    /// </summary>
    private readonly CompositeDisposable m_loads = [];
    private int m_publishStageCountCache;

    /// <summary>
    /// The request comes after the tables because Show reads the slot limit from KyMasterDataAll
    /// and needs that row. Finally hides the transition effect on failure and cancelling too, so
    /// that it can't stay over the screen.
    /// </summary>
    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams.WhenAll(
            ObservableMasterData.LoadText(TEXT_GROUP_INDEX.STAGEMAKER),
            ObservableMasterData.Load<KyMasterDataAll>())
        .SelectMany(static _ => ObservableSocket.Request(new ReqGetStageMakerInfo()))
        .ThenShow(answer => Show(answer))
        .Finally(static () => HomeTransitionEffect.Instance.HideEffect(-1));

    /// <summary>The player's record has changed.</summary>
    public void UpdatePlayerInfo()
    {
        // Older loads are ended first, or a slow one could put an outdated picture over the new
        // one. Without a user the name and pictures stay as they are.
        m_loads.Clear();
        if (ObservableUserData.User is not { } user) return;
        m_loads.Add(m_imgIcon.ShowLoaded(user.IconPath()));
        m_loads.Add(m_imgHero.ShowLoaded(user.HeroMenuPath()));
        m_loads.Add(m_imgRank.ShowLoaded(user.battleRank.RankPath()));
        m_loads.Add(user.SetOfficialIcon(m_imgOfficial));
        m_txtName.Text = user.name;
    }

    /// <summary>The player has published a stage, or deleted one.</summary>
    public void UpdatePublishStageCount(bool isIncrease) =>
        ShowPublishStageCount(Math.Max(0, m_publishStageCountCache + (isIncrease ? 1 : -1)));

    protected override void StartStep()
    {
        m_btnMenuEdit.OnClickUnique(_ => Edit()).BindTo(this);
        m_btnMenuPublish.OnClickUnique(static _ => KyStageMakerViewManager.Instance.ShowSelectPublishStageList(true)).BindTo(this);
        m_btnMenuSearchStage.OnClickUnique(static _ => KyStageMakerViewManager.Instance.ShowSearchStage(true)).BindTo(this);
        m_btnMenuSearchRoom.OnClickUnique(static _ => KyStageMakerViewManager.Instance.ShowSearchRoom(true)).BindTo(this);
        m_btnMenuRanking.OnClickUnique(static _ => KyStageMakerViewManager.Instance.ShowRanking(true)).BindTo(this);
        base.StartStep();
    }

    protected override void DestructionStep() => m_loads.Dispose();

    private void Show(ResGetStageMakerInfo record)
    {
        m_txtPublishStageMaxNum.Text = $"{(int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.STAGEMAKER_STAGE_SLOT_NUM).param3}";
        ShowPublishStageCount(record.publishStageCnt);
        m_txtGoodPoint.Text = $"{record.totalGoodCnt:N0}";
        m_imgMenuEdit.ShowLoaded(KyStageMakerDefine.EDIT_STAGE_BUTTON_IMAGE).BindTo(this);
        // The ranking button is hidden when the row is missing or its param2 is 0 or less.
        m_btnMenuRanking.SceneObject.SetActive(KyMasterDataAll.GetById(vdx_Param_All_ID.STAGEMAKER_ENABLED_NEW_FEATURE) is { param2: > 0 });
    }

    /// <summary>
    /// Label and remembered number are set together, because the next change counts from the
    /// latter: 4 becomes 5 after publishing and 3 after deleting, while a deletion at 0 stays at 0.
    /// </summary>
    private void ShowPublishStageCount(int count)
    {
        m_publishStageCountCache = count;
        m_txtPublishStageNum.Text = $"{count}";
    }

    /// <summary>Stages are tried out with the player's own decks.</summary>
    private void Edit()
    {
        // Kept in a local for Finally, which can run when this view is already being taken down.
        MainContentViewManager screens = Manager;
        screens.SetBlocking(true);
        // Input stays blocked while the decks are fetched. Finally lifts the block after success,
        // failure or cancelling; a failure leaves the player in this menu.
        ObservableUserData.GetDeck(useCache: true).Finally(() =>
        {
            // The screen manager may be gone by then, for instance when the scene has been left.
            if (screens != null) screens.SetBlocking(false);
        }).Subscribe(static _ =>
        {
            // Set before the scene changes, since KyStageMakerMain.Initialize reads it there: with
            // the mode on it would drop the user. It turns the mode on again itself when there is
            // no user.
            KyGameStatus.Instance.IsLocalSaveMode = false;
            KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.StageMaker, isShowTips: false);
        }, static _ => { }).BindTo(this);
    }
}
