using System.Reactive;
using System.Reactive.Disposables;
using System.Reactive.Linq;
using Main.CacheData;

namespace Vandrix;

/// <summary>Plays the film of the sign-up. A tap brings a button that skips it; a failure asks whether to try again.</summary>
public sealed class KyTutorialVideoCtrl : Component
{
    private const float SkipButtonSeconds = 10, WatchdogSeconds = 10, StallSeconds = 0.5f, NarrowestAspect = 9f / 16;

    [TemplateField(Required = true)] public VideoPlayer m_videoPlayer = null!;
    [TemplateField(Required = true)] public Button m_screen = null!, m_skipButton = null!;
    [TemplateField(Required = true)] public SceneObject m_buttonRoot = null!, m_signUp11 = null!, m_signUp20 = null!, m_loading = null!;
    [TemplateField(Required = true)] public TextLabel m_skipText = null!;

    private readonly Signal<Unit> m_onEndSubject = new(), m_onReady = new();

    /// <summary>Watches over a second try.</summary>
    private readonly SerialDisposable m_dispo = new();
    private int m_seekPosition;
    private bool m_playing, m_masterHasLoaded;

    /// <summary>Also when there is no film to wait for.</summary>
    public bool IsReady => VideoState == VideoState.Ready || (m_masterHasLoaded && VideoPath.Length == 0);
    public string VideoPath => m_videoPlayer.FileName;
    public VideoState VideoState => m_videoPlayer.State;
    public IObservable<Unit> OnEndAsObservable => m_onEndSubject;
    public IObservable<Unit> OnReady => m_onReady;

    public void Load()
    {
        m_videoPlayer.Unload();
        IObservable<Unit> parameters = Streams.EveryFrame.Where(static _ => KyMasterDataAll.Instance.IsReady()).Take(1).AsUnit();
        Streams.WhenAll(parameters, ObservableMasterData.LoadText(TEXT_GROUP_INDEX.TUTORIAL)).Subscribe(_ =>
        {
            m_skipText.Text = Text(TEXT_ID_TUTORIAL.TX_TUTORIAL_VIDEO_SKIP);
            string name = VideoPath.Length > 0 ? VideoPath : Text(TEXT_ID_TUTORIAL.TX_TUTORIAL_VIDEO_URL);
            if (name.Length > 0) m_videoPlayer.Load(name);
            m_masterHasLoaded = true;
        }).BindTo(this);
    }

    public void Play()
    {
        m_playing = true;
        m_buttonRoot.SetActive(false);
        KyAudioManager.StopBgm();
        if (KyMasterDataAll.GetById(vdx_Param_All_ID.HOME_TUTORIAL_VIDEO_ANDROID_RESOLUTION_RATIO) is { } ratio)
            KyGameStatus.ChangeResolution(ratio.param1);
        m_videoPlayer.Play();
    }

    /// <summary>Played through, skipped or given up.</summary>
    public void End()
    {
        KyGameStatus.SetResolution();
        m_playing = false;
        m_dispo.Disposable = null;
        KyAudioManager.PlayBgm("bgm_main01");
        m_videoPlayer.Unload();
        m_signUp11.SetActive(false);
        m_signUp20.SetActive(true);
        m_loading.SetActive(false);
        Fire(m_onEndSubject);
    }

    public void Error(int errorCode, int errorCodeExtra)
    {
        if (!m_playing || OutgameDialogManager.Instance.IsOpenedModalDialog()) return;
        m_playing = false;
        m_dispo.Disposable = null;
        m_buttonRoot.SetActive(false);
        m_loading.SetActive(false);
        m_videoPlayer.Stop();
        ShowErrorDialog();
    }

    /// <summary>Whoever closes the question without an answer goes on without the film.</summary>
    public void ShowErrorDialog() => OutgameDialogManager.Instance.ShowConfirmCancelDialogAsObservable(
        Text(TEXT_ID_TUTORIAL.TX_TUTORIAL_VIDEO_ERROR), Text(TEXT_ID_TUTORIAL.TX_TUTORIAL_VIDEO_ERROR_MESSAGE),
        Text(TEXT_ID_TUTORIAL.TX_TUTORIAL_VIDEO_RETRY), Text(TEXT_ID_TUTORIAL.TX_TUTORIAL_VIDEO_SKIP),
        handleBackButtonOnBlocking: false).Subscribe(triesAgain =>
        {
            if (triesAgain) Retry();
            else End();
        }).BindTo(this);

    public void Retry()
    {
        m_dispo.Disposable = Streams.Timer(WatchdogSeconds).Where(_ => VideoState != VideoState.Playing).Subscribe(_ => Error(0, 0));
        m_loading.SetActive(true);
        Load();
        Play();
    }

    /// <summary>The first press brings the button that skips, the second one presses it.</summary>
    public void OnBackKey()
    {
        if (m_buttonRoot.ActiveSelf) m_skipButton.Click.Raise();
        else if (m_playing) OfferSkip();
    }

    /// <summary>As high as the page; in a window that is too narrow for that, as wide as the window.</summary>
    public void Resize()
    {
        if (m_videoPlayer.Width == 0 || m_videoPlayer.Height == 0) return;
        float page = ((RectTransform)m_screen.Transform.Parent!).Rect.Height;
        float height = page * MathF.Min(1, Application.Screen.Width / (float)Application.Screen.Height / NarrowestAspect);
        ((RectTransform)m_screen.Transform).SizeDelta = new Vector2(height / m_videoPlayer.Height * m_videoPlayer.Width, height - page);
    }

    protected override void CreationStep()
    {
        m_videoPlayer.OnReady += () =>
        {
            m_dispo.Disposable = null;
            m_loading.SetActive(false);
            Resize();
            Fire(m_onReady);
        };
        m_videoPlayer.OnEnd += End;
        m_videoPlayer.OnError += Error;
        m_skipButton.Click.Add(End);
        m_screen.Click.Add(OfferSkip);
        Streams.Every(StallSeconds).TakeUntil(m_onEndSubject).Subscribe(_ => ShowStall()).BindTo(this);
    }

    protected override void StartStep() => m_buttonRoot.SetActive(false);

    protected override void FrameStep()
    {
        if (m_playing && VideoState == VideoState.Ready) Play();
        if (m_playing && Focus.IsAsked) OfferSkip();
    }

    protected override void DestructionStep() => m_dispo.Dispose();

    private static string Text(TEXT_ID_TUTORIAL id) => KyMasterDataText.GetText(id);

    private static void Fire(Signal<Unit> once)
    {
        once.OnNext(Unit.Default);
        once.OnCompleted();
    }

    private void OfferSkip()
    {
        if (m_buttonRoot.ActiveSelf) return;
        m_buttonRoot.SetActive(true);
        Streams.Timer(SkipButtonSeconds).TakeUntil(m_onEndSubject).Subscribe(_ => m_buttonRoot.SetActive(false)).BindTo(this);
    }

    private void ShowStall()
    {
        if (VideoState != VideoState.Playing) return;
        m_loading.SetActive(m_videoPlayer.SeekPosition == m_seekPosition);
        m_seekPosition = m_videoPlayer.SeekPosition;
    }
}
