/*
 * Scores the players at intervals and moves the watcher's selection to the one most worth seeing.
 * UpdateCameraAutoSwitching counts down two timers; when the scan timer runs out, Scan rates the
 * candidates into m_dicPointInfo and notes new specials, and Decide picks a player from those
 * results or none. The choice goes through SetSelectedPlayer. Both a manual and an automatic
 * choice start a hold time during which points alone cannot move the camera, though a killer or a
 * new special still can.
 */
using static Vandrix.KyConfigMenuContentCameraAutoSwitching;

namespace Vandrix;

/// <summary>Every few seconds the camera goes to the player around whom most is happening.</summary>
public sealed partial class KyBattleGuiBattleWatch
{
    /// <summary>From this distance on, an enemy gives no points; from this size on, a land that is being taken gives none.</summary>
    private const float FarthestEnemy = 100, LargestLand = 11;

    /// <summary>
    /// By player id. The entries outlive a scan and are refilled by the next, so only the points of
    /// present candidates are current.
    /// </summary>
    private readonly Dictionary<int, CameraAutoSwitchPointInfo> m_dicPointInfo = [];
    private readonly PrioritySelectInfo m_prioritySelectInfo = new();

    /// <summary>The players of the present scan, in the order of their icons.</summary>
    private readonly List<KyBattlePlayer> m_candidates = [];

    /// <summary>Real seconds until the next scan, and for which the points switch nothing.</summary>
    private float m_cameraUpdateTimer, m_cameraIgnoreSwitchTimer;
    private int m_lastWinnerGroupId;

    /// <summary>The watcher has chosen a player in this frame.</summary>
    private bool m_isCameraSwitch;

    /// <summary>
    /// Starting values, not constants: ReadSwitchingRows overwrites them from the master data.
    /// </summary>
    private float CAMERA_INTERVAL = 5, CAMERA_IGNORE_INTERVAL = 10;
    private float CAMERA_POINT_DIST = 100, CAMERA_POINT_CAPTURE_AREA = 100, CAMERA_POINT_TARGETED = 10;
    private float CAMERA_POINT_IN_ENEMY_AREA = 5, CAMERA_POINT_UNFAVORABLE = 5;

    public static void SetCameraAutoSwitchParam()
    {
        if (IsValid) Instance.ReadSwitchingRows();
    }

    public static void SetCameraSwitching()
    {
        if (IsShow()) Instance.m_isCameraSwitch = true;
    }

    /// <summary>
    /// The two rows are independent, and a missing one leaves its values as they are. The hold time
    /// is read first because the method returns early without the row of points.
    /// </summary>
    private void ReadSwitchingRows()
    {
        if (KyMasterDataAll.GetById(vdx_Param_All_ID.REPLAY_CAMERA_AUTO_SWITCHING2) is { } hold) CAMERA_IGNORE_INTERVAL = hold.param1;
        if (KyMasterDataAll.GetById(vdx_Param_All_ID.REPLAY_CAMERA_AUTO_SWITCHING) is not { } row) return;
        CAMERA_INTERVAL = row.param1;
        CAMERA_POINT_DIST = row.param2;
        CAMERA_POINT_CAPTURE_AREA = row.param3;
        CAMERA_POINT_TARGETED = row.param4;
        CAMERA_POINT_IN_ENEMY_AREA = row.param5;
        CAMERA_POINT_UNFAVORABLE = row.param6;
    }

    private void UpdateCameraAutoSwitching()
    {
        var mode = (EType)KyConfigParam.CameraAutoSwitching;
        if (mode == EType.OFF || KyGameStatus.IsRestrictionSpetate() || !KyBattleController.IsGameRunning) return;
        // Unscaled time keeps both timers in real seconds, whatever the speed of the game.
        float dt = KyGameTimer.System.unscaledDeltaTime;
        m_cameraUpdateTimer -= dt;
        if (m_cameraIgnoreSwitchTimer > 0) m_cameraIgnoreSwitchTimer -= dt;
        // Runs every frame and before Scan, so that the frame counter is at least 1 when a special
        // is marked, as 0 means none.
        m_prioritySelectInfo.update(m_isCameraSwitch);
        if (m_isCameraSwitch) m_cameraIgnoreSwitchTimer = CAMERA_IGNORE_INTERVAL;
        if (m_cameraUpdateTimer > 0) return;

        Scan(mode);
        if (Decide(mode, SelectedPlayer) is { } next)
        {
            SetSelectedPlayer(next.m_groupId, next.GroupIndex);
            // With the starting values, 10 seconds of hold against 5 between scans, the next scan
            // falls inside the hold time.
            m_cameraIgnoreSwitchTimer = CAMERA_IGNORE_INTERVAL;
        }
    }

    private void Scan(EType mode)
    {
        // Adding keeps the overshoot, so scans do not drift: a timer at -0.02 becomes 4.98 with an
        // interval of 5.
        m_cameraUpdateTimer += CAMERA_INTERVAL;
        m_lastWinnerGroupId = KyBattleController.CalcWinnerGroup();
        m_candidates.Clear();
        // ON passes both tests and takes both teams; BLUE and RED each pass one.
        if (mode != EType.RED) m_candidates.AddRange(PlayersOf(m_blueTeamInfoList));
        if (mode != EType.BLUE) m_candidates.AddRange(PlayersOf(m_redTeamInfoList));
        foreach (KyBattlePlayer player in m_candidates)
            m_prioritySelectInfo.updatePriorityTrigFrame(player.m_id, _calcCameraSwitchPoint(player).isHeroSkill);
    }

