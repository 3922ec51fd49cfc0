using System.Collections;
using Boot;
using Main.CacheData;

namespace Vandrix;

/// <summary>
/// Leads the first scene: a hero and a deck to try out, the server and the user to log in with, and the ways into the game.
/// </summary>
public sealed partial class KyBootSceneManager : Singleton<KyBootSceneManager>
{
    /// <summary>Of real time: then the picture opens, whatever is still missing.</summary>
    private const float LongestSplash = 3;

    public TextLabel m_revisionText = null!;
    public YbWaitReady m_masterReady = null!;

    /// <summary>Lies over the covered picture while the program starts; the picture then opens out of its colour.</summary>
    public Image m_splash = null!;

    /// <summary>For the program's first frame, which is drawn before any scene is read. The scene ends it and shows its own.</summary>
    public static void ShowSplashEarly() => Copy(Resources.Load<SceneObject>("ui/boot/Splash")!);

    protected override void CreationStep()
    {
        if (!CheckInstance()) return;
        m_serverList.StartUp();
        RestoreToggles();
    }

    protected override void StartStep()
    {
        KyGameStatus status = KyGameStatus.Instance;
        m_revisionText.Text = $"{status.Version} {status.Revision}".Trim();
        FillServerList();
        m_genSnoButton.Click.Add(() => m_Sno.Text = Guid.NewGuid().ToString("N")[..SnoLength].ToUpperInvariant());
        WirePickers();
        BootLogin.MakeUpPlayer();
        if (m_tglLocalServer.IsOn) UseLoopback();
        StartRoutine(OpenAfterSplash());
        StartRoutine(FillWhenReady());
        m_Sno.Text = beforeSno = KySave.LoadUserSno() ?? "";
        if (m_publisherLoginRow != null) m_publisherLoginRow.SetActive(false);
    }

    protected override void FrameStep() => ReadKeys();

    private IEnumerator OpenAfterSplash()
    {
        KySceneManager scenes = KySceneManager.Instance;
        bool isFirstScene = scenes.GetPrevSceneName().Length == 0;
        m_splash.SceneObject.SetActive(isFirstScene);
        if (isFirstScene) scenes.SetStateBlackOutWithColor(m_splash.Color);
        float end = Time.UnscaledNow + LongestSplash;
        while (!IsPickShown && Time.UnscaledNow < end) yield return null;
        m_splash.SceneObject.SetActive(false);
        scenes.PlayOpenTransition(ignoreTimeScale: false);
    }

    private IEnumerator FillWhenReady()
    {
        Log.Info("Start");
        while (!m_masterReady.IsReady()) yield return null;
        Log.Info("End");
        RestorePick();
        m_cardList.Fill();
        m_heroList.Fill();
        KyAudioManager.PlayBgm("bgm_main01");
    }
}
