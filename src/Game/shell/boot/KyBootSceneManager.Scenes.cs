/*
 * Leads from the boot scene to the home, the battles, the stage editor and the scenes for trying
 * things out. Single, trial and tutorial games first store their set-up in KyGameStatus, with gaps
 * in hero and deck filled, and then pass through EnterBattle, which sets mode and server before
 * Enter closes the picture. The home has a path of its own, because the login has to be checked
 * first.
 */
using System.Text.RegularExpressions;
using Boot;
using Main.CacheData;
using Main.Common;
using static Vandrix.KyGameStatus;

namespace Vandrix;

/// <summary>The ways out of the scene.</summary>
public sealed partial class KyBootSceneManager
{
    private const string ModelViewerScene = "ModelViewer", WebViewScene = "webview_test";
    private const string DialogTemplate = "DialogTemplate";
    private const int ShortestSno = 7;

    /// <summary>What belongs to one user and is kept on the device.</summary>
    private static readonly ESaveId[] s_competitionEntries =
        [ESaveId.HomeCompeCreateSettings, ESaveId.HomeCompeCreatePrizeList, ESaveId.HomeBattleRegulationCompe];

    [TemplateField(Required = true)] public Dialog m_dialogTemplate = null!;
    public BootWindow m_levelWindow = null!;
    /// <summary>
    /// None until ShowDialog first takes one; kept so that Back can press its default button while
    /// it is showing.
    /// </summary>
    private Dialog? m_dialog;

    public void ChangeSceneMain()
    {
        // A player who came from the home goes back with server, login and saved entries left as
        // they are.
        if (BootLogin.IsPlayerFromHome)
        {
            Enter(KySceneNameDefine.Main);
            return;
        }
        SetupServerAddress();
        bool usesOrv = Preferences.GetInt(UseOrvKey) == 1;
        // With ORV only the result of its login counts and the SNO's form is not checked; without
        // it, only the form is.
        if (usesOrv && !isOrvLoginSuccess) ShowDialog("ORVログイン失敗", "ORVログイン失敗.");
        else if (!usesOrv && !IsSno(m_Sno.Text)) ShowDialog("情報", "SNOを英数字7文字以上で入力してください.");
        else
        {
            BootLogin.Leave();
            if (!usesOrv) KySave.SaveUserSno(m_Sno.Text);
            // Compared with the SNO saved at the start of the scene: another user must not inherit
            // these entries.
            if (m_Sno.Text != beforeSno) Array.ForEach(s_competitionEntries, KySave.DeleteHomeValue);
            MainContentViewManager.Instance.SetBlocking(true);
            KySceneManager.Instance.ChangeSceneWithCloseTransitionWhite(KySceneNameDefine.Main, isShowTips: false);
        }
    }

    /// <summary>Asks for the opponents' level first.</summary>
    public void ChangeSceneSingle()
    {
        if (Main.Windows.WindowsManager.Instance.IsActiveWindow()) Main.Windows.WindowsManager.Instance.CloseWindow();
        m_levelWindow.Open();
    }

    /// <summary>The first three challenges of every hero are plain matches, each against stronger opponents than the last.</summary>
    public void StartChallenge(int challengeNo)
    {
        // Has to run before the set-up is built, since an unpicked hero or card still holds 0 and
        // gets its usual value here.
        FillGaps();
        KyGameStatus.Instance.singleGame = new SingleGame(m_heroIdx, m_costumeIdx, challengeNo, m_deck, []);
        // The address must be in place before the sign-in connects; EnterBattle applies it again,
        // which changes nothing if it is the same.
        SetupServerAddress();
        MainContentViewManager.Instance.SetBlocking(true);
        // Input stays blocked while the sign-in runs. A failure lifts the block, so that the
        // player can try again; success goes on into the battle.
        BootLogin.SignIn().Subscribe(_ => EnterBattle(EBattleMode.Single), static _ => MainContentViewManager.Instance.SetBlocking(false))
            .BindTo(this);
    }

    public void ChangeSceneGame() => EnterBattle(EBattleMode.Multi);
    public void ChangeSceneReplay() => EnterBattle(EBattleMode.Replay);

    public void ChangeSceneTrial()
    {
        PrepareTrial();
        BootLogin.MakeUpPlayer();
        EnterBattle(EBattleMode.Trial);
    }

    public void ChangeSceneTutorial()
    {
        FillGaps();
        KyGameStatus.Instance.tutorialGame =
            new TutorialGame(updateTutorialState: false, skipIfPlayed: false, m_heroIdx, m_costumeIdx, m_deck)
            {
                tutorialId = -1,
                sourceSceneName = KySceneNameDefine.Boot,
            };
        BootLogin.MakeUpPlayer();
        EnterBattle(EBattleMode.Tutorial);
    }

    public void ChangeSceneStageMaker()
    {
        ObservableUserData.User = null;
        Enter(KySceneNameDefine.StageMaker);
    }

    public void ChangeSceneWebView() => Scenes.Load(WebViewScene);

    public void ChangeSceneModelViewer() => TryOut(ModelViewerScene);

    /// <summary>".-_" is a range: it also holds "/", ":" to "@" and "[" to "^".</summary>
    [GeneratedRegex(@"^[a-zA-Z0-9.-_@]+\z")]
    private static partial Regex SnoForm();

    /// <summary>
    /// Length and form must both hold: "AB/1234" passes with exactly seven characters, while "AB
    /// 1234" fails because of its space.
    /// </summary>
    private static bool IsSno(string text) => text.Length >= ShortestSno && SnoForm().IsMatch(text);

    private static void Enter(string scene)
    {
        // Blocked before the transition starts, so that no second tap can choose another way out.
        MainContentViewManager.Instance.SetBlocking(true);
        KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(scene, isShowTips: false);
    }

    private void PrepareTrial()
    {
        FillGaps();
        KyGameStatus.Instance.trialGame = new TrialGame(m_heroIdx, m_costumeIdx, m_deck, KySceneNameDefine.Boot);
    }

    /// <summary>These scenes take their hero from the trial's set-up.</summary>
    public void TryOut(string scene)
    {
        // The set-up must be stored before the scene that reads it is entered.
        PrepareTrial();
        Enter(scene);
    }

    private void EnterBattle(EBattleMode mode)
    {
        KyGameStatus.Instance.m_battleMode = mode;
        SetupServerAddress();
        Enter(KySceneNameDefine.Game);
    }

    private void ShowDialog(string title, string message)
    {
        // The template is registered under its name once, and later dialogs reuse it.
        if (!Dialog.HasTemplate(DialogTemplate)) Dialog.AddTemplate(DialogTemplate, m_dialogTemplate);
        m_dialog = Dialog.Take(DialogTemplate);
        m_dialog.Show(title, message, null, null, modal: true, null, Color.Clear, GetComponentInParent<Canvas>()!);
    }
}
