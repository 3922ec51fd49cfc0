using System.Collections;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using Network.Http;
using Network.WebSocket;
using static Vandrix.SystemTextMaster.SystemTextId;

namespace Vandrix;

/// <summary>
/// Leads into the editor: it sees to what the stage maker needs, and finds out which stage is built. Without a login stages are kept on this
/// device alone.
/// </summary>
public sealed partial class KyStageMakerMain : Singleton<KyStageMakerMain>
{
    private const float InWallThreshold = -0.15f;

    [TemplateField(Required = true)] public KyStageMakerController m_stageMakerController = null!;
    [TemplateField(Required = true)] public KyStageMakerPlayerManager m_stageMakerPlayerManager = null!;
    [TemplateField(Required = true)] public KyStageMakerFactory m_factory = null!;

    /// <summary>Of the content that this scene is made for.</summary>
    public int m_stageMakerVersion;

    /// <summary>An empty screen, which stays while the player builds.</summary>
    [TemplateField(Required = true)] public MainContentView m_dummyRootView = null!;
    [TemplateField(Required = true)] public BlockInput m_blockingBySocket = null!, m_blockingByHttp = null!;

    private readonly Signal<common.StageMakerClientStageInfo> m_onSelectEditStage = new();
    private bool m_isApplicationReadyBackup, m_isTryDownloadAssets;

    public KyStageMakerController StageMakerControllerLink => m_stageMakerController;
    public KyStageMakerPlayerManager StageMakerPlayerManagerLink => m_stageMakerPlayerManager;
    public KyStageMakerFactory FactoryLink => m_factory;

    private static YbAssetBundleLoaderEx Loader => YbAssetBundleLoaderEx.Instance;
    private static KyGameStatus.StageMakerStageData Played => KyGameStatus.Instance.stageMakerStageData;

    /// <summary>Gives the stage to be edited once: none when the player goes home. It fails when the stage maker can't begin.</summary>
    public IObservable<common.StageMakerClientStageInfo?> Initialize()
    {
        if (ObservableUserData.User is null) KyGameStatus.Instance.IsLocalSaveMode = true;
        if (KyGameStatus.Instance.IsLocalSaveMode) ObservableUserData.User = null;
        if (KyStageMakerUiLocalSaveModeIcon.IsValid)
            KyStageMakerUiLocalSaveModeIcon.Instance.SetVisible(KyGameStatus.Instance.IsLocalSaveMode);
        IObservable<common.StageMakerClientStageInfo?> source = ChooseSource();
        ObservableSocketUI.Instance.Loading(true);
        return CheckContent()
            .Finally(static () => ObservableSocketUI.Instance.Loading(false))
            .SelectMany(static _ => Streams.FromRoutine(StatePrepare))
            .SelectMany(_ => source)
            .Do(static stage =>
        {
            if (stage is null) return;
            if (KyStageMakerUiStageItemManager.IsValid) KyStageMakerUiStageItemManager.Instance.Initialize(stage);
            KyStageMakerDataHolder.Instance.Initialize(stage);
            if (KyStageMakerUiStageItemCapacity.IsValid) KyStageMakerUiStageItemCapacity.Instance.Initialize();
        });
    }

    /// <summary>The player opens a stage. Other work that was not saved is given up for it.</summary>
    /// <remarks>A stage from a newer version may stand on ground that this one does not have: it stays as it is.</remarks>
    public void OnSelectEditStage(common.StageMakerClientStageInfo selectStageInfo)
    {
        if (KyMasterDataStageMakerStage.Instance.GetRecordById(selectStageInfo.stageInfo!.baseStageId) is null)
        {
            KyStageMakerUtility.ShowInfomationDialog(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DIALOG_STAGE_DATA_IS_NULL);
            return;
        }
        KyStageMakerDataHolder holder = KyStageMakerDataHolder.Instance;
        if (!selectStageInfo.isContinueData && holder.ContinueStageInfo is not null)
            holder.DeleteEditStageInfo(KyStageMakerDefine.CONTINUE_DATA_EDIT_NO).Subscribe(static _ => { }, Log.Exception);
        m_onSelectEditStage.OnNext(selectStageInfo);
    }

    protected override void CreationStep()
    {
        base.CreationStep();
        m_isApplicationReadyBackup = Loader.IsApplicationReady;
        Loader.IsApplicationReady = Loader.IsForceUseCache = false;
        ObservableSocket.Connecting.Subscribe(m_blockingBySocket.SetBlock).BindTo(this);
        ObservableHttp.Connecting.Subscribe(m_blockingByHttp.SetBlock).BindTo(this);
    }

    /// <summary>A battle on the stage keeps the ways of the stage maker: the player comes back.</summary>
    protected override void DestructionStep()
    {
        if (YbAssetBundleLoaderEx.IsValid && KyGameStatus.IsValid && KyGameStatus.Instance.battleMode != KyGameStatus.EBattleMode.Trial)
        {
            Loader.IsApplicationReady = m_isApplicationReadyBackup;
            Loader.IsForceUseCache = false;
            KyGameStatus.Instance.IsLocalSaveMode = false;
        }
        base.DestructionStep();
    }

    /// <summary>After a trial the player goes on with the same stage, else he chooses one.</summary>
    private IObservable<common.StageMakerClientStageInfo?> ChooseSource()
    {
        if (Played.ReturnPlace != KyStageMakerDefine.ReturnPlace.StageMakerEditMode) return Observable.Defer(SelectStage);
        KyStageMakerDataHolder.Instance.LoadLocalEditStageInfo();
        common.StageMakerClientStageInfo? tried = Played.ClientStageInfo;
        Played.Clear();
        m_dummyRootView.Show();
        return Observable.Return(tried);
    }

    private IObservable<common.StageMakerClientStageInfo?> SelectStage()
    {
        Played.Clear();
        return KyStageMakerDataHolder.Instance.LoadEditStageInfo()
            .Do(static list => KyStageMakerViewManager.Instance.ShowSelectEditStageList(false, list))
            .SelectMany(_ => m_onSelectEditStage.Take(1))
            .SelectMany(stage =>
            {
                MainContentViewManager.Instance.SetBlocking(true);
                return KySceneManager.Instance.PlayCloseTransitionBlackAsObservable().Take(1).Select(_ =>
                {
                    MainContentViewManager.Instance.JumpToOtherTopView(m_dummyRootView);
                    return (common.StageMakerClientStageInfo?)stage;
                });
            });
    }

    private static IEnumerator StatePrepare()
    {
        while (!KyBattleController.IsReadySystem() || !KyStageMakerBuildManager.Instance.IsReady
            || !KyMasterDataText.IsTextReady(TEXT_GROUP_INDEX.STAGEMAKER))
        {
            if (KyStageMakerBuildManager.Instance.HasFailed) throw Fail(TX_HOME_STAGEMAKER_NOT_ENOUGH_DATA);
            yield return null;
        }
        KyStageMakerDefine.Initialize();
        KyBattleParam.Instance.IN_WALL_THRESHOLD = InWallThreshold;
        if (KyMasterDataSoundBgm.GetById(KyStageMakerDefine.STAGE_MAKER_BGM_ID) is { } tune) KyAudioManager.PlayBgm(tune.bgm_file);
    }
}
