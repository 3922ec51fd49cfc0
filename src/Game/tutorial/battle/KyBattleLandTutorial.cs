using System.Collections;
using System.Reactive;

namespace Vandrix;

/// <summary>The player is shown a free land, and captures it.</summary>
public sealed class KyBattleLandTutorial : BasicLesson
{
    public CameraParam m_landLookParam = new();

    private readonly OneShot<Unit> onLookLandSubject = new(), onShowLandGuideCursor = new(), onCaptureLandSubject = new();
    private KyTutorialGuide? m_guideCacheLand;

    public KyTutorialGuide GuideCacheLand { set => m_guideCacheLand = value; }

    public IObservable<Unit> LookLand() => Run(StateLookLand(), onLookLandSubject);

    public IObservable<Unit> ShowLandGuideCursor() => Run(StateShowLandGuideCursor(), onShowLandGuideCursor);

    public IObservable<Unit> CaptureLand(KyTutorialProgressBar aProgress) => Run(StateCaptureLand(aProgress), onCaptureLandSubject);

    protected override IEnumerator StateSetup()
    {
        LockDown(hasLand: true);
        WarpPlayer(m_transPlayerPosition);
        KyBattleController.SetPlayerCameraFromTeamCamera(null);
        yield return ResetLands();
    }

    private static IEnumerator StateShowLandGuideCursor()
    {
        KyBattleController.SetPlayerCamera(null);
        yield return new WaitSeconds(1);
    }

    private static bool OwnsLand() => KyBattleController.GetCapturedLandNum(Player.Hero.GroupId) > 0;

    private IEnumerator StateLookLand()
    {
        SetTutorialCamera(m_landLookParam);
        yield return new WaitSeconds(2);
    }

    private IEnumerator StateCaptureLand(KyTutorialProgressBar aProgress)
    {
        KyBattleController.SetPlayerCamera(null);
        AllowWalkingOnly();
        yield return Approach(GapToNearestKey, OwnsLand, aProgress);
        ShowStickGuide(false);
        if (m_guideCacheLand != null) m_guideCacheLand.SetIsShowGuide(false);
        yield return new WaitSeconds(5);
    }
}
