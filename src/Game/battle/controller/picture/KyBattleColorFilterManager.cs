/*
 * Runs at most one requested filter at a time and keeps the others in a queue. Request drops what
 * is not meant for this client, then Add starts the filter, queues it or ignores it. FrameStep
 * moves the amount towards the filter's target, or back to the default once it ends by time or by
 * Finish, and then starts the next in the queue. Everything reaches the picture through Show,
 * which picks the table by m_running, so m_running must be changed before Show is called.
 */
namespace Vandrix;

/// <summary>Blends this client's picture with a colour table: the stage's own, or for a while one that an effect asks for.</summary>
public sealed class KyBattleColorFilterManager : Singleton<KyBattleColorFilterManager>
{
    /// <summary>
    /// Easing by a share of the gap comes close without quite arriving; this near counts as there.
    /// </summary>
    private const float ArrivedGap = 0.01f;

    /// <summary>Where the template names none, that of the battle's camera.</summary>
    public ColorTable? m_colorTable;

    /// <summary>
    /// In order of arrival. Priority counts only against the filter that runs, not within the
    /// queue.
    /// </summary>
    private readonly List<BattleColorFilter> m_waiting = [];
    private BattleColorFilter? m_running;
    private Texture2D? m_defaultTable;
    private float m_defaultAmount, m_amount, m_time;
    private bool m_isEnding;

    /// <summary>What shows while no request runs.</summary>
    public static void SetDefault(float aAmount, Texture? aLutTex)
    {
        if (!IsValid) return;
        Instance.m_defaultAmount = aAmount;
        Instance.m_defaultTable = aLutTex as Texture2D;
        // While a filter runs the new default is only stored; the filter eases towards it when it
        // ends.
        if (Instance.m_running is null) Instance.Show(aAmount);
    }

    public static void Request(BattleColorFilter aReq)
    {
        if (IsValid && IsForThisClient(aReq)) Instance.Add(aReq);
    }

    public static void Finish(BattleColorFilter aReq)
    {
        if (!IsValid) return;
        Instance.m_waiting.Remove(aReq);
        // A running filter is not cut off but fades out at its own rate, while a waiting one has
        // simply been removed.
        if (Instance.m_running == aReq) Instance.m_isEnding = true;
    }

    protected override void FrameStep()
    {
        if (m_running is not { } filter) return;
        float seconds = filter.ignore_time_scale ? Time.UnscaledDelta : KyGameTimer.Game.deltaTime;
        m_time += seconds;
        // Once set, it stays until the next Run. A filter with time 0 ends only through Finish.
        m_isEnding |= filter.time > 0 && m_time >= filter.time;

        // The filter's own table stays in place while the amount returns to the default, since
        // m_running is still set.
        if (m_isEnding) Show(Ease(m_defaultAmount, filter.end_inter, seconds));
        else if (filter is { useCurve: true, curve: { } curve, time: > 0 }) Show(curve.Evaluate(m_time / filter.time));
        else Show(Ease(filter.target_amount, filter.begin_inter, seconds));
        if (!m_isEnding || MathF.Abs(m_amount - m_defaultAmount) > ArrivedGap) return;

        Run(m_waiting.FirstOrDefault());
        // Run has just taken the first in the queue, so that one has to leave it.
        if (m_running is not null) m_waiting.RemoveAt(0);
        // Shown again after Run, so the table changes at the default amount, and the next filter
        // eases from there.
        Show(m_defaultAmount);
    }

    private static bool IsForThisClient(BattleColorFilter filter) => !(filter.disable_in_replay && KyBattleController.IsReplayOrSpectate())
        && filter.extent switch
        {
            BattleColorFilter.Extent.Team => filter.group_id == KyBattlePlayerManager.GetBattlePlayerOwnerGroupId(),
            BattleColorFilter.Extent.Local => filter.owner_id == KyBattlePlayerManager.GetBattlePlayerOwnerUserId(),
            _ => true,
        };

    private void Add(BattleColorFilter filter)
    {
        // The running filter asked for again starts its time anew. One displaced by a higher
        // priority is dropped, not queued; equal priority waits.
        if (m_running is null || m_running == filter || filter.priority > m_running.priority) Run(filter);
        else if (!filter.as_unique_filter || !m_waiting.Append(m_running).Any(other => other.lut_tex == filter.lut_tex))
            m_waiting.Add(filter);
    }

    private void Run(BattleColorFilter? filter)
    {
        m_running = filter;
        m_time = 0;
        m_isEnding = false;
    }

    /// <summary>
    /// Covers rate times seconds of the remaining gap. From 0 to 1 at rate 5 and steps of 0.1
    /// seconds it gives 0.5, then 0.75.
    /// </summary>
    private float Ease(float goal, float rate, float seconds) => rate > 0 ? Maths.Lerp(m_amount, goal, rate * seconds) : goal;

    private void Show(float amount)
    {
        m_amount = amount;
        Camera? camera = KyBattleController.GetPlayerCamera();
        // Looked up at each call until found, as the camera may not exist yet.
        if (m_colorTable == null && camera != null) m_colorTable = camera.SceneObject.GetOrAddComponent<ColorTable>();
        if (m_colorTable == null) return;
        m_colorTable.Texture = m_running is not null ? m_running.lut_tex : m_defaultTable;
        m_colorTable.Mask = m_running?.blend_tex;
        m_colorTable.Blend = amount;
        // A running filter without a table switches the blending off; it does not fall back on the
        // default one.
        m_colorTable.Enabled = amount > 0 && m_colorTable.Texture != null;
    }
}
