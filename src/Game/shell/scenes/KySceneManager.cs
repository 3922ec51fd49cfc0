using System.Collections;
using System.Reactive;

namespace Vandrix;

/// <summary>Leads from scene to scene, behind a transition that covers the picture. The new scene uncovers it when it is ready.</summary>
public sealed partial class KySceneManager : Singleton<KySceneManager>
{
    private const string EmptyScene = "EmptyScene", LobbyScene = "Lobby";

    /// <summary>The scene that was left last; "" in the first one.</summary>
    [NotInTemplate] public string m_prevScene = "";
    private string m_requestNextSceneName = "";

    /// <summary>What comes after the empty scene; none while no scene is being changed.</summary>
    private string? m_loadingSceneName;

    /// <summary>Behind the transition in its present colour.</summary>
    public void ChangeSceneWithCloseTransition(string sceneName, bool isShowTips) => Change(sceneName, isShowTips, null);
    public void ChangeSceneWithCloseTransitionBlack(string sceneName, bool isShowTips) => Change(sceneName, isShowTips, Color.Black);
    public void ChangeSceneWithCloseTransitionWhite(string sceneName, bool isShowTips) => Change(sceneName, isShowTips, Color.White);

    public string GetPrevSceneName() => m_prevScene;

    /// <summary>Another scene was asked for, and has not come yet.</summary>
    public bool IsLeaving => m_requestNextSceneName.Length > 0 || m_loadingSceneName is not null;
    public bool IsLobbyScene() => Scenes.Active.Name == LobbyScene;

    /// <summary>Without a transition. Of several scenes that are asked for before one has loaded, the last one comes.</summary>
    /// <remarks>For a player who was made in the boot scene, the ways home lead back there.</remarks>
    public void LoadScene(string sceneName)
    {
        if (sceneName == KySceneNameDefine.Main && Boot.BootLogin.HasOwnPlayer) sceneName = KySceneNameDefine.Boot;
        m_requestNextSceneName = "";
        if (m_loadingSceneName is not null)
        {
            m_loadingSceneName = sceneName;
            return;
        }
        m_prevScene = Scenes.Active.Name;
        m_loadingSceneName = sceneName;
        if (YbAssetBundleLoaderEx.IsValid) YbAssetBundleLoaderEx.Instance.ClearMemoryCache();
        KyNetworkController.ClearCallbacks();
        Scenes.Load(EmptyScene);
        Scenes.UnloadUnusedAssets();                    // collects the garbage too, when the old scene has gone
        StartRoutine(LoadNext());
    }

    /// <summary>A template that ships with the program, made below this object; none when there is none of the name.</summary>
    public T? LoadObject<T>(string name) where T : Component
    {
        SceneObject? template = Resources.Load<SceneObject>(name);
        return template == null ? null : Copy(template, Transform).GetComponent<T>();
    }

    private void Change(string sceneName, bool isShowTips, Color? color)
    {
        // The next scene goes by game time.
        if (KyTimer.IsStopTime) KyTimer.ResumeTime();
        if (KyTimer.StandsStill) KyGameTimer.System.timeScale = 1;
        m_requestNextSceneName = sceneName;
        // The console lies over the picture that covers the change.
        if (KyMiniGameManager.IsValid) KyMiniGameManager.Instance.SetVisible(Main.Common.FadeType.BACKWARD_OUT, fromBanner: false);
        if (m_state is EState.CLOSING or EState.CLOSE)
        {
            OnTransitionComplete();
            return;
        }
        if (color is { } covering && transition != null) transition.SetColor(covering);
        SetTransitionId((int)ETransitionId.Simple);
        if (isShowTips) KyBattleGuiAdvice.StartLoadingTips();
        // A lesson may stop the game's time before the scene has gone. One that plays already keeps its clock.
        if (transition != null) transition.ignoreTimeScale = true;
        PlayCloseTransition();
    }

    private void LoadRequested()
    {
        if (m_requestNextSceneName.Length == 0) return;
        if (KyGameTimer.IsValid) KyGameTimer.System.timeScale = 1;
        string next = m_requestNextSceneName;
        m_requestNextSceneName = "";
        LoadScene(next);
    }

    private IEnumerator LoadNext()
    {
        yield return null;
        yield return null;
        yield return new WaitEndOfFrame();              // nobody can ask for another scene between this and the load
        if (KyTimer.IsStopTime) KyTimer.ResumeTime();
        string next = m_loadingSceneName!;
        m_loadingSceneName = null;
        KyAudioManager.EndSceneSe();
        Scenes.Load(next);
        Scenes.UnloadUnusedAssets();
    }
}
