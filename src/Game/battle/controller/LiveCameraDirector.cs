/*
 * Runs as a coroutine that checks the watched hero once a frame and ends when the hero is gone.
 * GetHoldTime decides: above 0 the camera goes to the hero's back, at 0 a fixed spot is kept or
 * CutTo takes the next one from ChooseSpot.
 */
using System.Collections;

namespace Vandrix;

/// <summary>Cuts between the stage's fixed spots while a watched hero only walks, and goes to its back when something happens.</summary>
internal sealed class LiveCameraDirector(KyCameraManager cameras, KyBattleHeroControl hero)
{
    /// <summary>Seconds.</summary>
    private const float UsualHold = 3, CaptureHold = 5, ShortestShot = 3, LongestShot = 7;

    private KyStageLiveCameraSetting? m_spot;
    private bool m_isPlayerCamera;
    private float m_shownTime, m_keepTime = 5;

    public IEnumerator StateUpdateLiveCameraSetting()
    {
        while (hero != null)
        {
            IReadOnlyList<KyStageLiveCameraSetting> spots = hero.EnteredLiveAreaSettingList;
            float hold = GetHoldTime(spots);
            if (hold > 0)
            {
                // Without a spot, the first frame after the hold cuts anew. The wait below comes
                // once per switch, so the hold is a minimum; afterwards each frame decides again.
                m_spot = null;
                if (!m_isPlayerCamera)
                {
                    KyBattleController.SetPlayerCamera(hero);
                    m_isPlayerCamera = true;
                    yield return new WaitSeconds(hold);
                }
            }
            else if (m_spot == null || !spots.Contains(m_spot) || m_shownTime >= m_keepTime) CutTo(ChooseSpot(spots));
            else m_shownTime += KyGameTimer.System.unscaledDeltaTime;
            yield return null;
        }
    }

    private float GetHoldTime(IReadOnlyList<KyStageLiveCameraSetting> spots)
    {
        KyBattleHero body = hero.Hero;
        bool isUsingSkill = body.IsSkillAttacking() || body.IsHeroAction() || body.IsSpecialAttaking();
        // A skill alone doesn't fetch the camera from a fixed spot, but keeps it at the hero's
        // back once there.
        if (body.IsAttacking() || (m_isPlayerCamera && isUsingSkill)) return UsualHold;
        if (body.IsLandCaptureSuccess()) return CaptureHold;
        return spots.Count == 0 ? UsualHold : 0;
    }

    private KyStageLiveCameraSetting ChooseSpot(IReadOnlyList<KyStageLiveCameraSetting> spots)
    {
        // A shot cut short is followed by the highest priority, one that ran its time by a random
        // other: after A of A, B and C, either B or C.
        if (m_shownTime < m_keepTime || spots.Count < 2) return spots.MaxBy(static spot => spot.setting.priority)!;
        List<KyStageLiveCameraSetting> others = [.. spots.Where(spot => spot != m_spot)];
        return others[Randoms.Range(0, others.Count)];
    }

    private void CutTo(KyStageLiveCameraSetting spot)
    {
        cameras.StopPlayerCameraAnimation();
        cameras.SetLiveCamera(hero.Hero, spot, Vector3.Zero, m_isPlayerCamera);
        KyBattleGuiFooter.SetDeckOwner(null);
        m_spot = spot;
        m_keepTime = Randoms.Range(ShortestShot, LongestShot);
        m_shownTime = 0;
        m_isPlayerCamera = false;
    }
}
