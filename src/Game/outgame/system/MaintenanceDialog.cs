using Main.CacheData;
using Main.Common;

namespace Main.Windows;

/// <summary>Tells that the servers are in maintenance. Its button begins again at the login.</summary>
public sealed class MaintenanceDialog : BaseWindow<VoidItem>
{
    public Button btnExit = null!;

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        btnExit.Click.Add(Exit);
        SceneObject.SetActive(false);
    }

    private static void Exit()
    {
        KyGameStatus.Instance.user = null;
        ObservableUserData.Clear();
        KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Main, isShowTips: false);
    }
}
