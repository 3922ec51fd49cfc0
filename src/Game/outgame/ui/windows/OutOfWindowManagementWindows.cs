namespace Vandrix;

/// <summary>Panels that are no windows of the window manager, and that the back key has to reach all the same.</summary>
public sealed class OutOfWindowManagementWindows : Singleton<OutOfWindowManagementWindows>
{
    private readonly List<WindowInfo> m_windowInfoList = [];
    private KyTutorialWindow? m_tutorialWindow;

    public static void RegisterWindowRoot(SceneObject sceneObject, IOnClickAndroidBackKey? onClickAndroidBackKey)
    {
        if (IsValid) Instance.m_windowInfoList.Add(new WindowInfo(sceneObject, onClickAndroidBackKey));
    }

    public static void RegisterTutorialWindow(KyTutorialWindow tutorialWindow)
    {
        if (IsValid) Instance.m_tutorialWindow = tutorialWindow;
    }

    public static void UnregisterTutorialWindow()
    {
        if (IsValid) Instance.m_tutorialWindow = null;
    }

    public static bool IsOpenSomething() =>
        IsValid
            && (Instance.m_windowInfoList.Exists(static w => w.IsOpen)
                || (Instance.m_tutorialWindow != null && Instance.m_tutorialWindow.SceneObject.ActiveInHierarchy));

    /// <summary>Hands the back key round, until somebody has used it.</summary>
    public static void CloseSomething()
    {
        if (!IsValid) return;
        if (Instance.m_tutorialWindow != null) Instance.m_tutorialWindow.OnClickAndroidBackKey();
        foreach (WindowInfo window in Instance.m_windowInfoList.ToArray())
            if (window.IsOpen && window.onClickAndroidBackKey?.OnClickAndroidBackKey() == true) return;
    }

    private sealed record WindowInfo(SceneObject sceneObject, IOnClickAndroidBackKey? onClickAndroidBackKey)
    {
        public bool IsOpen => sceneObject.ActiveInHierarchy;
    }
}
