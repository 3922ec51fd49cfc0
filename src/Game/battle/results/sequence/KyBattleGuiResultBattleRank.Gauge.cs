/*
 * Animates the change of battle points as a coroutine. MoveGauge takes the rank after the battle,
 * steps back by one if the earlier points lie outside it, waits for the window to open and hands
 * over to Run. Run eases the points frame by frame, changes the shown rank at a boundary and stops
 * at the final points. Both work on one KyBattlePointInfo, whose SetRank moves the boundaries that
 * ShowPoints draws by. The direction comes from m_battleResultGetBattlePointState, which must be
 * set before the gauge is used.
 */
using System.Collections;
using structure;

namespace Vandrix;

/// <summary>The gauge runs from the points before the battle to those after it, through the ranks on its way.</summary>
public sealed partial class KyBattleGuiResultBattleRank
{
    private const float FallDelay = 0.5f;
    private const BattleRank Lowest = BattleRank.BATTLE_RANK_F, Highest = BattleRank.BATTLE_RANK_S9;

    private bool IsFalling => m_battleResultGetBattlePointState == EBattleResultGetBattlePointState.Dec;

    /// <summary>
    /// Unchanged points do not count as falling, so they are drawn on the Inc gauge.
    /// </summary>
    private Image Gauge => m_imgRankPontCircleList[(int)(IsFalling ? EBattlePointIndex.Dec : EBattlePointIndex.Inc)];

    /// <param name="rank">after the battle</param>
    private IEnumerator MoveGauge(BattleRank rank, int before, int after)
    {
        var shown = new KyBattlePointInfo(rank);
        // If the new rank begins at 200 and the points went from 180 to 230, 180 lies under the
        // start, so the rank below is shown first and Run raises it on the way. The next line does
        // the same for a loss, one rank up.
        if (before < after && shown.IsAbove(before)) shown.SetRank(rank - 1);
        if (before > after && shown.IsBelow(before)) shown.SetRank(rank + 1);
        ShowLetters(shown.BattleRank, null);
        ShowPoints(shown, before);
        // Equal points need no run, since what was just shown is already final.
        if (before != after)
        {
            while (m_state == EState.WaitOpen) yield return null;
            yield return new WaitSeconds(IsFalling ? FallDelay : m_gaugeAnimationDelay);
            yield return Run(shown, before, after);
        }
        // By now shown holds the rank that the run ended in. The warning needs the points to stand
        // exactly on that rank's start.
        m_goRankDownWarning.SetActive(RankStakes.IsLostByDefeat(shown.BattleRank) && after == shown.PrevRankUpPoint);
    }

    private IEnumerator Run(KyBattlePointInfo shown, int before, int after)
    {
        if (IsFalling) KyAudioManager.ScriptOnlyPlayLoopDecreaseBattlePoint();
        else KyAudioManager.ScriptOnlyPlayLoopIncreaseBattlePoint();
        for (float elapsed = 0; ; elapsed += KyGameTimer.Game.deltaTime)
        {
            int points = elapsed >= m_gaugeAnimationDuration
                ? after
                : (int)Easing.Get(m_gaugeEaseType, before, after, elapsed / m_gaugeAnimationDuration);
            // An ease may overshoot, so the points are kept from passing the final value. They can
            // also reach it early: when falling to 100, (int) cuts 100.4 to 100, and the run ends
            // in that frame.
            points = IsFalling ? Math.Clamp(points, after, before) : Math.Min(Math.Max(points, 0), after);
            // At most one rank is changed in a frame. This comes before ShowPoints, or the points
            // would be drawn against the old rank's boundaries.
            if (IsFalling && shown.IsAbove(points)) ChangeRank(shown, ERankUpDownIndex.Down);
            if (!IsFalling && shown.IsBelow(points)) ChangeRank(shown, ERankUpDownIndex.Up);
            ShowPoints(shown, points);
            if (points == after) break;
            yield return null;
        }
        if (IsFalling) KyAudioManager.ScriptOnlyStopLoopDecreaseBattlePoint();
        else KyAudioManager.ScriptOnlyStopLoopIncreaseBattlePoint();
    }

