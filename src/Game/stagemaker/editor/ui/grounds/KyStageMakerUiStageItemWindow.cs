/*
 * Opens and closes the background window with a tween, fills its list, and switches the scenery's
 * visibility. The state goes from Close through Opening to Open and back through Closing: Move
 * starts each way, and OnMoved ends it when the tweens report back. Input to the content views is
 * blocked from Move until OnMoved. The hidden flag itself is held by KyStageMakerBuildManager, so
 * the toggle is set from it at each opening.
 */
using Main.Common;

namespace Vandrix;

/// <summary>Lets the builder choose what surrounds the stage, or hide it while he builds.</summary>
public sealed class KyStageMakerUiStageItemWindow : Singleton<KyStageMakerUiStageItemWindow>, IHasWays
{
    [TemplateField(Required = true)] public KyStageMakerUiBgList m_bgList = null!;
    public KyTweenTargetList m_twtgtList = new();
    public KyUguiTweenGroup m_twgrpOpenClose = new();

    /// <summary>The cross, and what is tapped beside the window.</summary>
    [TemplateField(Required = true)] public Button m_btnClose = null!, m_btnCloseArea = null!;
    [TemplateField(Required = true)] public Toggle m_toggleShowBgObject = null!;
    private EWidgetState m_widgetState = EWidgetState.Close;

    UiEvent IHasWays.WayIn { get; } = new();
    UiEvent IHasWays.WayOut { get; } = new();

    public bool IsOpen => isWidgetState(EWidgetState.Open);

    private static KyStageMakerBuildManager Builder => KyStageMakerBuildManager.Instance;

    public bool isWidgetState(EWidgetState state) => m_widgetState == state;

    public void Initialize(int aSelectedBgId) => initializeBgList(aSelectedBgId);

    public void initializeBgList(int aSelectedBgId)
    {
        List<KyStageMakerUiBgItem> entries =
        [
            .. KyMasterDataStageMakerStage.Instance.GetRecordList()
                .Select(row => new KyStageMakerUiBgItem(row) { IsSelected = row.id == aSelectedBgId }),
        ];
        // An empty table has no first or last entry to mark, and indexing it would throw.
        if (entries.Count > 0)
        {
            entries[0].Type = KyStageMakerUiBgItem.ItemType.Top;
            entries[^1].Type = KyStageMakerUiBgItem.ItemType.Bottom;
        }
        m_bgList.SetData(entries);
    }

    public void Open()
    {
        // A repeated call is ignored, but opening is allowed while the window is still closing.
        if (m_widgetState is EWidgetState.Opening or EWidgetState.Open) return;
        // If this fires ShowBgObject, the value already agrees with the builder's flag, so the
        // stage is not marked as edited.
        m_toggleShowBgObject.IsOn = !Builder.IsHideBgObject;
        Move(EWidgetState.Opening);
    }

    public void Close()
    {
        if (m_widgetState is EWidgetState.Closing or EWidgetState.Close) return;
        Move(EWidgetState.Closing);
    }

    protected override void CreationStep()
    {
        base.CreationStep();
        m_twtgtList.Initialize(aIsDisableTarget: true);
        m_twgrpOpenClose.Initialize();
        // Without this callback the window would stay in Opening or Closing and the views would
        // stay blocked.
        m_twgrpOpenClose.RegistTweenListEndCallback(OnMoved);
    }

    protected override void StartStep()
    {
        m_btnClose.OnClickUniqueAsObservable().Subscribe(_ => Close()).BindTo(this);
        m_btnCloseArea.OnClickUniqueAsObservable().Subscribe(_ => Close()).BindTo(this);
        m_toggleShowBgObject.ValueChanged.AsObservable().Subscribe(ShowBgObject).BindTo(this);
    }

    private static void ShowBgObject(bool isShow)
    {
        KyStage? stage = KyBattleController.LoadedStage;
        if (stage == null) return;
        // The two values are opposites in meaning, so equal means a real change: showing (true)
        // while hidden (true) marks the stage as edited. This has to be tested before the flag is
        // overwritten below.
        if (isShow == Builder.IsHideBgObject) KyStageMakerDataHolder.Instance.IsEditStageItem = true;
        Builder.IsHideBgObject = !isShow;
        stage.ChangeStageVisible(isShow);
    }

    private void Move(EWidgetState state)
    {
        m_widgetState = state;
        MainContentViewManager.Instance.SetBlocking(true);
        // The targets are inactive while the window is closed and must be active before their
        // tweens play.
        m_twtgtList.SetIsTargetActive(true);
        m_twgrpOpenClose.Play(state == EWidgetState.Opening);
        (state == EWidgetState.Opening ? ((IHasWays)this).WayIn : ((IHasWays)this).WayOut).Raise();
    }

    private void OnMoved()
    {
        // Only a finished close switches the targets off. The test comes before the next line,
        // which replaces Closing by Close.
        if (m_widgetState == EWidgetState.Closing) m_twtgtList.SetIsTargetActive(false);
        m_widgetState = m_widgetState == EWidgetState.Opening ? EWidgetState.Open : EWidgetState.Close;
        MainContentViewManager.Instance.SetBlocking(false);
    }
}