    /// <returns>none: the camera stays</returns>
    private KyBattlePlayer? Decide(EType mode, KyBattlePlayer? selected)
    {
        // The order is the priority. A fallen player's killer comes first, but only when both
        // teams are scanned. A selection that is missing or outside the candidates is replaced by
        // the best without regard to the hold time, which also ensures that TotalOf reads only
        // players scored just now. A special elsewhere comes next, and points last; a tie, such as
        // 120 against 120, leaves the camera where it is.
        if (mode == EType.ON && KillerOf(selected) is { } killer) return killer;
        if (m_candidates.MaxBy(TotalOf) is not { } best) return null;
        if (selected is null || !m_candidates.Contains(selected)) return best;
        if (m_prioritySelectInfo.PriorityPlayer(m_candidates) is { } special && special != selected) return special;
        return m_cameraIgnoreSwitchTimer > 0 || TotalOf(selected) >= TotalOf(best) ? null : best;
    }

    private int TotalOf(KyBattlePlayer player) => m_dicPointInfo[player.m_id].total;

    private KyBattlePlayer? KillerOf(KyBattlePlayer? fallen)
    {
        if (fallen is null || !fallen.IsDead() || fallen.m_heroControlLink.KillerObj == null) return null;
        return m_candidates.Find(player => !player.IsDead() && player.m_heroLink.Id == fallen.m_heroControlLink.KillerObj.Id);
    }

    /// <summary>
    /// Drops icons without a player and players without a linked hero, since the scoring reads the
    /// hero directly.
    /// </summary>
    private static IEnumerable<KyBattlePlayer> PlayersOf(KyBattleGuiBattleWatchHeroInfo[] team) =>
        team.Select(static icon => icon.GetPlayer()).OfType<KyBattlePlayer>().Where(static player => player.IsHeroControllerLinked());

    private CameraAutoSwitchPointInfo _calcCameraSwitchPoint(KyBattlePlayer player)
    {
        if (!m_dicPointInfo.TryGetValue(player.m_id, out CameraAutoSwitchPointInfo? info)) m_dicPointInfo[player.m_id] = info = new();
        KyBattleHero body = player.m_heroLink;
        float nearest = FarthestEnemy;
        // The one score that is summed up in the loop, so it must start from zero in the reused
        // entry; the others are assigned whole.
        info.targeted = 0;
        foreach (KyBattlePlayer enemy in PlayersOf(player.m_groupId == Blue ? m_redTeamInfoList : m_blueTeamInfoList))
        {
            nearest = MathF.Min(nearest, Vector3.Distance(player.HeroPosition, enemy.HeroPosition));
            if (enemy.GetTargetBattleObject() == body) info.targeted += (int)CAMERA_POINT_TARGETED;
        }
        // An enemy at 25 gives (100 - 25) / 100 * 100 = 75 points. With no enemy nearer than 100,
        // nearest keeps its starting value and the result is 0.
        info.dist = (int)((FarthestEnemy - nearest) / FarthestEnemy * CAMERA_POINT_DIST);
        info.captureArea = CapturePoints(player.m_heroControlLink);
        info.inEnemyArea = KyBattleUtility.IsInArea(body, (EGroupId)player.m_groupId, true) ? (int)CAMERA_POINT_IN_ENEMY_AREA : 0;
        info.unfavorable = player.m_groupId == m_lastWinnerGroupId ? 0 : (int)CAMERA_POINT_UNFAVORABLE;
        info.isHeroSkill = body.IsSpecialAttaking() || body.IsSpecialAttackEnding();
        return info;
    }

    /// <summary>The smaller a land has become, the sooner it falls.</summary>
    private int CapturePoints(KyBattleHeroControl hero)
    {
        if (!hero.Hero.IsLandCapturing()) return 0;
        KyStageLand? land = hero.Areas.CapturingLand;
        // A size of 6 gives (6 - 11) / (1 - 11) = 0.5, hence 50 of 100 points.
        if (land != null)
            return (int)(Maths.InverseLerp(LargestLand, 1, land.AreaSize) * CAMERA_POINT_CAPTURE_AREA);
        // Without a land to measure it is all or nothing: both the success and an entered area
        // with a GuardingCount of at least 2 are needed.
        bool isCrowded = KyBattleController.GetEnteredBattleObjectArea(hero.Hero).Exists(static entered => entered.GuardingCount >= 2);
        return hero.Hero.IsLandCaptureSuccess() && isCrowded ? (int)CAMERA_POINT_CAPTURE_AREA : 0;
    }

    /// <summary>Who has begun a special since the watcher last chose a player.</summary>
    private sealed class PrioritySelectInfo
    {
        /// <summary>By user id, the frame in which the special was first seen; 0 for none.</summary>
        private readonly OrderedDictionary<int, int> dicTrigFrameInfo = [];
        private int counter, manualSelectFrame;

        public void update(bool isManualSelect)
        {
            counter++;
            if (isManualSelect) manualSelectFrame = counter;
        }

        public void updatePriorityTrigFrame(int key, bool isHeroSkill)
        {
            bool isKnown = dicTrigFrameInfo.GetValueOrDefault(key) > 0;
            // Writes only when a special begins or ends, so a special that lasts over several
            // scans keeps the frame in which it was first seen.
            if (isKnown != isHeroSkill) dicTrigFrameInfo[key] = isHeroSkill ? counter : 0;
        }

        /// <summary>Only among those who were scored just now: the mark of anybody else is stale.</summary>
        public KyBattlePlayer? PriorityPlayer(List<KyBattlePlayer> scored) => dicTrigFrameInfo
            .Where(entry => entry.Value > manualSelectFrame)
            .Select(entry => scored.Find(player => player.m_id == entry.Key))
            .FirstOrDefault(static player => player is not null);
    }
}
