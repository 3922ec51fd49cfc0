using System.Collections;
using System.Reactive;
using System.Reactive.Disposables;
using System.Reactive.Linq;
using static Vandrix.KyMiniGameManager;

namespace Vandrix;

/// <summary>The console itself: it runs one game at a time, and gives it the state of the four buttons.</summary>
public sealed partial class KyMiniGameBody : Component
{
    private const string SELECTION_CASSETTE = "CassetteSelect", ARCH_CASTLE_CASETTE = "ZaveVurade", SHOOTING_CASSETTE = "Shooting";
    private const string LOVE_VANDRIX_CASSETTE = "LoveVandrix", LIVE_ARENA_CASSETTE = "DizeZiver";
    private const string MINIGAME_CASSETTES_PATH = "MiniGame/Cassettes/";

    /// <summary>Seconds between two games.</summary>
    private const float ChangeTime = 2;

    /// <summary>Layers of the games' heroes, and of what they meet.</summary>
    public static int LAYER_ID_HERO, LAYER_ID_OBJ;

    /// <summary>What the game is placed in.</summary>
    public Transform m_DisplayRoot = null!;
    public BodyColor m_BodyColor = new();

    /// <summary>Games that are not chosen in the menu, by <see cref="SelectCassette"/> from its second member on.</summary>
    private readonly string[] casseteListAfDay = [LOVE_VANDRIX_CASSETTE, LIVE_ARENA_CASSETTE];
    private readonly SerialDisposable m_preparation = new(), m_request = new();
    private KyMiniGameBase? m_minigame;
    private bool m_isLoading;
    private string m_selectedCassetteName = "";
    private Routine? m_loadCassette;

    public LaunchSetting LaunchedSetting { get; set; }
    public bool LaunchedFromBanner { get; set; }
    public static string FirstSetCassette => SELECTION_CASSETTE;

    /// <summary>The game in the console: none while one is loaded.</summary>
    public KyMiniGameBase? RunningGame => m_isLoading || m_minigame == null ? null : m_minigame;

    private static KyMasterDataAllRecord? AprilSetting => KyMasterDataAll.GetById(vdx_Param_All_ID.MINIGAME_AFDAY_LAUNCH_SETTING);

    /// <summary>Nothing changes when that game runs already.</summary>
    public void LoadCassette(string aName)
    {
        m_selectedCassetteName = aName;
        if (m_minigame != null && m_minigame!.IsMatchName(aName))
        {
            m_request.Disposable = null;
            return;
        }
        m_request.Disposable = this.EveryFrame().Take(1).Subscribe(_ =>
        {
            if (!m_isLoading) m_loadCassette = StartRoutine(StateLoadCassette());
        });
    }

    /// <summary>Keeps what the player chose in the menu, and puts the menu in the place of any other game.</summary>
    public void LoadDefaultCassette()
    {
        if (m_minigame != null)
        {
            if (IsInApril && AprilSetting is { } april)
            {
                int special = (int)april.param2;
                if (special == 0) return;
                bool isOnlyByBanner = (LaunchMode)(int)april.param1 == LaunchMode.FixedOnlyByBanner;
                if (isOnlyByBanner && !LaunchedFromBanner && !IsSpecial(special)) DestroyMinigame();
            }
            else if (!Array.Exists(casseteListAfDay, m_minigame!.IsMatchName)) return;
            else DestroyMinigame();
        }
        LoadCassette(SELECTION_CASSETTE);
    }

    public void LoadLoveVandrixCassette() => LoadInstead(LOVE_VANDRIX_CASSETTE);
    public void LoadDizeZiverCassete() => LoadInstead(LIVE_ARENA_CASSETTE);

    /// <param name="cassete">a <see cref="SelectCassette"/></param>
    public void LaunchSpecified(int cassete)
    {
        if (cassete == (int)SelectCassette.LiveAreana) LoadDizeZiverCassete();
        else if (cassete == (int)SelectCassette.LoveVandrix) LoadLoveVandrixCassette();
        else LoadDefaultCassette();
    }

    public void DestroyMinigame()
    {
        if (m_minigame != null) Destroy(m_minigame!.SceneObject);
        m_minigame = null;
    }

