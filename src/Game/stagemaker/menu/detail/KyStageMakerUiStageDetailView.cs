using System.Reactive.Linq;
using Main.Account;
using Main.Common;
using static Main.CacheData.ObservableMasterData;

namespace Vandrix;

/// <summary>All about one stage that a player has made, and what can be done with it.</summary>
public sealed partial class KyStageMakerUiStageDetailView : MainContentView
{
    public TextLabel m_txtTitle = null!, m_txtComment = null!;
    public RawImage m_imgBanner = null!;
    public KyStageMakerUiTagList m_tagList = null!;
    public Button m_btnAddFavorite = null!, m_btnRemoveFavorite = null!;

    /// <summary>Who has made the stage, and how many players like it.</summary>
    public SceneObject m_creatorInfoRoot = null!;
    public Image m_imgCreatorIcon = null!, m_imgCreatorOfficial = null!, m_imgCreatorRank = null!;
    public TextLabel m_txtCreatorName = null!, m_txtStageId = null!, m_txtReputation = null!;
    public Button m_btnEditInfoAfterPublish = null!, m_btnCreatorDetail = null!;

    public SceneObject m_goUpperButtonRoot = null!;
    public Button m_btnCopy = null!, m_btnTrial = null!;

    public SceneObject m_goMiddleButtonRoot = null!, m_goMiddleButtonSeparator = null!;
    public Button m_btnSave = null!, m_btnDelete = null!, m_btnPublish = null!, m_btnUnpublish = null!;
    public TextLabel m_txtPublish = null!, m_txtPlay = null!;
    public Button m_btnEditInfo = null!, m_btnTrialAfterPublish = null!, m_btnPost = null!;

    public Button m_btnEditStage = null!, m_btnOverwrite = null!, m_btnPlay = null!, m_btnDeletePublishedStage = null!;

    /// <summary>Where the rules of a battle are chosen; none where nobody plays.</summary>
    public Main.Battle.Common.RegulationView? m_regulationView;

    private Mode m_mode;
    private StageDetailInfo m_stageDetailInfo = new();

    /// <summary>How the player wants to join the room that the stage was found by.</summary>
    private bool m_joinRoomAsAudienceBackup;

    /// <summary>Whose stage it is, and what it was opened for.</summary>
    public enum Mode { EditStage, Overwrite, PublishedStage, OtherPlayerStage, DeletePublishedStage }

    /// <summary>The player builds, and no lists of others are about.</summary>
    private bool isStageMakerSceneMode => m_mode is Mode.EditStage or Mode.Overwrite or Mode.DeletePublishedStage;

    private common.StageMakerClientStageInfo ClientStage => m_stageDetailInfo.ClientStageInfo!;
    private common.StageMakerStageInfo StageInfo => ClientStage.stageInfo!;
    private static KyGameStatus.StageMakerStageData Played => KyGameStatus.Instance.stageMakerStageData;

    /// <summary>Before the screen is shown, and when it shall go back to another stage.</summary>
    public void Ready(Mode mode, StageDetailInfo stageDetailInfo) => (m_mode, m_stageDetailInfo) = (mode, stageDetailInfo);

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams
        .WhenAll(
            LoadText(TEXT_GROUP_INDEX.STAGEMAKER),
            LoadText(TEXT_GROUP_INDEX.NETWORK),
            Load<KyMasterDataStageMakerStage>(),
            Load<KyMasterDataStageMakerTag>(),
            Load<KyMasterDataStageMakerItem>(),
            Load<KyMasterDataAll>())
        .ThenShow(() =>
        {
            KyMasterDataStageMakerTag.Instance.Initialize();
            KyStageMakerDefine.Initialize();
            if (KyMasterDataAll.GetById(vdx_Param_All_ID.STAGEMAKER_DELETE_WAIT_SEC) is { } wait)
                KyStageMakerDefine.STAGE_DELETE_WAIT_SEC = (int)wait.param1;
            ApplyStageDetailInfo();
            m_joinRoomAsAudienceBackup = MainViewArgs.Instance.JoinRoomAsAudience;
        });

    /// <summary>The screens above may have changed what is shown.</summary>
    public override void BeforeDisplayOnBack(MainContentView? preview) => ApplyStageDetailInfo();

    public override IObservable<bool> OnBackButton(MainContentView? preview)
    {
        m_joinRoomAsAudienceBackup = false;
        Played.Clear();
        return base.OnBackButton(preview);
    }

    protected override void CreationStep()
    {
        base.CreationStep();
        Bind(m_btnAddFavorite, onClickAddFavorite);
        Bind(m_btnRemoveFavorite, onClickRemoveFavorite);
        Bind(m_btnEditInfoAfterPublish, () => onClickEditInfo(isAfterPublish: true));
        Bind(m_btnCreatorDetail, onClickCreatorDetail);
        Bind(m_btnCopy, onClickCopy);
        Bind(m_btnTrial, onClickTrial);
        Bind(m_btnSave, onClickSave);
        Bind(m_btnDelete, onClickDelete);
        Bind(m_btnPublish, onClickPublish);
        Bind(m_btnUnpublish, onClickUnpublish);
        Bind(m_btnEditInfo, () => onClickEditInfo(isAfterPublish: false));
        Bind(m_btnTrialAfterPublish, onClickTrialAfterPublish);
        Bind(m_btnPost, onClickPost);
        Bind(m_btnEditStage, onClickEditStage);
        Bind(m_btnOverwrite, onClickOverwrite);
        Bind(m_btnPlay, onClickPlay);
        Bind(m_btnDeletePublishedStage, onClickDeleteInPublishedStage);
        MessageBroker.Default.Receive<Main.Events.DetectionInviteStageMaker>().Subscribe(_ => MakeWayForLink()).BindTo(this);
    }

    private void Bind(Button button, Action action) => button.OnClickUniqueAsObservable().Subscribe(_ => action()).BindTo(this);

    private void MakeWayForLink()
    {
        if (Manager.CurrentView == this) Manager.BackwardView();
    }
}
