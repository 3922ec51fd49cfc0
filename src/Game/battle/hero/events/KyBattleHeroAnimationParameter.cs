namespace Vandrix;

/// <summary>All that happens at certain frames of a hero's clips.</summary>
public sealed class KyBattleHeroAnimationParameter : RecordAsset
{
    /// <summary>The hero's, such as "an00".</summary>
    public string ShortName = "";
    public List<HeroPosEvent> m_posEvents = [];
    public List<HeroTrgEvent> m_trgEvents = [];
    public List<HeroParamEvent> m_paramEvents = [];
    public List<HeroFacialEvent> m_facialEvents = [];
    public List<HeroAttackEvent> m_attackEvents = [];
    public HeroCameraAnimationReplacer m_cameraAnimationReplacer = new();

    private Dictionary<string, TimelineEvent[]>? m_byClip;

    /// <summary>The events of a clip in ascending time. The lists are complete by the first call.</summary>
    public IReadOnlyList<TimelineEvent> EventsOf(string clip)
    {
        m_byClip ??= ((IEnumerable<TimelineEvent>)[.. m_posEvents, .. m_trgEvents, .. m_paramEvents, .. m_facialEvents, .. m_attackEvents])
            .GroupBy(static e => e.anim)
            .ToDictionary(static events => events.Key, static events => events.OrderBy(static e => e.time).ToArray());
        return m_byClip.GetValueOrDefault(clip) ?? [];
    }
}