    /// <summary>Starts over with what belongs into the console now.</summary>
    public void ReloadCassete()
    {
        DestroyMinigame();
        IObservable<Unit> resources = KyMiniGameResourcesLoader.IsValid
            ? KyMiniGameResourcesLoader.Instance.LoadMiniGameResourcesObservable()
            : Observable.Return(Unit.Default);
        resources.Subscribe(_ =>
        {
            LaunchSetting setting = KyMiniGameManager.Instance.Setting;
            if (setting.IsForceLaunch) LaunchSpecified((int)setting.Cassette);
            else if (IsInApril) KyMiniGameManager.Instance.LoadAFDayCassete(LaunchedFromBanner);
            else LoadDefaultCassette();
            SetBodyColor(LaunchedSetting);
        }).BindTo(this);
    }

    /// <summary>The story game and the rhythm game have colours of their own.</summary>
    public void SetBodyColor(LaunchSetting setting) => m_BodyColor.SetColor((int)(m_selectedCassetteName switch
    {
        LOVE_VANDRIX_CASSETTE => FrameColor.LoveVandrix,
        LIVE_ARENA_CASSETTE => FrameColor.DizeZiver,
        _ => setting.Color,
    }));

    protected override void CreationStep()
    {
        LAYER_ID_HERO = LayerMask.NameToLayer("Hero");
        LAYER_ID_OBJ = LayerMask.NameToLayer("BattleObj");
    }

    protected override void EnablingStep()
    {
        m_minigame = GetComponentInChildren<KyMiniGameBase>();
        if (m_minigame != null)
        {
            m_minigame!.m_body = this;
            m_minigame.onEnable();
        }
        ForgetButtons();
    }

    protected override void DisablingStep()
    {
        if (m_loadCassette is not null)
        {
            if (m_minigame != null) m_minigame!.onDisable();
            m_loadCassette.Stop();
        }
        // A game that is still being prepared would not be found again.
        if (m_isLoading) DestroyMinigame();
        m_preparation.Disposable = null;
        m_isLoading = false;
    }

    protected override void DestructionStep()
    {
        m_preparation.Dispose();
        m_request.Dispose();
    }

    protected override void FrameStep()
    {
        m_prePressBtn = m_lastFrameBtn;
        if (!m_isLoading && m_minigame != null) m_minigame!.onUpdate(KyGameTimer.System.unscaledDeltaTime);
    }

    protected override void FixedStep()
    {
        if (m_isLoading) return;
        TakeButtons();
        if (m_minigame == null) return;
        if (!IsKeyPress(minigame.BTN_FLG.SELECT | minigame.BTN_FLG.START)) m_minigame!.onFixedUpdate(Time.FixedStep);
        else if (KyMasterDataAll.IsValid && KyMasterDataAll.Instance.IsReady()) ReloadCassete();
    }

    protected override void AfterFrameStep() => EndFrame();

    private bool IsSpecial(int cassette) =>
        cassette > 0 && cassette <= casseteListAfDay.Length && m_minigame!.IsMatchName(casseteListAfDay[cassette - 1]);

    private void LoadInstead(string name)
    {
        if (m_minigame != null && !m_minigame!.IsMatchName(name)) DestroyMinigame();
        LoadCassette(name);
    }

    /// <summary>The name may still change while it waits.</summary>
    private IEnumerator StateLoadCassette()
    {
        m_isLoading = true;
        DestroyMinigame();
        yield return new WaitSeconds(ChangeTime);
        m_preparation.Disposable = ObservableResources.LoadAsset<SceneObject>(MINIGAME_CASSETTES_PATH + m_selectedCassetteName)
            .SelectMany(Prepare)
            .Subscribe(static _ => { }, static e => Log.Uncaught(e), ShowPrepared);
    }

    private IObservable<Unit> Prepare(SceneObject? template)
    {
        if (template == null)
        {
            Log.Error($"The console has no game \"{m_selectedCassetteName}\".");
            return Observable.Empty<Unit>();
        }
        SceneObject game = EngineObject.Copy(template);
        game.Transform.SetParent(m_DisplayRoot, keepWorldPlacement: false);
        m_minigame = game.GetComponent<KyMiniGameBase>()!;
        m_minigame.m_body = this;
        game.SetActive(false);
        return m_minigame.BeforeDisPlay();
    }

    private void ShowPrepared()
    {
        if (m_minigame != null) m_minigame!.SceneObject.SetActive(true);
        m_isLoading = false;
        // The button that chose the game was let go meanwhile, and others may have been tapped: that is not meant for the game.
        ForgetTouches();
    }
}
