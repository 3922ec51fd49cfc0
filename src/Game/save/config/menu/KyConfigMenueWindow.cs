using System.Reactive;
using Main.CacheData;
using Main.Common;

namespace Vandrix;

/// <summary>The config menu of a scene. It tells its entries when it opens and closes, and saves the settings whenever it closes.</summary>
public sealed class KyConfigMenueWindow : Singleton<KyConfigMenueWindow>, KyConfigParam.IEventReceiver, IHasWays
{
    /// <summary>What is shown only while the menu is.</summary>
    public KyTweenTargetList m_twtgtList = new();

    /// <summary>The way in, and backwards the way out.</summary>
    public KyUguiTweenGroup m_twgrpOpenClose = new();

    /// <summary>The profile's section in its two layouts; none in a menu without it.</summary>
    public SceneObject? m_menuContentProfileOld, m_menuContentProfileNew;
    private readonly Signal<Unit> onOpenObservable = new(), onExitObservable = new();
    private EWidgetState m_widgetState = EWidgetState.Close;
    private KyConfigMenuContentBase[] m_contentList = [];
    private readonly List<Action> m_cbOnExitList = [];

    UiEvent IHasWays.WayIn { get; } = new();
    UiEvent IHasWays.WayOut { get; } = new();

    /// <summary>Which of the profile's sections is shown. Only once the parameters are loaded.</summary>
    public bool IsNewLayout =>
        KyMasterDataAll.GetById(vdx_Param_All_ID.PROFILE_VIEW_LAYOUT) is { } row && ((int)row.param1 > 0 || (int)row.param2 > 0);

    private bool IsShown => m_widgetState is EWidgetState.Opening or EWidgetState.Open;

    public static void Open()
    {
        if (IsValid) Instance.BeginOpening();
    }

    public static void Close()
    {
        if (IsValid) Instance.OnClose();
    }

    /// <summary>Also while it is opening, but no longer while it is closing.</summary>
    public static bool IsOpen() => IsValid && Instance.IsShown;

    /// <summary>For scenes whose menu has a button to leave them: called at every <see cref="OnExit"/>.</summary>
    public static void RegistOnExitCallback(Action? aCb)
    {
        if (IsValid && aCb is not null) Instance.m_cbOnExitList.Add(aCb);
    }

    /// <summary>Tells each time that the menu begins to open.</summary>
    public IObservable<Unit> OnOpenAsObservable() => onOpenObservable;

    /// <summary>Tells of the first exit, and ends.</summary>
    public IObservable<Unit> OnExitAsObservable() => onExitObservable;

    public void OnClose()
    {
        if (!IsShown) return;
        KyConfigParam.Save();
        Move(isForward: false);
        foreach (KyConfigMenuContentBase content in m_contentList) content.Close();
        m_widgetState = EWidgetState.Closing;
        ((IHasWays)this).WayOut.Raise();
    }

    /// <summary>The player leaves the scene through the menu.</summary>
    public void OnExit()
    {
        OnClose();
        foreach (Action callback in m_cbOnExitList.ToArray()) callback();
        onExitObservable.OnNext(Unit.Default);
        onExitObservable.OnCompleted();
    }

    public void OnQualityLevelChanged(int aLevel)
    {
        Application.QualityPreset = aLevel switch
        {
            1 => 0,
            4 or 5 => 2,
            _ => 1,
        };
        KyGameStatus.SetResolution();
    }

    protected override void CreationStep()
    {
        if (!CheckInstance()) return;
        m_twtgtList.Initialize(aIsDisableTarget: true);
        m_twgrpOpenClose.Initialize();
        m_twgrpOpenClose.RegistTweenListEndCallback(OnMoved);
    }

    protected override void StartStep()
    {
        OnQualityLevelChanged(KyConfigParam.QualityLevel);
        m_contentList = GetComponentsInChildren<KyConfigMenuContentBase>(includeInactive: true);
        ShowProfile(isOld: false, isNew: false);
        // The loader has told the player of a table that does not come; the menu works without a profile.
        ObservableMasterData.Load<KyMasterDataAll>().Subscribe(_ => ShowProfile(!IsNewLayout, IsNewLayout), static _ => { }).BindTo(this);
    }

    /// <summary>The program's window can be closed while the menu is open.</summary>
    protected override void QuitStep()
    {
        if (IsShown) KyConfigParam.Save();
    }

    /// <summary>A scene can end while its menu is open: the trial of a stage begins, or the room of a battle is lost.</summary>
    protected override void DestructionStep()
    {
        if (IsShown)
        {
            KyConfigParam.Save();
            foreach (KyConfigMenuContentBase content in m_contentList) content.Close();
        }
        m_cbOnExitList.Clear();
        onOpenObservable.OnCompleted();
        base.DestructionStep();
    }

    private void BeginOpening()
    {
        if (IsShown) return;
        Move(isForward: true);
        foreach (KyConfigMenuContentBase content in m_contentList) content.Open();
        m_widgetState = EWidgetState.Opening;
        ((IHasWays)this).WayIn.Raise();
        onOpenObservable.OnNext(Unit.Default);
    }

    private void Move(bool isForward)
    {
        m_twtgtList.SetIsTargetActive(true);
        m_twgrpOpenClose.Play(isForward);
    }

    private void OnMoved()
    {
        if (m_widgetState == EWidgetState.Opening) m_widgetState = EWidgetState.Open;
        else if (m_widgetState == EWidgetState.Closing)
        {
            m_twtgtList.SetIsTargetActive(false);
            m_widgetState = EWidgetState.Close;
        }
    }

    private void ShowProfile(bool isOld, bool isNew)
    {
        if (m_menuContentProfileOld != null) m_menuContentProfileOld.SetActive(isOld);
        if (m_menuContentProfileNew != null) m_menuContentProfileNew.SetActive(isNew);
    }
}