    private void ChangeRank(KyBattlePointInfo shown, ERankUpDownIndex way)
    {
        shown.SetRank(way == ERankUpDownIndex.Up ? shown.BattleRank + 1 : shown.BattleRank - 1);
        m_goRankEffectList[(int)way].SetActive(true);
        // The effect above starts at once; tweens, flash and sound wait in the callback until the
        // new letters are in place.
        ShowLetters(shown.BattleRank, () =>
        {
            m_twgrpListRankUpDown.Play((int)way, true);
            m_goRankFlashList[(int)way].SetActive(true);
            if (way == ERankUpDownIndex.Up) KyAudioManager.ScriptOnlyPlayBattleRankUp();
            else KyAudioManager.ScriptOnlyPlayBattleRankDown();
        });
    }

    private void ShowLetters(BattleRank rank, Action? then) =>
        KyBattleGuiResourceHolder.GetAlphabet(KyBattleRankUtility.GetBattleRankAlphabet((int)rank), sprite =>
        {
            // The sprite comes through a callback, by which time this component may be gone.
            if (this == null) return;
            foreach (Image image in m_imgRankAlphabetList) image.Show(sprite);
            then?.Invoke();
        });

    private void ShowPoints(KyBattlePointInfo shown, int points)
    {
        // Points are shown from the start of the rank: 250 in a rank from 200 to 300 gives 50/100
        // and half a gauge. The highest rank has no end to show.
        int within = points - shown.PrevRankUpPoint;
        m_txtBattlePoint.Text = shown.BattleRank >= Highest ? $"{within}/－" : $"{within}/{shown.SectionPoint}";

        // Points that lie below the shown rank fill the gauge the other way round, with what is lost of the rank below.
        bool isBelow = IsFalling && shown.IsAbove(points);
        Gauge.FillClockwise = !isBelow;
        // With the rank below running from 100 to 200, 170 points are 0.7 of it, so 1 - 0.7 = 0.3
        // is filled.
        Gauge.FillAmount = isBelow ? 1 - new KyBattlePointInfo(shown.BattleRank - 1).PartAt(points) : shown.PartAt(points);
    }

    /// <summary>A rank and the points at which it begins and ends.</summary>
    public sealed class KyBattlePointInfo
    {
        public BattleRank BattleRank;

        /// <summary>Where it ends; 0 when the table does not say.</summary>
        public int RankUpPoint;

        /// <summary>Both are where it begins.</summary>
        public int RankDownPoint, PrevRankUpPoint;
        public int SectionPoint;

        public KyBattlePointInfo() { }

        public KyBattlePointInfo(BattleRank rank) => SetRank(rank);

        public void SetRank(BattleRank rank)
        {
            BattleRank = rank;
            RankUpPoint = KyMasterDataSeasonPoint.GetByRank((int)rank)?.rank_up ?? 0;
            // A rank begins where the one below ends, so its start is that row's rank_up. The
            // start belongs to the rank and the end to the next one: in a rank from 200 to 300,
            // 200 is inside and 300 is not.
            if (rank == Lowest) RankDownPoint = PrevRankUpPoint = 0;
            else if (KyMasterDataSeasonPoint.GetByRank((int)rank - 1) is { } below) RankDownPoint = PrevRankUpPoint = below.rank_up;
            SectionPoint = RankUpPoint - PrevRankUpPoint;
        }

        /// <summary>The points belong to a higher rank. Never without a boundary.</summary>
        internal bool IsBelow(int points) => BattleRank < Highest && RankUpPoint > 0 && points >= RankUpPoint;

        /// <summary>The points belong to a lower rank.</summary>
        internal bool IsAbove(int points) => BattleRank > Lowest && points < RankDownPoint;

        /// <summary>
        /// Without a known end the section is not positive; the gauge then stays empty, and nothing
        /// is divided by zero.
        /// </summary>
        internal float PartAt(int points) => SectionPoint > 0 ? Math.Clamp((float)(points - PrevRankUpPoint) / SectionPoint, 0, 1) : 0;
    }
}
