using System.Collections;
using Main;
using Main.Common;
using message;
using Network.WebSocket;

namespace Vandrix;

/// <summary>Opens the achievements at the games service, after reporting those that finished missions have earned.</summary>
public sealed class KyConfigMenuContentAchievement : KyConfigMenuContentBase
{
    private const string IconPath = "Icon/games_achievements_green";

    public Image m_IconAndroid = null!;
    public Image? m_IconIOS;
    public KyConfigMenuContentEnable m_ConfigMenuContentEnable = null!;

    private Routine? m_watch;

    /// <summary>At home, and for those who log in with Google.</summary>
    public override bool IsVisible() => MainControl.IsValid && KyOrvData.LoadLoginType() == EOrvLoginType.Google;

    public override void Open() => Show();

    public void Show()
    {
        SceneObject.SetActive(IsVisible());
        if (IsVisible() && m_IconAndroid.Sprite == null) m_IconAndroid.ShowLoaded(IconPath).BindTo(this);
    }

    public void OnButton()
    {
        MainContentViewManager.Instance.SetBlocking(true);
        if (KyAchievementManager.IsAuthenticated) Report();
        else KyAchievementManager.Authenticate(isSuccess =>
        {
            if (!isSuccess)
            {
                Finish(isShowing: false);
                return;
            }
            KySave.SaveIsShowGameCenterLogin(false);
            Report();
        });
    }

    /// <summary>Goes on also when the missions cannot be had.</summary>
    public void CheckCompleteMission(Action onComplete) => ObservableSocket.Request(new ReqGetMissionList { completed = true }).Subscribe(
        answer =>
        {
            foreach (var achievement in KyAchievementManager.GetAchievementData(KyAchievementManager.AchievementType.Mission))
            {
                if (answer.mission.Exists(mission => mission.missionId == achievement.targetId))
                    KyAchievementManager.UnlockAchievement(achievement);
            }
            onComplete();
        },
        _ => onComplete());

    protected override void _onStart()
    {
        m_IconAndroid.SceneObject.SetActive(IsVisible());
        if (m_IconIOS != null) m_IconIOS.SceneObject.SetActive(false);
    }

    private void Report() => CheckCompleteMission(() => Finish(isShowing: true));

    private void Finish(bool isShowing)
    {
        if (this == null) return;                                   // the home has gone, and its block with it
        MainContentViewManager.Instance.SetBlocking(false);
        if (!IsActiveAndEnabled) return;                            // the menu has been closed meanwhile
        StopRoutine(m_watch);
        if (isShowing) m_watch = StartRoutine(ShowUntilSignedOut());
        else OutgameDialogManager.Instance.ShowInfomationDialog(
            KyMasterDataText.GetText(TEXT_ID_MAIN.TX_HOME_COMMON_ERROR), KyMasterDataText.GetText(TEXT_ID_MAIN.TX_ACHIEVEMENT_MSG_01), null, null);
    }

    /// <summary>A player who signs out on the service's screen is asked about it at the next login.</summary>
    private static IEnumerator ShowUntilSignedOut()
    {
        yield return null;
        KyAchievementManager.ShowAchievement();
        while (KyAchievementManager.IsAuthenticated) yield return null;
        KySave.SaveIsShowGameCenterLogin(true);
    }
}
